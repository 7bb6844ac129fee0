import type { Document } from "../../core/records/document.ts";
import type { DueRequest } from "../../core/records/due.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import { currencySymbols } from "../../core/values/currencies.ts";
import { parseDayMonth, todayShort } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { removeStockMoves, warehouseList } from "../../core/values/stock.ts";
import { postStockMoves } from "../../core/values/stockPosting.ts";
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
import { accountGoneText, type Moment, newEntry, type Posting, refuse } from "./posting.ts";
import { addRequestedDue, withPhone } from "./requestedDue.ts";

export interface DocumentEvent {
  document: Document;
  boxId?: string | undefined;
  appointment?: DueRequest | undefined;
}

/** A new document with all it does: the party's lines, an appointment, goods and cash. A quotation does nothing. */
export function postDocument(books: Books, event: DocumentEvent, moment: Moment): Posting {
  const { document, appointment } = event;
  const { id, kind, no, pid, pn, cur, total, lines } = document;
  if (pid && !findParty(books, pid)) return refuse(accountGoneText);

  const rule = documentKindRule(document).posting;
  const d = postingDate(document.d, moment.now);
  const title = documentTitle(document);
  const br = branchOf(books, event);
  const entries =
    rule && pid ? documentEntries(document, rule, { d, ...(br && { br }) }, moment) : [];

  const stored: Document = { ...document, eids: entries.map((entry) => entry.id) };
  if (moment.user) stored.by = moment.user.name;
  let { items, cash } = books;
  if (rule?.goods && lines.length > 0) {
    const goods = postStockMoves(
      items,
      documentMoves(document, rule.goods, d, title),
      moment.newId,
    );
    items = goods.items;
    stored.nit = goods.created;
  }
  const amount = documentCashAmount(document);
  if (rule && event.boxId && amount > 0) {
    stored.box = event.boxId;
    stored.ceid = moment.newId("e");
    const sums = { inn: 0, out: 0, [rule.cash]: amount };
    cash = addCashEntry(cash, stored.box, {
      id: stored.ceid,
      d,
      t: `${rule.cashText} ${no} - ${pn}`,
      ...sums,
    });
  }
  const due = {
    party: pid,
    dir: kind === "pinv" ? "out" : "in",
    cur,
    note: `عن ${title} رقم ${no}`,
    ref: id,
  } as const;
  return {
    ok: true,
    changes: {
      ...(entries.length > 0 &&
        changeParty(books, pid, (party) => ({
          ...withPhone(party, appointment),
          e: [...party.e, ...entries],
        }))),
      dues: pid ? addRequestedDue(books.dues, appointment, due, moment) : books.dues,
      items,
      cash,
      documents: [...books.documents, stored],
    },
    log: `${title} رقم ${no} - ${pn} - ${formatMoney(total)} ${currencySymbols[cur] ?? ""}`,
  };
}

/** Takes back all that the stored document did, except its appointment. */
export function deleteDocument(books: Books, documentId: string): Posting {
  const document = books.documents.find(({ id }) => id === documentId);
  if (!document) return refuse("المستند ده مش موجود. يمكن يكون اتمسح.");
  const { no, pid, pn, eids, ceid, nit } = document;
  const account = removePostedEntries(books, pid, eids);
  if (!account.ok) return account;
  return {
    ok: true,
    changes: {
      ...account.changes,
      ...(ceid && { cash: removeCashEntries(books.cash, [ceid]) }),
      ...(isStockDocument(document) && {
        items: removeStockMoves(books.items, `mv-${documentId}-`, nit),
      }),
      documents: books.documents.filter((other) => other !== document),
    },
    log: `حذف ${documentTitle(document)} رقم ${no} - ${pn}`,
    audit: { kind: "doc", what: `${documentTitle(document)} ${no}` },
  };
}

/** Day and month of the document; with its year when they alone would be read as another date. */
export function postingDate(text: string, now: Date): string {
  const dayMonth = /^\d{1,2}\/\d{1,2}/.exec(text)?.[0];
  if (!dayMonth) return todayShort(now);
  const meant = parseDayMonth(text, now);
  const isSame = !meant || parseDayMonth(dayMonth, now)?.getTime() === meant.getTime();
  return isSame ? dayMonth : text.trim();
}

function branchOf(
  { cash, settings }: Books,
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

const documentMoves = (
  { id, kind, no, pn, cur, wh, lines }: Document,
  goods: "qi" | "qo",
  d: string,
  title: string,
) =>
  lines.map((line, i) => ({
    id: line.id,
    name: line.n,
    mid: `mv-${id}-${i}`,
    t: `${title} ${no} - ${pn}`,
    d,
    qi: goods === "qi" ? line.q : 0,
    qo: goods === "qo" ? line.q : 0,
    w: wh,
    ...(kind === "pinv" && { c: line.p, cc: cur }),
    ...(kind === "inv" && { sp: line.p }),
  }));
