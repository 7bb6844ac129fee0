import { memo } from "react";

import { stores } from "../../books/books.ts";
import { useSettings } from "../../books/readiness.ts";
import { useParties } from "../../books/useBooks.ts";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import { useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import { Empty } from "../../kit/Empty.tsx";
import { DirectoryScreen } from "../../parties/directory/DirectoryScreen.tsx";
import { SalesBookScreen } from "../../parties/salesBook/SalesBookScreen.tsx";
import { StatementScreen } from "../../parties/statement/StatementScreen.tsx";
import { goToSection, openPartyLedger, selectedPartyId } from "../navigation/navigation.ts";
import { flagSelected, mapParties, updateParty } from "../parties.ts";
import { changerOf } from "../post.ts";
import { useAi } from "../useAi.ts";
import { useOtherSales } from "../useOtherSales.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Statement = memo(StatementScreen);
const SalesBook = memo(SalesBookScreen);
const Directory = memo(DirectoryScreen);

const noBranches: never[] = [];
const changeDirectory = changerOf("directory");
const backToLedger = () => goToSection("ledger");
export const recordsSections = {
  stmt: function StatementSection() {
    const party = useParties().byId.get(useLive(selectedPartyId));
    const { br = noBranches } = useSettings();
    if (!party)
      return (
        <Empty title="اختر عميلا من صفحة العملاء أولا.">
          <SectionButton to="home" />
        </Empty>
      );
    return <Statement c={party} brs={br} onFlag={flagSelected} onBack={backToLedger} />;
  },
  slk: function SalesBookSection() {
    return (
      <SalesBook
        docs={useLive(stores.documents)}
        inv={useLive(stores.items)}
        otherSales={useOtherSales()}
      />
    );
  },
  dir: function DirectorySection() {
    return (
      <Directory
        parties={useParties().all}
        update={updateParty}
        updateAll={mapParties}
        dir={useLive(stores.directory)}
        setDir={changeDirectory}
        ai={useAi()}
        onMsg={showMessage}
        onOpen={openPartyLedger}
      />
    );
  },
} satisfies SectionScreens;
