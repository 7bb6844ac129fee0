import type { WeighTicket } from "../../core/records/money.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import type { StockItem, StockMove } from "../../core/records/stock.ts";
import { formatClockTime, formatDayDate } from "../../core/values/dates.ts";
import { round2 } from "../../core/values/numbers.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { nextRecordNumber } from "../../core/values/recordNumbers.ts";
import {
  findStockItem,
  postStockMoves,
  type StockMoveInput,
} from "../../core/values/stockPosting.ts";
import { quantityOf } from "../../money/weighbridge/weighTexts.ts";
import { findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { binned, changeBinned } from "./binned.ts";
import { otherCurrencyText } from "./otherCurrencyText.ts";
import {
  changePostedEntries,
  findAccount,
  removePostedEntries,
  unitPrice,
  weighedLine,
} from "./postedEntries.ts";
import { changePostedMoves, removeStockMoves } from "./postedMoves.ts";
import {
  type AcceptedPosting,
  dayWithYear,
  inTurn,
  itemGoneText,
  type Moment,
  newEntry,
  type Posting,
  type Refusal,
  refuse,
} from "./posting.ts";
import { settledId, settledLineId } from "./settledLines.ts";

/** What the screen knows after the first weight. */
export type WeighDraft = Omit<
  WeighTicket,
  "id" | "no" | "d" | "tm" | "st" | "by" | "w2" | "net" | "amt" | "eid" | "nit" | "sp"
>;

const goneText = "الوزنة دي مش موجودة. يمكن تكون اتلغت.";
const doneText = "الوزنة دي اتقفلت قبل كده.";

export function recordFirstWeight(
  books: Books,
  draft: WeighDraft,
  { now, newId, user }: Moment,
): Posting {
  const ticket: WeighTicket = {
    ...draft,
    id: newId("w"),
    no: nextRecordNumber("و-", books.weighings),
    d: formatDayDate(now.getTime()),
    tm: formatClockTime(now.getTime()),
    st: "open",
    ...(user && { by: user.name }),
  };
  const { no, veh, pn, item, w1 } = ticket;
  return {
    ok: true,
    changes: { weighings: [...books.weighings, ticket] },
    log: `ميزان: وزنة أولى ${no} - ${veh} - ${pn} - ${item} - ${w1} كجم`,
  };
}

/** Closes the ticket: the net weight moves stock, and its value the party's account. */
export function recordSecondWeight(
  books: Books,
  { id, w2 }: { id: string; w2: number },
  moment: Moment,
): Posting {
  const open = findRecord(books.weighings, id);
  if (!open) return refuse(goneText);
  if (open.st === "done") return refuse(doneText);
  if (open.w1 === w2) return refuse("الوزنتين متساويتين، الصافي لازم يكون أكبر من صفر.");
  const fault = closingFault(books, open);
  if (fault) return refuse(fault);

  const posted = postWeighing(books, { ...open, w2 }, moment);
  if (!posted.ok) return posted;
  const { ticket } = posted;
  return {
    ok: true,
    changes: posted.changes,
    log:
      `ميزان: وزنة ثانية ${ticket.no} - ${ticket.veh} - الصافي ${ticket.net} كجم - ` +
      `${ticket.dir === "out" ? "خصم من" : "إضافة إلى"} المخزن`,
    ...(open.price > 0 &&
      !findParty(books, open.pid) && {
        message: "الوزنة اتسجلت، لكن حساب صاحبها اتمسح فمفيش حركة اتسجلت عليه.",
        isWarning: true,
      }),
  };
}

/** What changed while the lorry was away, so that its goods or its value would go to the wrong place. */
function closingFault(books: Books, { pid, pn, cur, price, iid, item }: WeighTicket): string {
  const isItemBinned = binned(books.bin, "item").some(({ it }) => it.id === iid);
  if (isItemBinned && !findStockItem(books.items, iid, item)) return itemGoneText;
  if (price <= 0) return "";
  const party = findParty(books, pid);
  if (party) return party.cur === cur ? "" : otherCurrencyText("weighing", party, cur);
  return findAccount(books, pid) ? `حساب ${pn} اتمسح. رجّعه من السلة الأول.` : "";
}

/** Weighs a done ticket anew: its movement and its line change, wherever they lie; its item stays the same one. */
export function correctWeights(
  books: Books,
  { id, w1, w2 }: { id: string; w1: number; w2: number },
  moment: Moment,
): Posting {
  const old = findRecord(books.weighings, id);
  if (!old) return refuse(goneText);
  if (w1 === w2) return refuse("الوزنتين متساويتين.");

  // Corrected in the account, maybe by an older program, its price counts.
  const line = findRecord(findAccount(books, old.pid)?.e ?? [], old.eid);
  const price = line ? unitPrice(weighedLine(line, old)) : old.price;
  const posted = postWeighing(books, { ...old, price, w1, w2 }, moment);
  if (!posted.ok) return posted;
  return {
    ok: true,
    changes: posted.changes,
    log: `ميزان: تصحيح ${old.no} (${old.w1}/${old.w2} إلى ${w1}/${w2})`,
  };
}

export function cancelWeighTicket(books: Books, id: string): Posting {
  const ticket = findRecord(books.weighings, id);
  if (!ticket) return refuse(goneText);
  const account = removePostedEntries(books, ticket.pid, ticket.eid ? [ticket.eid] : []);
  if (!account.ok) return account;
  return {
    ok: true,
    changes: {
      ...inTurn(
        books,
        () => account.changes,
        (now) => (ticket.st === "done" ? removeStockMoves(now, moveId(id), ticket.nit) : {}),
        (now) => withoutGivenPrice(now, ticket),
      ),
      weighings: books.weighings.filter((other) => other !== ticket),
    },
    log: `ميزان: إلغاء ${ticket.no} - ${ticket.veh} - ${ticket.pn}`,
  };
}

/** The item's first sale price goes with the weighing that gave it, unless somebody changed it since. */
function withoutGivenPrice({ items, bin }: Books, { iid, sp }: WeighTicket): Partial<Books> {
  // Not taken out but 0: an older version of the item on another device would bring a missing field back.
  const unpriced = (item: StockItem): StockItem =>
    sp && item.id === iid && item.sp === sp ? { ...item, sp: 0 } : item;
  const item = findRecord(items, iid);
  return {
    items: item ? replaceRecords(items, [unpriced(item)]) : items,
    bin: changeBinned(bin, "item", (row) => {
      const it = unpriced(row.it);
      return it === row.it ? row : { it };
    }),
  };
}

/** Movement and account line of a ticket with both weights. What stands there already changes, wherever it lies. */
function postWeighing(
  books: Books,
  weighed: WeighTicket,
  moment: Moment,
): (Pick<AcceptedPosting, "ok" | "changes"> & { ticket: WeighTicket }) | Refusal {
  const { id, pid, eid } = weighed;
  const hasAccount = (eid ? findAccount : findParty)(books, pid) !== undefined;
  const entryId = eid ?? settledId(books, "wgh-e", id);
  const { ticket, entry, move } = computeWeighing(weighed, hasAccount && entryId, moment);
  const account = changePostedEntries(books, pid, eid ? [eid] : [], (entries) => [
    ...entries.filter((line) => line.id !== entryId),
    ...(entry ? [entry] : []),
  ]);
  if (!account.ok) return account;

  const { d, qi, qo, c } = move;
  let isFound = false;
  const corrected = (posted: StockMove) => {
    isFound = true;
    return { ...posted, d, qi, qo, ...(c && { c, cc: ticket.cur }) };
  };
  const changes = inTurn(
    books,
    () => account.changes,
    (now) => changePostedMoves(now, moveId(id), corrected),
  );
  // Not posted yet, or the movement alone was deleted.
  const made = isFound
    ? undefined
    : postStockMoves(books.items, [move], () => settledId(books, "i-wgh", id));
  const { created = [] } = made ?? {};
  const itemId = made
    ? (created[0] ?? findStockItem(books.items, ticket.iid, ticket.item)?.id)
    : ticket.iid;
  const givenPrice = made && findRecord(made.items, itemId)?.sp;
  const isFirstPrice = givenPrice && givenPrice !== findRecord(books.items, itemId)?.sp;
  const done: WeighTicket = {
    ...ticket,
    // Two devices may have put the goods into different items: the ticket that counts says which.
    ...(itemId && { iid: itemId }),
    ...(isFirstPrice && { sp: givenPrice }),
    nit: [...(ticket.nit ?? []), ...created],
  };
  return {
    ok: true,
    changes: {
      ...changes,
      ...(made && { items: made.items }),
      weighings: replaceRecords(books.weighings, [done]),
    },
    ticket: done,
  };
}

/** Goods, value and account line of a ticket with both weights. Without an account there is no line, and no value. */
function computeWeighing(
  ticket: WeighTicket,
  entryId: string | false,
  moment: Moment,
): { ticket: WeighTicket; entry?: LedgerEntry; move: StockMoveInput } {
  const { id, iid, no, pn, item, dir, price, cur, unit, w1, w2 = 0 } = ticket;
  const net = round2(Math.abs(w1 - w2));
  const quantity = quantityOf({ unit, net });
  const goods = { qi: dir === "in" ? quantity : 0, qo: dir === "out" ? quantity : 0 };
  const move = {
    id: iid,
    name: item,
    mid: moveId(id),
    t: `ميزان ${no} - ${pn}`,
    d: dayWithYear(moveId(id), moment.now),
    ...goods,
    cc: cur,
    ...(dir === "in" ? { c: price } : { sp: price }),
  };

  const value = price > 0 ? round2(quantity * price) : 0;
  const { amt: _amt, eid: _eid, ...rest } = ticket;
  const completed: WeighTicket = { ...rest, net, st: "done" };
  if (!entryId || value <= 0) return { ticket: completed, move };

  const entry = newEntry(moment, {
    id: entryId,
    t: `ميزان ${no} - ${item} ${net} كجم`,
    [dir === "out" ? "db" : "cr"]: value,
    ...goods,
    p: price,
  });
  return { ticket: { ...completed, amt: value, eid: entry.id }, entry, move };
}

const moveId = (ticketId: string) => settledLineId("mv-wgh", ticketId);
