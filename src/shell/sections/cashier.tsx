import { memo } from "react";

import { stores } from "../../books/books.ts";
import { linkItemBarcode, logPosSale, postPosSale } from "../../books/postings/salePosting.ts";
import { useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import type { Along } from "../../core/records/change.ts";
import type { PosLogEntry, PosSale } from "../../core/records/posSale.ts";
import { normalizeSettings } from "../../core/records/settings.ts";
import { askForNewItem } from "../../inventory/stockTarget.ts";
import { PosScreen } from "../../money/cashier/PosScreen.tsx";
import { goToSection } from "../navigation/navigation.ts";
import { useSections } from "../navigation/useSections.ts";
import { post } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Pos = memo(PosScreen);

const sell = (sale: PosSale) => post(postPosSale, sale);
const logSale = (sale: PosLogEntry, along: Along) => post(logPosSale, sale, along);
const linkBarcode = (itemId: string, code: string) => post(linkItemBarcode, { itemId, code });

const addItem = () => {
  askForNewItem();
  goToSection("inv");
};

export const cashierSections = {
  pos: function CashierSection() {
    const { customers } = useParties();
    const { canOpen } = useSections();
    // Where Google has signed this device out, the others sell on.
    const { on, email } = useLive(stores.sync);
    return (
      <Pos
        inv={useLive(stores.items)}
        customers={customers}
        cash={useLive(stores.cash)}
        priceLists={useLive(stores.priceLists)}
        vatRate={normalizeSettings(useLive(stores.settings)).vat}
        posLog={useLive(stores.posLog)}
        isShared={on || Boolean(email)}
        onSale={sell}
        onLog={logSale}
        onLink={linkBarcode}
        onNewItem={canOpen("inv") ? addItem : undefined}
        onMsg={showMessage}
      />
    );
  },
} satisfies SectionScreens;
