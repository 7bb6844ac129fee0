import { todayShort } from "../../core/values/dates.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { changeParty, findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { addCashEntry } from "./cashEntries.ts";
import { type Moment, newEntry, type Posting, refuse } from "./posting.ts";

const chequeDoneText = "الشيك ده مش معلّق. يمكن يكون اتسجل قبل كده.";
const dueDoneText = "الموعد ده مش معلّق. يمكن يكون اتسجل قبل كده.";

/** A pending cheque that was collected or paid out. Without its account only the cash is told. */
export function clearCheque(
  books: Books,
  { chequeId, boxId }: { chequeId: string; boxId?: string | undefined },
  moment: Moment,
): Posting {
  const cheque = findRecord(books.cheques, chequeId);
  // Pressed twice, or cleared on another device meanwhile.
  if (cheque?.st !== "p") return refuse(chequeDoneText);
  const { no, bank, amt, party: partyId } = cheque;
  const isIn = cheque.dir === "in";
  const party = findParty(books, partyId);
  const t = (isIn ? "تحصيل شيك" : "صرف شيك") + (no && ` رقم ${no}`) + (bank && ` - ${bank}`);
  const entry = newEntry(moment, { t, [isIn ? "cr" : "db"]: amt });
  return {
    ok: true,
    changes: {
      ...changeParty(books, partyId, (old) => ({ ...old, e: [...old.e, entry] })),
      ...(boxId && {
        cash: addCashEntry(books.cash, boxId, {
          id: moment.newId("e"),
          d: todayShort(moment.now),
          t: `${t}: ${party?.name ?? ""}`,
          inn: isIn ? amt : 0,
          out: isIn ? 0 : amt,
        }),
      }),
      cheques: replaceRecords(books.cheques, [{ ...cheque, st: "c" }]),
    },
    log: `تحصيل/صرف شيك ${no}`,
    message: party
      ? "تم تسجيل الشيك في الحساب"
      : "الشيك اتسجل، لكن حساب صاحبه اتمسح فمفيش حركة اتسجلت عليه.",
  };
}

/** A pending due that was kept; `isPosted` also writes it to the party's account. */
export function completeDue(
  books: Books,
  { dueId, isPosted }: { dueId: string; isPosted: boolean },
  moment: Moment,
): Posting {
  const due = findRecord(books.dues, dueId);
  if (due?.st !== "p") return refuse(dueDoneText);
  const isIn = due.dir === "in";
  const kind = isIn ? "تحصيل" : "سداد";
  const posted = isPosted && findParty(books, due.party) !== undefined;
  const entry = newEntry(moment, {
    t: `${kind} (من دفتر المواعيد)`,
    [isIn ? "cr" : "db"]: due.amt,
  });
  return {
    ok: true,
    changes: {
      ...(posted && changeParty(books, due.party, (old) => ({ ...old, e: [...old.e, entry] }))),
      dues: replaceRecords(books.dues, [{ ...due, st: "d", posted }]),
    },
    log: `إنهاء موعد ${kind}`,
    message: posted ? "تم تسجيله وترحيله لحساب العميل." : "تم تسجيله كمنتهي (من غير ترحيل للحساب).",
  };
}
