import type { Document } from "../../core/records/document.ts";
import type { DueRequest } from "../../core/records/due.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import { currencySymbols } from "../../core/values/currencies.ts";
import { todayShort } from "../../core/values/dates.ts";
import { timeInId } from "../../core/values/ids.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { dayNumber, dayOfText } from "../../core/values/recordDays.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { warehouseList } from "../../core/values/stock.ts";
import { findStockItem, postStockMoves } from "../../core/values/stockPosting.ts";
import { otherExpense } from "../../core/values/vocabulary.ts";
import {
  documentKindRule,
  type DocumentPostingRule,
  documentTitle,
  isStockDocument,
} from "../../money/documents/documentKinds.ts";
import { documentCashAmount } from "../../money/documents/documentTotals.ts";
import { changeParty, findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { addCashEntry, removeCashEntries } from "./cashEntries.ts";
import { removePostedEntries } from "./postedEntries.ts";
import { removeStockMoves } from "./postedMoves.ts";
import { accountGoneText, inTurn, type Moment, newEntry, type Posting, refuse } from "./posting.ts";
import { addRequestedDue, hasPendingDue, withPhone } from "./requestedDue.ts";

export interface DocumentEvent {
  document: Document;
  boxId?: string | undefined;
  due?: DueRequest | undefined;
}

/** A new document with all it does: the party's lines, a due, goods and cash. A quotation does nothing. */
export function postDocument(books: Books, event: DocumentEvent, moment: Moment): Posting {
  const { document } = event;
  const { no, pid, pn, cur, total } = document;
  if (pid && !findParty(books, pid)) return refuse(accountGoneText);
  const account = postToAccount(books, event, moment);
  const goods = postGoods(books, document, moment);
  const cash = postCash(books, event, moment);
  const stored: Document = {
    ...document,
    ...account.stored,
    ...goods?.stored,
    ...cash?.stored,
    ...(moment.user && { by: moment.user.name }),
  };
  return {
    ok: true,
    changes: {
      ...account.changes,
      ...goods?.changes,
      ...cash?.changes,
      documents: [...books.documents, stored],
    },
    log: `${documentTitle(document)} رقم ${no} - ${pn} - ${formatMoney(total)} ${currencySymbols[cur] ?? ""}`,
  };
}

/** Takes back all that the stored document did, except its due. */
export function deleteDocument(books: Books, documentId: string): Posting {
  const document = findRecord(books.documents, documentId);
  if (!document) return refuse("المستند ده مش موجود. يمكن يكون اتمسح.");
  const { no, pid, pn, eids, ceid, nit } = document;
  const account = removePostedEntries(books, pid, eids);
  if (!account.ok) return account;
  return {
    ok: true,
    changes: {
      ...inTurn(
        books,
        () => account.changes,
        (now) => (ceid ? removeCashEntries(now, [ceid]) : {}),
        (now) => (isStockDocument(document) ? removeStockMoves(now, `mv-${documentId}-`, nit) : {}),
      ),
      documents: books.documents.filter((other) => other !== document),
    },
    log: `حذف ${documentTitle(document)} رقم ${no} - ${pn}`,
    audit: { kind: "doc", what: `${documentTitle(document)} ${no} - ${pn}` },
    // Typed anew with its due, the invoice would have two of them.
    ...(hasPendingDue(books, documentId) && {
      message: "اتحذفت الفاتورة. والميعاد لسه في دفتر المواعيد.",
    }),
  };
}

/** Day and month of the document; with its year where they alone could be read as another date. */
export function postingDate(text: string, now: Date): string {
  const dayMonth = /^\d{1,2}\/\d{1,2}/.exec(text)?.[0];
  if (!dayMonth) return todayShort(now);
  const today = dayNumber(now);
  const meant = dayOfText(text, () => today);
  // `dayOfRecord` reads up to the day after the line was made, which on a device further east is one day more.
  const isClear = [today, today + 2].every((latest) => dayOfText(dayMonth, () => latest) === meant);
  return meant === undefined || isClear ? dayMonth : text.trim();
}

/** What the party owes or is owed by it, what was paid at once, and when the rest is due. */
function postToAccount(books: Books, event: DocumentEvent, moment: Moment) {
  const { document, due } = event;
  const { id, kind, no, pid, cur } = document;
  const rule = documentKindRule(document).posting;
  if (!pid) return { stored: { eids: [] } };
  const br = branchOf(books, event);
  const place = { d: postingDate(document.d, moment.now), ...(br && { br }) };
  const entries = rule ? documentEntries(document, rule, place, moment) : [];
  const note = `عن ${documentTitle(document)} رقم ${no}`;
  const dir = kind === "pinv" ? "out" : "in";
  return {
    stored: { eids: entries.map((entry) => entry.id) },
    changes: {
      ...(entries.length > 0 &&
        changeParty(books, pid, (party) => ({
          ...withPhone(party, due),
          e: [...party.e, ...entries],
        }))),
      dues: addRequestedDue(books.dues, due, { party: pid, dir, cur, note, ref: id }, moment),
    },
  };
}

/** The lines that a stored document wrote in its account, under their ids. */
export function documentLines(
  books: Pick<Books, "cash" | "settings">,
  document: Document,
): LedgerEntry[] {
  const rule = documentKindRule(document).posting;
  if (!rule) return [];
  const ids = [...document.eids];
  const now = new Date(timeInId(ids[0]) ?? 0);
  const br = branchOf(books, { document, boxId: document.box });
  const place = { d: postingDate(document.d, now), ...(br && { br }) };
  const moment = { now, newId: () => ids.shift() ?? "", user: null };
  return documentEntries(document, rule, place, moment).filter(({ id }) => id !== "");
}

/** The branch whose box takes the money, else the one whose warehouse gives the goods. */
function branchOf(
  { cash, settings }: Pick<Books, "cash" | "settings">,
  { document, boxId }: DocumentEvent,
): string | undefined {
  const warehouse = warehouseList(settings).find(({ id }) => id === document.wh);
  return cash.find(({ id }) => id === boxId)?.br ?? warehouse?.br;
}

function documentEntries(
  { no, note, total, paid }: Document,
  rule: DocumentPostingRule,
  place: Pick<LedgerEntry, "d" | "br">,
  moment: Moment,
): LedgerEntry[] {
  const otherSide = rule.side === "db" ? "cr" : "db";
  const t = `${rule.main} ${no}${note && ` - ${note}`}`;
  const main = newEntry(moment, { ...place, t, [rule.side]: total });
  if (!rule.payment || !(paid > 0)) return [main];
  return [main, newEntry(moment, { ...place, t: `${rule.payment} ${no}`, [otherSide]: paid })];
}

function postGoods({ items }: Books, document: Document, { now, newId }: Moment) {
  const goods = documentKindRule(document).posting?.goods;
  if (!goods || document.lines.length === 0) return undefined;
  const moves = documentMoves(document, goods, postingDate(document.d, now));
  const posted = postStockMoves(items, moves, newId);
  // Goods that were typed by name are made by now: profit is told by item.
  const lines = document.lines.map((line) => ({
    ...line,
    id: findStockItem(posted.items, line.id, line.n)!.id,
  }));
  return { stored: { lines, nit: posted.created }, changes: { items: posted.items } };
}

const documentMoves = (document: Document, goods: "qi" | "qo", d: string) => {
  const { id, kind, no, pn, cur, wh, lines } = document;
  return lines.map((line, i) => ({
    id: line.id,
    name: line.n,
    mid: `mv-${id}-${i}`,
    t: `${documentTitle(document)} ${no} - ${pn}`,
    d,
    qi: goods === "qi" ? line.q : 0,
    qo: goods === "qo" ? line.q : 0,
    w: wh,
    cc: cur,
    ...(kind === "pinv" && { c: line.p }),
    ...(kind === "inv" && { sp: line.p }),
  }));
};

function postCash({ cash }: Books, { document, boxId }: DocumentEvent, { now, newId }: Moment) {
  const rule = documentKindRule(document).posting;
  const amount = documentCashAmount(document);
  if (!rule || !boxId || !(amount > 0)) return undefined;
  const ceid = newId("e");
  const d = postingDate(document.d, now);
  const t = `${rule.cashText} ${document.no} - ${document.pn}`;
  const sums = { inn: 0, out: 0, [rule.cash]: amount };
  // Paid to nobody's account, it is an expense, and the reports find those by their category.
  const cat = document.kind === "pay" && !document.pid && { cat: otherExpense };
  return {
    stored: { box: boxId, ceid },
    changes: { cash: addCashEntry(cash, boxId, { id: ceid, d, t, ...sums, ...cat }) },
  };
}
