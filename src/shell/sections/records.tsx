import { memo } from "react";

import { useLive } from "../../core/live.ts";
import { SalesBookScreen } from "../../parties/salesBook/SalesBookScreen.tsx";
import { StatementScreen } from "../../parties/statement/StatementScreen.tsx";
import { stores } from "../books/books.ts";
import { useSettings } from "../books/readiness.ts";
import { useParties } from "../books/useBooks.ts";
import { goToSection, selectedPartyId } from "../navigation/navigation.ts";
import { flagParty } from "../postings/callbacks.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Statement = memo(StatementScreen);
const SalesBook = memo(SalesBookScreen);

const noBranches: never[] = [];
const backToLedger = () => goToSection("ledger");

export const recordsSections: SectionScreens = {
  stmt: function StatementSection() {
    const party = useParties().byId.get(useLive(selectedPartyId));
    const { br = noBranches } = useSettings();
    if (!party) return <p>اختر عميلا من صفحة العملاء أولا.</p>;
    return <Statement c={party} brs={br} onFlag={flagParty} onBack={backToLedger} />;
  },
  slk: function SalesBookSection() {
    return (
      <SalesBook docs={useLive(stores.documents)} inv={useLive(stores.items)} onGo={goToSection} />
    );
  },
};
