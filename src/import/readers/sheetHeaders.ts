import { normalizeArabicKey } from "../../core/values/textKeys.ts";

/** What a column may hold. Headings that name a date or a price serve nothing else. */
type Content = "date" | "price" | "other";

interface HeaderField<Field extends string> {
  field: Field;
  /** A heading that holds one of these, best as a whole word. */
  words: readonly string[];
  /** Further words that count only as whole ones. */
  whole?: readonly string[];
  content?: Content;
  /** The earliest word that any heading holds decides, not the first heading. */
  byWord?: boolean;
  /** Never the column of this field, which stands before it in the table. */
  not?: Field;
}

/** The column of each field that was found. */
export type Columns<Field extends string> = Partial<Record<Field, number>>;

export interface Header<Field extends string> {
  /** The row of the headings. */
  row: number;
  columns: Columns<Field>;
}

const searchedRows = 20;

export type LedgerField = "d" | "t" | "qi" | "qo" | "p" | "db" | "cr" | "bal";
// No phrases: headings of files.
const ledgerFields: readonly HeaderField<LedgerField>[] = [
  { field: "d", words: ["تاريخ"], whole: ["date"], content: "date" },
  {
    field: "t",
    words: ["بيان", "تفاصيل", "وصف", "الصنف"],
    whole: ["description", "details"],
  },
  { field: "qi", words: ["وارد", "ورد", "داخل", "توريد"] },
  { field: "qo", words: ["صادر", "منصرف", "خارج"] },
  { field: "p", words: ["سعر"], whole: ["price"], content: "price" },
  { field: "db", words: ["مدين"], whole: ["عليه", "debit"] },
  { field: "cr", words: ["دائن"], whole: ["له", "credit"] },
  { field: "bal", words: ["رصيد"], whole: ["balance"] },
];

export type StockField = "n" | "q" | "u" | "c" | "sp";
// No phrases: headings of files.
const stockFields: readonly HeaderField<StockField>[] = [
  {
    field: "n",
    words: ["اسم الصنف", "اسم المنتج", "الصنف", "المنتج", "الاسم", "صنف", "بيان"],
    byWord: true,
  },
  { field: "q", words: ["الكمية", "كمية", "الرصيد", "رصيد", "العدد", "المخزون"], byWord: true },
  { field: "u", words: ["الوحدة", "وحدة"] },
  { field: "c", words: ["تكلفة", "سعر الشراء", "سعر الجملة"], content: "price", byWord: true },
  { field: "sp", words: ["سعر البيع", "سعر"], content: "price", byWord: true, not: "c" },
];

export type CashField = "d" | "t" | "i" | "o";
// No phrases: headings of files.
const cashFields: readonly HeaderField<CashField>[] = [
  { field: "d", words: ["تاريخ"], content: "date" },
  { field: "t", words: ["بيان", "تفاصيل", "وصف"] },
  { field: "i", words: ["ايراد", "ايداع", "مقبوض", "قبض", "وارد", "داخل"] },
  { field: "o", words: ["مصروف", "مدفوع", "صرف", "منصرف", "خارج", "سحب"] },
];

// No phrases: headings of an account, which is neither a stock list nor a cash book.
const accountSides = { words: ["مدين", "دائن"], whole: ["عليه", "له", "debit", "credit"] };
// No phrases: headings of files.
const notOfStock = {
  words: [...accountSides.words, "تاريخ", "وارد", "منصرف", "مقبوض"],
  whole: accountSides.whole,
};

export const findLedgerHeader = (rows: readonly string[][]) =>
  findHeader(
    rows,
    ledgerFields,
    (found) =>
      Object.keys(found).length >= 3 &&
      (found.db !== undefined || found.cr !== undefined || found.qi !== undefined),
  );

export const findStockHeader = (rows: readonly string[][]) =>
  findHeader(
    rows,
    stockFields,
    ({ n, q }) => n !== undefined && q !== undefined && n !== q,
    notOfStock,
  );

export const findCashHeader = (rows: readonly string[][]) =>
  findHeader(
    rows,
    cashFields,
    ({ i, o }) => i !== undefined && o !== undefined && i !== o,
    accountSides,
  );

export type SheetKind = "led" | "cash" | "stk";

/** A stock list, a cash book or, for all else, the ledger of an account. */
export function detectSheetKind(rows: readonly string[][]): SheetKind {
  if (findStockHeader(rows)) return "stk";
  return findCashHeader(rows) ? "cash" : "led";
}

function findHeader<Field extends string>(
  rows: readonly string[][],
  fields: readonly HeaderField<Field>[],
  isHeader: (columns: Columns<Field>) => boolean,
  ruledOut: Pick<HeaderField<Field>, "words" | "whole"> = { words: [] },
): Header<Field> | undefined {
  for (const [row, cells] of rows.slice(0, searchedRows).entries()) {
    const headings = cells.map(readHeading);
    if (headings.some((heading) => headingRank(heading, ruledOut) !== undefined)) continue;
    const columns: Columns<Field> = {};
    for (const field of fields) {
      const column = columnOf(headings, field, field.not && columns[field.not]);
      if (column !== undefined) columns[field.field] = column;
    }
    if (isHeader(columns)) return { row, columns };
  }
  return undefined;
}

interface Heading {
  text: string;
  /** Its words without their article, between blanks. */
  words: string;
  content: Content | "number";
}

/** The city and the supplier hold the words for "debit" and "came in". */
const misleading = /(?<!\p{L})(?:ال|لل)?(?:مدينه|مورد(?:ين)?)(?!\p{L})/gu;

function readHeading(cell: string): Heading {
  const text = normalizeArabicKey(cell).replace(misleading, " ").trim();
  const words = wholeWords(text);
  return { text, words, content: contentOf(text, words) };
}

const wholeWords = (text: string) =>
  ` ${text
    .split(/[^\p{L}\d]+/u)
    .map((word) => word.replace(/^ال(?=\p{L}{2})/u, ""))
    .join(" ")} `;

function contentOf(text: string, words: string): Heading["content"] {
  if (text.includes("تاريخ") || words.includes(" date ")) return "date";
  if (text.includes("سعر") || words.includes(" price ")) return "price";
  return / (?:رقم|كود) /.test(words) ? "number" : "other";
}

/** The best column: the heading that is the word, then one with the whole word, then one that contains it. */
function columnOf<Field extends string>(
  headings: readonly Heading[],
  { words, whole, content = "other", byWord = false }: HeaderField<Field>,
  taken: number | undefined,
): number | undefined {
  const wordLists = byWord ? words.map((word) => ({ words: [word] })) : [{ words, whole }];
  for (const list of wordLists) {
    let best: { column: number; rank: number } | undefined;
    for (const [column, heading] of headings.entries()) {
      if (column === taken || !fits(heading.content, content)) continue;
      const rank = headingRank(heading, list);
      if (rank !== undefined && (!best || rank < best.rank)) best = { column, rank };
    }
    if (best) return best.column;
  }
  return undefined;
}

/** The cost may be headed without the word "price". */
const fits = (heading: Heading["content"], wanted: Content) =>
  heading === wanted || (heading === "other" && wanted === "price");

/** 0 is the word itself, 1 holds it whole, 2 contains it; undefined does not. */
function headingRank(
  heading: Heading,
  { words, whole = [] }: { words: readonly string[]; whole?: readonly string[] | undefined },
): number | undefined {
  let rank: number | undefined;
  const note = (found: number) => (rank = Math.min(rank ?? found, found));
  for (const [index, word] of [...words, ...whole].entries()) {
    const key = normalizeArabicKey(word);
    const wholeKey = wholeWords(key);
    if (heading.words === wholeKey) note(0);
    else if (heading.words.includes(wholeKey)) note(1);
    else if (index < words.length && heading.text.includes(key)) note(2);
  }
  return rank;
}
