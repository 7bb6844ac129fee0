import type { CashBox } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { parseDateThisYear } from "../../core/values/dates.ts";
import { timeInId } from "../../core/values/ids.ts";
import { formatMoney, round2, sumBy } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import type { Walk } from "../../core/values/useWalk.ts";
import { documentKinds, documentTitle, isStockDocument } from "./documentKinds.ts";
import { documentCashAmount, documentLedgerSums } from "./documentTotals.ts";
import { itemsOfSaleMoves } from "./itemsOfSaleMoves.ts";

export interface ReconciliationItem {
  id: string;
  title: string;
  who: string;
  no: string;
  cur: string;
  total: number;
  /** The differences, or what is worth knowing. */
  bad: string[];
}

export interface ReconciliationResult {
  issues: ReconciliationItem[];
  info: ReconciliationItem[];
  /** Documents without difference, and all that were checked. */
  ok: number;
  n: number;
}

interface Findings {
  differences: string[];
  notes: string[];
}

/** Whether what every document once wrote into accounts, boxes and stock is still there, with its amounts. */
export function startReconciliation(
  parties: readonly Party[],
  boxes: readonly CashBox[],
  items: readonly StockItem[],
): Walk<Document, ReconciliationResult> {
  const moved = itemsOfSaleMoves(items);
  const entryOf = entriesById();
  let n = 0;
  const issues: ReconciliationItem[] = [];
  const info: ReconciliationItem[] = [];
  const note = (document: Document) => {
    n++;
    const findings: Findings = { differences: [], notes: [] };
    checkAccount(document, findRecord(parties, document.pid), entryOf, findings);
    checkCash(document, findRecord(boxes, document.box), entryOf, findings);
    checkStock(document, moved.get(document.id), findings);
    const { differences, notes } = findings;
    if (differences.length > 0) issues.push(listed(document, differences));
    else if (notes.length > 0) info.push(listed(document, notes));
  };
  return { note, result: () => ({ issues, info, ok: n - issues.length, n }) };
}

const listed = (document: Document, bad: string[]): ReconciliationItem => {
  const { id, pn: who, no, cur, total } = document;
  return { id, title: documentTitle(document), who, no, cur, total, bad };
};

type EntryOf = ReturnType<typeof entriesById>;

/** Finds lines of an account or box; each one's lines are gathered once, not once a document. */
function entriesById() {
  const known = new Map<object, ReadonlyMap<string, unknown>>();
  return <Entry extends { id: string }>(
    { e }: { e: readonly Entry[] },
    id: string,
  ): Entry | undefined => {
    if (e.length < 100) return e.find((entry) => entry.id === id);
    let entries = known.get(e);
    if (!entries) known.set(e, (entries = new Map(e.map((entry) => [entry.id, entry]))));
    return entries.get(id) as Entry | undefined;
  };
}

function checkAccount(
  document: Document,
  party: Party | undefined,
  entryOf: EntryOf,
  { differences, notes }: Findings,
): void {
  const { pid, eids } = document;
  if (!pid) {
    notes.push("من غير عميل/مورد");
    return;
  }
  if (!party) {
    differences.push("العميل/المورد مش موجود");
    return;
  }
  if (eids.length === 0) return;
  const entries = eids.map((id) => entryOf(party, id)).filter((entry) => entry !== undefined);
  if (entries.length < eids.length) {
    if (isInArchive(document, party)) notes.push(`قيد في حساب ${party.name} اتنقل للأرشيف`);
    else differences.push(`قيد في حساب ${party.name} ناقص`);
    return;
  }
  const expected = documentLedgerSums(document);
  const sums = { db: sumBy(entries, ({ db }) => db), cr: sumBy(entries, ({ cr }) => cr) };
  if (differs(sums.db, expected.db) || differs(sums.cr, expected.cr))
    differences.push(`مبلغ القيد في حساب ${party.name} مختلف عن المستند`);
}

/** The account holds the carried balance of the document's year in the place of its lines. */
function isInArchive({ id, d, eids }: Document, { e }: Party): boolean {
  const carried = e.filter((entry) => entry.id.startsWith("e-arch-"));
  if (carried.length === 0) return false;
  const made = new Date(timeInId(eids[0]) ?? timeInId(id) ?? Date.now());
  const written = parseDateThisYear(d, made) ?? made;
  const year = Math.min(made.getFullYear(), written.getFullYear());
  return carried.some((entry) => year <= (parseDateThisYear(entry.d)?.getFullYear() ?? 0));
}

function checkCash(
  document: Document,
  box: CashBox | undefined,
  entryOf: EntryOf,
  { differences, notes }: Findings,
): void {
  const amount = documentCashAmount(document);
  if (!document.ceid) {
    if (amount > 0) notes.push(`مدفوع ${formatMoney(amount)} من غير خزنة`);
    return;
  }
  if (!box) {
    differences.push("الخزنة مش موجودة");
    return;
  }
  const entry = entryOf(box, document.ceid);
  const side = documentKinds[document.kind]?.posting?.cash ?? "inn";
  if (!entry) differences.push(`حركة الخزنة ${box.name} ناقصة`);
  else if (differs(entry[side], amount)) differences.push("مبلغ حركة الخزنة مختلف عن المستند");
}

function checkStock(
  document: Document,
  moved: readonly unknown[] | undefined,
  { differences }: Findings,
): void {
  if (!isStockDocument(document)) return;
  const missing = document.lines.filter((_, i) => !moved?.[i]).length;
  if (missing > 0) differences.push(`${missing} صنف حركته ناقصة في المخزن`);
}

// Compared in whole cents: 100.01 - 100 is a little more than 0.01.
const differs = (amount: number, expected: number) =>
  Math.round(Math.abs(round2(amount) - expected) * 100) > 1;
