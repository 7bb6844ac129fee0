import { memo, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import { showMessage, showPassing } from "../../core/messages.ts";
import { DueBookScreen } from "../../parties/dues/DueBookScreen.tsx";
import { ReceivablesScreen } from "../../parties/receivables/ReceivablesScreen.tsx";
import { changeDues, completeDue, setPartyPhone } from "../callbacks.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const DueBook = memo(DueBookScreen);
const Receivables = memo(ReceivablesScreen);

export const collectionsSections: SectionScreens = {
  due: function DueSection() {
    const { all } = useParties();
    const gem = useLive(stores.geminiKey);
    const ok = useLive(stores.aiConsent);
    const ai = useMemo(() => ({ gem, ok, setOk: stores.aiConsent.set }), [gem, ok]);
    return (
      <DueBook
        dues={useLive(stores.dues)}
        setDues={changeDues}
        parties={all}
        onCollect={completeDue}
        onMsg={showPassing}
        setPhone={setPartyPhone}
        ai={ai}
        every={useLive(stores.reminderHours) || 6}
        setEvery={stores.reminderHours.set}
        hour={useLive(stores.alarmHour) ?? 9}
        setHour={stores.alarmHour.set}
      />
    );
  },
  // Each opens on its own tab: two components, so that React starts the screen afresh.
  dst: function BalancesSection() {
    return <Receivables init="bal" parties={useParties().all} onMsg={showMessage} />;
  },
  rcv: function AgeingSection() {
    return <Receivables init="age" parties={useParties().all} onMsg={showMessage} />;
  },
};
