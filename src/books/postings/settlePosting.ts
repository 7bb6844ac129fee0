import { changeRecord, findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { duesNow } from "../../parties/dues/alreadyPaid.ts";
import { findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { cashBoxFor } from "./cashEntries.ts";
import { otherCurrencyText } from "./otherCurrencyText.ts";
import { dayWithYear, type Moment, newEntry, type Posting, refuse } from "./posting.ts";
import { withCashEntry, withEntries } from "./putBack.ts";
import { settledId } from "./settledLines.ts";

const chequeDoneText = "الشيك ده مش معلّق. يمكن يكون اتسجل قبل كده.";
const dueDoneText = "الموعد ده مش معلّق. يمكن يكون اتسجل قبل كده.";

/**
 * A pending cheque that was collected or paid out. Without its account only the cash is told. The cheque keeps its box:
 * of two devices that chose different ones the later counts (`merge/wholeEvents.ts`).
 */
export function clearCheque(
  books: Books,
  { chequeId, boxId = "" }: { chequeId: string; boxId?: string | undefined },
  moment: Moment,
): Posting {
  const cheque = findRecord(books.cheques, chequeId);
  // Pressed twice, or cleared on another device meanwhile.
  if (cheque?.st !== "p") return refuse(chequeDoneText);
  const { no, bank, amt, cur, party: partyId } = cheque;
  const isIn = cheque.dir === "in";
  const party = findParty(books, partyId);
  if (party && party.cur !== cur) return refuse(otherCurrencyText("cheque", party, cur));
  const box = boxId ? cashBoxFor(books.cash, boxId, cur) : undefined;
  if (typeof box === "string") return refuse(box);

  const t = (isIn ? "تحصيل شيك" : "صرف شيك") + (no && ` رقم ${no}`) + (bank && ` - ${bank}`);
  const entry = newEntry(moment, {
    id: settledId(books, "chq-e", chequeId),
    t,
    [isIn ? "cr" : "db"]: amt,
  });
  const cashId = settledId(books, "chq-c", chequeId);
  return {
    ok: true,
    changes: {
      ...withEntries(books, partyId, [entry]),
      ...(box && {
        cash: withCashEntry(books, box.id, {
          id: cashId,
          d: dayWithYear(cashId, moment.now),
          t: `${t}: ${party?.name ?? ""}`,
          inn: isIn ? amt : 0,
          out: isIn ? 0 : amt,
        }),
      }),
      cheques: replaceRecords(books.cheques, [{ ...cheque, st: "c", box: boxId }]),
    },
    log: `تحصيل/صرف شيك ${no}`,
    ...(party
      ? { message: "تم تسجيل الشيك في الحساب" }
      : {
          message: "الشيك اتسجل، لكن حساب صاحبه اتمسح فمفيش حركة اتسجلت عليه.",
          isWarning: true,
        }),
  };
}

/** A pending due that was kept; `isPosted` also writes it to the party's account. */
export function completeDue(
  books: Books,
  { dueId, isPosted }: { dueId: string; isPosted: boolean },
  moment: Moment,
): Posting {
  const due = duesNow(books.dues, (id) => findParty(books, id), moment.now).find(
    ({ id }) => id === dueId,
  );
  if (due?.st !== "p") return refuse(dueDoneText);
  const isIn = due.dir === "in";
  const kind = isIn ? "تحصيل" : "سداد";
  const party = isPosted && due.amt > 0 ? findParty(books, due.party) : undefined;
  if (party && party.cur !== due.cur) return refuse(otherCurrencyText("due", party, due.cur));
  const posted = party !== undefined;
  const entry = newEntry(moment, {
    id: settledId(books, "due-e", dueId),
    t: `${kind} (من دفتر المواعيد)`,
    [isIn ? "cr" : "db"]: due.amt,
  });
  return {
    ok: true,
    changes: {
      ...(party && withEntries(books, party.id, [entry])),
      dues: changeRecord(books.dues, dueId, (stored) => ({ ...stored, st: "d", posted })),
    },
    log: `إنهاء موعد ${kind}`,
    message: posted ? "تم تسجيله وترحيله لحساب العميل." : "تم تسجيله كمنتهي (من غير ترحيل للحساب).",
  };
}
