/*
 * Makes whole records out of partial ones: the caller's fields are spread last over fixed
 * defaults, so whatever a case names wins. Default ids are constants, so two records of one kind
 * need ids of their own when they share a list. The store defaults are the very objects held in
 * storeList, not copies, and a test that changes one in place would change it for later callers. A
 * case usually builds books and a moment, hands both to a posting, and lets the last helper merge
 * the result into new books.
 */
import type { Moment, Posting } from "../src/books/postings/posting.ts";
import { type Books, storeList } from "../src/books/storeList.ts";
import type { CashBox, CashEntry } from "../src/core/records/cash.ts";
import type { Document, DocumentLine } from "../src/core/records/document.ts";
import type { ImportGroup, ImportRow } from "../src/core/records/imports.ts";
import type { LedgerEntry, Party } from "../src/core/records/party.ts";
import type { ProductionOrder } from "../src/core/records/production.ts";
import type { StockItem, StockMove } from "../src/core/records/stock.ts";
import { round2, sumBy } from "../src/core/values/numbers.ts";

// Records for tests: a case names only the fields that matter to it.

/** Ids that count up and meet none of the records below: "e-n1", "m-n2". */
export function countingIds(): (prefix: string) => string {
  // One count serves all prefixes and starts again with each call of the outer function. Two
  // moments built apart therefore both begin at n1; pass one newId to both when their records meet
  // in the same books.
  let count = 0;
  return (prefix) => `${prefix}-n${++count}`;
}

/** 5 March 2026, half past nine. */
export const moment = (fields: Partial<Moment> = {}): Moment => ({
  now: new Date(2026, 2, 5, 9, 30),
  newId: countingIds(),
  user: null,
  ...fields,
});

/** Every store at its default, the parties empty. */
export const books = (fields: Partial<Books> = {}): Books => ({
  ...(Object.fromEntries(
    Object.entries(storeList).map(([name, { fallback }]) => [name, fallback]),
  ) as unknown as Books),
  slot1: [],
  ...fields,
});

export const party = (fields: Partial<Party> = {}): Party => ({
  id: "c-1",
  name: "أحمد",
  cur: "EGP",
  e: [],
  ...fields,
});

export const entry = (fields: Partial<LedgerEntry> = {}): LedgerEntry => ({
  id: "e-0",
  d: "5/03",
  t: "حركة",
  db: 0,
  cr: 0,
  qi: 0,
  qo: 0,
  p: 0,
  ...fields,
});

export const importRow = (fields: Partial<ImportRow> = {}): ImportRow => ({
  d: "5/3/2026",
  t: "حركة",
  qi: 0,
  qo: 0,
  p: 0,
  db: 0,
  cr: 0,
  ...fields,
});

export const importGroup = (fields: Partial<ImportGroup> = {}): ImportGroup => ({
  kind: "led",
  pid: "",
  name: "",
  cur: "EGP",
  sup: false,
  rows: [],
  fl: [],
  ...fields,
});

export const item = (fields: Partial<StockItem> = {}): StockItem => ({
  id: "i-1",
  name: "سكر",
  unit: "كيلو",
  m: [],
  ...fields,
});

export const stockMove = (fields: Partial<StockMove> = {}): StockMove => ({
  id: "m-0",
  d: "1/03",
  t: "رصيد أول",
  qi: 0,
  qo: 0,
  ...fields,
});

export const productionOrder = (fields: Partial<ProductionOrder> = {}): ProductionOrder => ({
  id: "pr-1",
  no: 1,
  at: 0,
  fin: "",
  qty: "",
  cur: "EGP",
  raws: [],
  ex: [],
  done: false,
  note: "",
  ...fields,
});

export const cashBox = (fields: Partial<CashBox> = {}): CashBox => ({
  id: "k-1",
  name: "الخزينة",
  cur: "EGP",
  ty: "cash",
  e: [],
  ...fields,
});

export const cashEntry = (fields: Partial<CashEntry> = {}): CashEntry => ({
  id: "ce-0",
  d: "1/03",
  t: "رصيد أول",
  inn: 0,
  out: 0,
  ...fields,
});

/** A document before it is posted; its total is that of its lines unless it says another. */
export function documentRecord(fields: Partial<Document> = {}): Document {
  // Taken out first because the total below is worked out from them. Lines of 2 × 10 and 1 × 5.5
  // give 25.5; disc and vr do not enter into it, so a case with a discount or VAT has to name its
  // own total.
  const lines: DocumentLine[] = fields.lines ?? [];
  return {
    id: "doc-1",
    kind: "inv",
    no: "ف-0001",
    d: "5/3/2026",
    pid: "c-1",
    pn: "أحمد",
    cur: "EGP",
    lines,
    disc: 0,
    vr: 0,
    paid: 0,
    note: "",
    total: round2(sumBy(lines, ({ q, p }) => q * p)),
    eids: [],
    bb: 0,
    ba: 0,
    ...fields,
  };
}

/** The books after a posting; a refusal fails the test. */
export function after(before: Books, posting: Posting): Books {
  // The throw also narrows the type: past this line the posting is known to carry changes.
  if (!posting.ok) throw new Error(`refused: ${posting.reason}`);
  // A shallow merge: a store named in the changes is replaced whole, the others keep their
  // identity, and the books passed in stay as they were.
  return { ...before, ...posting.changes };
}
