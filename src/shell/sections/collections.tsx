import { memo, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { updateParty } from "../../books/postings/partyPosting.ts";
import { completeDue } from "../../books/postings/settlePosting.ts";
import { useDueBook, useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import { showMessage, showPassing } from "../../core/messages.ts";
import type { Due } from "../../core/records/due.ts";
import { DueBookScreen } from "../../parties/dues/DueBookScreen.tsx";
import { ReceivablesScreen } from "../../parties/receivables/ReceivablesScreen.tsx";
import { changerOf, post } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const DueBook = memo(DueBookScreen);
const Receivables = memo(ReceivablesScreen);

const changeDues = changerOf("dues", {
  kind: "due",
  log: "تعديل في مواعيد التحصيل",
  gone: "الموعد ده مبقاش موجود.",
});
const closeDue = ({ id }: Pick<Due, "id">, isPosted: boolean) =>
  post(completeDue, { dueId: id, isPosted });
const setPartyPhone = (partyId: string, ph: string) =>
  post(updateParty, { partyId, change: (party) => ({ ...party, ph }) });

export const collectionsSections = {
  due: function DueSection() {
    const { all } = useParties();
    const gem = useLive(stores.geminiKey);
    const ok = useLive(stores.aiConsent);
    const ai = useMemo(() => ({ gem, ok, setOk: stores.aiConsent.set }), [gem, ok]);
    return (
      <DueBook
        dues={useDueBook()}
        setDues={changeDues}
        parties={all}
        onCollect={closeDue}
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
} satisfies SectionScreens;
