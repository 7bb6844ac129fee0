import type { CapturePlan, DirectPostRecord } from "../../core/records/imports.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import type { StockMove } from "../../core/records/stock.ts";
import { todayShort, withYear } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { appendMoves } from "../../core/values/stockPosting.ts";
import { addParty, changeParty, findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { addCashEntry, cashBoxFor } from "./cashEntries.ts";
import type { ImportTarget } from "./importPosting.ts";
import {
  accountGoneText,
  itemGoneText,
  type Moment,
  newEntry,
  type Posting,
  refuse,
} from "./posting.ts";
import { removePostedLines } from "./removePostedLines.ts";

const maxDirectPosts = 200;
const cashSale = "بيع نقدي";

/**
 * An invoice that passed every check: goods and debt on the customer, and for a cash sale its payment, the money in the
 * box and the goods out of the stock. The reply is the id of its record.
 */
export function postPhotoInvoice(books: Books, plan: CapturePlan, moment: Moment): Posting {
  const { mode, pid, pname, no, cur, rows, total, bid } = plan;
  const isCash = mode === "cash";
  const party = findParty(books, pid);
  if (pid && !party) return refuse(accountGoneText);
  const box = isCash ? cashBoxFor(books.cash, bid, cur) : undefined;
  if (typeof box === "string") return refuse(box);
  if (isCash && rows.some(({ iid }) => !findRecord(books.items, iid))) return refuse(itemGoneText);

  const d = withYear(plan.d, moment.now) || todayShort(moment.now);
  const base = no ? `فاتورة مصورة رقم ${no}` : "فاتورة مصورة";
  const entries: LedgerEntry[] = [];
  if (party) {
    for (const { n, q, p, t } of rows)
      entries.push(newEntry(moment, { d, t: `${base} - ${n}`, db: t, qo: q, p }));
    if (isCash) entries.push(newEntry(moment, { d, t: `دفعة نقدية - ${base}`, cr: total }));
  }
  const goodsText = `${base} - ${pname || cashSale}`;
  const moves = (isCash ? rows : []).map(({ iid = "", q }) => {
    const move: StockMove = { id: moment.newId("m"), d, t: goodsText, qi: 0, qo: q };
    return { itemId: iid, move };
  });
  const cid = box ? moment.newId("e") : "";
  const record: DirectPostRecord = {
    id: moment.newId("dp"),
    at: moment.now.getTime(),
    mode,
    pid,
    pname,
    cur,
    total,
    no,
    eids: entries.map(({ id }) => id),
    mids: moves.map(({ itemId, move }) => ({ i: itemId, m: move.id })),
    cid,
    bid,
  };
  const append = (account: Party) => ({ ...account, e: [...account.e, ...entries] });
  const cashEntry = { id: cid, d, t: goodsText, inn: total, out: 0 };
  return {
    ok: true,
    changes: {
      ...(party && changeParty(books, pid, append)),
      ...(moves.length > 0 && { items: appendMoves(books.items, moves) }),
      ...(box && { cash: addCashEntry(books.cash, bid, cashEntry) }),
      directPosts: [record, ...books.directPosts].slice(0, maxDirectPosts),
    },
    log: `تسجيل تلقائي لفاتورة مصورة: ${pname || cashSale} - ${formatMoney(total)}`,
    reply: record.id,
  };
}

/** Takes a photographed invoice back, wherever its lines lie by now. */
export function undoPhotoInvoice(books: Books, recordId: string): Posting {
  const record = findRecord(books.directPosts, recordId);
  if (!record || record.undone) return { ok: true, changes: {} };
  const { at, pid, pname, total, eids, mids, cid } = record;
  const removal = removePostedLines(books, {
    at,
    entries: new Set(eids),
    parties: new Set([pid]),
    others: new Set([...mids.map(({ m }) => m), ...(cid ? [cid] : [])]),
    made: new Set(),
  });
  if (!removal.ok) return removal;
  const directPosts = replaceRecords(books.directPosts, [{ ...record, undone: true }]);
  return {
    ok: true,
    changes: { ...removal.changes, directPosts },
    log: `تراجع عن تسجيل تلقائي: ${pname || cashSale} - ${formatMoney(total)}`,
    message: "تم التراجع عن التسجيل",
  };
}

export type CapturedLine = Omit<LedgerEntry, "id" | "ts">;

/** The reviewed lines of a paper, for an account or a new one. */
export function postEntriesToParty(
  books: Books,
  { target, entries }: { target: ImportTarget; entries: readonly CapturedLine[] },
  moment: Moment,
): Posting {
  const e = entries.map((entry) =>
    newEntry(moment, { ...entry, d: withYear(entry.d, moment.now) }),
  );
  if ("id" in target) {
    if (!findParty(books, target.id)) return refuse(accountGoneText);
    const append = (party: Party) => ({ ...party, e: [...party.e, ...e] });
    return { ok: true, changes: changeParty(books, target.id, append) };
  }
  const { name, cur, sup } = target;
  const party: Party = {
    id: moment.newId("c"),
    name: name.trim(),
    cur: cur || "USD",
    e,
    ...(sup && { k: "s" }),
  };
  return { ok: true, changes: addParty(books, party), reply: party.id };
}
