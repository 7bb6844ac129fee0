import { memo } from "react";

import { stores } from "../../books/books.ts";
import { useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import { tell } from "../../core/messages.ts";
import { normalizeSettings } from "../../core/records/settings.ts";
import { PosScreen } from "../../money/cashier/PosScreen.tsx";
import { linkItemBarcode, logPosSale, postPosSale } from "../callbacks.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Pos = memo(PosScreen);

export const cashierSections: SectionScreens = {
  pos: function CashierSection() {
    const { customers } = useParties();
    return (
      <Pos
        inv={useLive(stores.items)}
        customers={customers}
        cash={useLive(stores.cash)}
        priceLists={useLive(stores.priceLists)}
        vatRate={normalizeSettings(useLive(stores.settings)).vat}
        posLog={useLive(stores.posLog)}
        onSale={postPosSale}
        onLog={logPosSale}
        onLink={linkItemBarcode}
        onMsg={tell}
      />
    );
  },
};
