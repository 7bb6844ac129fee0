import type { LedgerEntry, Party } from "../../core/records/party.ts";
import type { Assignment, AssignmentPayment } from "../../core/records/trade.ts";
import { currencySymbols } from "../../core/values/currencies.ts";
import { todayShort } from "../../core/values/dates.ts";
import { formatMoney, round2 } from "../../core/values/numbers.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { nextRecordNumber } from "../../core/values/recordNumbers.ts";
import { assignmentKinds, assignmentStatuses } from "../../trade/assignments/assignmentLabels.ts";
import { changeParty, findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { addCashEntry, cashBoxFor, removeCashEntries } from "./cashEntries.ts";
import { otherCurrencyText } from "./otherCurrencyText.ts";
import { changePostedEntries, findAccount, removePostedEntries } from "./postedEntries.ts";
import { inTurn, type Moment, newEntry, type Posting, refuse } from "./posting.ts";
import { settledLineId } from "./settledLines.ts";

export type AssignmentDraft = Pick<Assignment, "kind" | "name" | "desc" | "val" | "cur"> & {
  pid?: string | undefined;
};

// Entries carry ids made from those of their assignment and payment: corrections and deletions find them by these.
const valueId = (id: string) => `asg-v-${id}`;
const paymentId = (id: string) => settledLineId("asg-p", id);
const cashId = (id: string) => settledLineId("asg-c", id);

/** The ids of an assignment's payments and of all lines that it wrote. */
export const linesOfWork = ({ id, pays }: Assignment): string[] => [
  valueId(id),
  ...pays.flatMap(({ id: payId }) => [payId, paymentId(payId), cashId(payId)]),
];

const goneText = "التكليف ده مش موجود. يمكن يكون اتمسح.";

export function addAssignment(
  books: Books,
  { pid, ...draft }: AssignmentDraft,
  moment: Moment,
): Posting {
  const assignment: Assignment = {
    ...draft,
    ...(pid && { pid }),
    id: moment.newId("as"),
    no: nextRecordNumber("ت-", books.assignments),
    d: todayShort(moment.now),
    st: "new",
    pays: [],
  };
  const { no, kind, name, val, cur } = assignment;
  return {
    ok: true,
    changes: {
      ...addEntry(books, assignment, undefined, moment),
      assignments: [...books.assignments, assignment],
    },
    log: `تكليف جديد ${no}: ${assignmentKinds[kind]} ${name} - ${formatMoney(val)} ${currencySymbols[cur] ?? ""}`,
  };
}

export function setAssignmentStatus(
  books: Books,
  { id, st }: Pick<Assignment, "id" | "st">,
): Posting {
  const assignment = findRecord(books.assignments, id);
  if (!assignment) return refuse(goneText);
  return {
    ok: true,
    changes: { assignments: replaceRecords(books.assignments, [{ ...assignment, st }]) },
    log: `تكليف ${assignment.no} (${assignment.name}): الحالة ${assignmentStatuses[st]}`,
  };
}

export function setAssignmentValue(
  books: Books,
  { id, val }: Pick<Assignment, "id" | "val">,
): Posting {
  const assignment = findRecord(books.assignments, id);
  if (!assignment) return refuse(goneText);
  const account = changePostedEntries(books, assignment.pid, [valueId(id)], (entries, party) =>
    entries.map((entry) =>
      entry.id === valueId(id) ? { ...entry, ...valueSide(party, val) } : entry,
    ),
  );
  if (!account.ok) return account;
  return {
    ok: true,
    changes: {
      ...account.changes,
      assignments: replaceRecords(books.assignments, [{ ...assignment, val }]),
    },
    log: `تعديل قيمة تكليف ${assignment.no} (${assignment.name}): ${formatMoney(val)}`,
  };
}

export interface AssignmentPaymentEvent {
  id: string;
  amount: number;
  note: string;
  boxId?: string | undefined;
}

export function addAssignmentPayment(
  books: Books,
  { id, amount, note, boxId }: AssignmentPaymentEvent,
  moment: Moment,
): Posting {
  const assignment = findRecord(books.assignments, id);
  if (!assignment) return refuse(goneText);
  const amt = round2(amount);
  if (!(amt > 0)) return refuse("اكتب مبلغ صحيح.");
  const { no, name, cur, pid } = assignment;
  const party = findParty(books, pid);
  if (party && party.cur !== cur) return refuse(otherCurrencyText("work", party, cur));
  const box = boxId ? cashBoxFor(books.cash, boxId, cur) : undefined;
  if (typeof box === "string") return refuse(box);

  const payment: AssignmentPayment = {
    id: moment.newId("ap"),
    d: todayShort(moment.now),
    amt,
    note,
  };
  if (box) payment.bid = box.id;
  const account = findAccount(books, pid);
  const isIncome = account !== undefined && account.k !== "s";
  return {
    ok: true,
    changes: {
      ...addEntry(books, assignment, payment, moment),
      ...(box && {
        cash: addCashEntry(books.cash, box.id, {
          id: cashId(payment.id),
          d: payment.d,
          t: `تكليف ${no} - ${name}${note && `: ${note}`}`,
          inn: isIncome ? amt : 0,
          out: isIncome ? 0 : amt,
        }),
      }),
      assignments: replaceRecords(books.assignments, [
        { ...assignment, pays: [...assignment.pays, payment] },
      ]),
    },
    log: `دفعة على تكليف ${no} (${name}): ${formatMoney(amt)} ${currencySymbols[cur] ?? ""}`,
  };
}

export function deleteAssignmentPayment(
  books: Books,
  { id, payId }: { id: string; payId: string },
): Posting {
  const assignment = findRecord(books.assignments, id);
  if (!assignment) return refuse(goneText);
  const account = removePostedEntries(books, assignment.pid, [paymentId(payId)]);
  if (!account.ok) return account;
  const pays = assignment.pays.filter((payment) => payment.id !== payId);
  return {
    ok: true,
    changes: {
      ...inTurn(
        books,
        () => account.changes,
        (now) => removeCashEntries(now, [cashId(payId)]),
      ),
      assignments: replaceRecords(books.assignments, [{ ...assignment, pays }]),
    },
    log: `حذف دفعة من تكليف ${assignment.no} (${assignment.name})`,
  };
}

/** The assignment goes with its value, its payments and their cash. */
export function deleteAssignment(books: Books, id: string): Posting {
  const assignment = findRecord(books.assignments, id);
  if (!assignment) return refuse(goneText);
  const payIds = assignment.pays.map((payment) => payment.id);
  const entryIds = [valueId(id), ...payIds.map(paymentId)];
  const account = removePostedEntries(books, assignment.pid, entryIds);
  if (!account.ok) return account;
  return {
    ok: true,
    changes: {
      ...inTurn(
        books,
        () => account.changes,
        (now) => removeCashEntries(now, payIds.map(cashId)),
      ),
      assignments: books.assignments.filter((other) => other !== assignment),
    },
    log: `حذف تكليف ${assignment.no} (${assignment.name})`,
  };
}

/** What the work is worth: a customer owes it, a supplier is owed it. Payments stand on the other side. */
const valueSide = ({ k }: Party, amount: number) =>
  k === "s" ? { db: 0, cr: amount } : { db: amount, cr: 0 };

function addEntry(
  books: Books,
  assignment: Assignment,
  payment: AssignmentPayment | undefined,
  moment: Moment,
) {
  const party = findParty(books, assignment.pid);
  if (!party) return {};
  const entry = assignmentEntry(party, assignment, payment, moment);
  return changeParty(books, party.id, (old) => ({ ...old, e: [...old.e, entry] }));
}

/** The line in the linked account for the agreed value, or for one payment. */
function assignmentEntry(
  party: Party,
  { id, no, name, val }: Assignment,
  payment: AssignmentPayment | undefined,
  moment: Moment,
): LedgerEntry {
  if (!payment)
    return newEntry(moment, {
      id: valueId(id),
      t: `تكليف ${no}: ${name}`,
      ...valueSide(party, val),
    });
  const { db: cr, cr: db } = valueSide(party, payment.amt);
  const t = `دفعة تكليف ${no}${payment.note && ` - ${payment.note}`}`;
  return newEntry(moment, { id: paymentId(payment.id), d: payment.d, t, db, cr });
}
