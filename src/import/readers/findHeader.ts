import { remember } from "../../core/values/remember.ts";
import { normalizeArabicKey } from "../../core/values/textKeys.ts";

/** What a column may hold. Headings that name a date or a price serve nothing else. */
type Content = "date" | "price" | "other";

/** A column is known by three kinds of words: what it is, what it never is, what it is only where nothing better stands. */
export interface HeaderField<Field extends string> {
  field: Field;
  /** Its heading holds one of these, best as a whole word. */
  words: readonly string[];
  /** Further ones that other words hold too, as "supplier" holds "came in": they count only as whole words. */
  whole?: readonly string[];
  /** Names of headings that hold a word and yet mean something else. */
  never?: RegExp;
  /** Names of headings that serve only where no other one does. */
  lastly?: RegExp;
  content?: Content;
  /** The earliest word that any heading holds decides, not the first heading. */
  byWord?: boolean;
  /** Never the column of this field, which stands before it in the table. */
  not?: Field;
}

type Words = Pick<HeaderField<string>, "words" | "whole" | "never" | "byWord">;

/** The column of each field that was found. */
export type Columns<Field extends string> = Partial<Record<Field, number>>;

export interface Header<Field extends string> {
  /** The row of the headings; of two the lower one. */
  row: number;
  columns: Columns<Field>;
}

export interface Heading {
  column: number;
  text: string;
  /** Its words without their article, between blanks. */
  name: string;
  content: Content | "number";
}

/** Headings stand among the first rows. */
export const searchedRows = 20;

/** The first row whose headings `isHeader` takes and that holds no word of another kind of table. */
export function findHeader<Field extends string>(
  rows: readonly string[][],
  fields: readonly HeaderField<Field>[],
  isHeader: (columns: Columns<Field>, headings: readonly Heading[]) => boolean,
  ruledOut: Words = { words: [] },
): Header<Field> | undefined {
  let above: Heading[] = [];
  for (const [row, cells] of rows.slice(0, searchedRows).entries()) {
    const own = cells.map(readHeading);
    const columns = columnsOf(own, fields);
    const places = Object.values<number | undefined>(columns).map(Number);
    const hasNumber = own.some(isNumber);
    // "Received 500, paid 300": the sums of the table that follows.
    const isSummary = own.slice(Math.min(...places), Math.max(...places)).some(isNumber);
    // Under a title over several columns the others are empty: the row above heads them.
    const isLower = places.length > 0 && !hasNumber;
    const upper = isLower ? above.filter((_, column) => !own[column]?.text) : [];
    above = hasNumber ? [] : own;
    if (isSummary || headingOf(allowedOf(own, ruledOut), ruledOut)) continue;
    const all = { ...columnsOf(upper, fields), ...columns };
    if (isHeader(all, [...own, ...upper])) return { row, columns: all };
  }
  return undefined;
}

/** Whether a row holds only texts, three or more, and one of them heads none of the fields. */
export const hasOtherHeadings = <Field extends string>(
  rows: readonly (readonly string[])[],
  fields: readonly HeaderField<Field>[],
): boolean =>
  rows.slice(0, searchedRows).some((cells) => {
    const headings = cells.map(readHeading).filter(({ name }) => name.trim());
    return (
      headings.length >= 3 &&
      !headings.some(({ name }) => /\d/.test(name)) &&
      headings.some((heading) => Object.keys(columnsOf([heading], fields)).length === 0)
    );
  });

/** Longer texts are notes: thousands of them, held against every word, would stop the page. */
const longestHeading = 500;

export function readHeading(cell: string, column = 0): Heading {
  const text = normalizeArabicKey(cell.slice(0, longestHeading));
  const name = wholeWords(text);
  return { column, text, name, content: contentOf(text, name) };
}

const isNumber = ({ name }: Heading) => /\d/.test(name) && !/\p{L}/u.test(name);

const wholeWords = (text: string) =>
  ` ${text
    .split(/[^\p{L}\d]+/u)
    .filter(Boolean)
    .map((word) => word.replace(/^ال(?=\p{L}{2})/u, ""))
    .join(" ")} `;

function contentOf(text: string, name: string): Heading["content"] {
  if (text.includes("تاريخ") || name.includes(" date ")) return "date";
  if (/سعر|تكلفه/.test(text) || name.includes(" price ")) return "price";
  return / (?:رقم|كود) /.test(name) ? "number" : "other";
}

function columnsOf<Field extends string>(
  headings: readonly Heading[],
  fields: readonly HeaderField<Field>[],
): Columns<Field> {
  const columns: Columns<Field> = {};
  for (const field of fields) {
    const { content = "other", not, lastly } = field;
    const taken = not && columns[not];
    const own = allowedOf(headings, field).filter(
      (heading) => heading.column !== taken && heading.content === content,
    );
    const better = own.filter(({ name }) => !lastly?.test(name));
    const found = headingOf(better, field) ?? own.find(({ name }) => lastly?.test(name));
    if (found) columns[field.field] = found.column;
  }
  return columns;
}

const allowedOf = (headings: readonly Heading[], { never }: Words) =>
  headings.filter(({ name }) => !never?.test(name));

/** The best heading: the one that is the word, then one with the whole word, then one that contains it. */
function headingOf(headings: readonly Heading[], sought: Words): Heading | undefined {
  for (const keys of keysOf(sought)) {
    const found =
      headings.find(({ name }) => keys.some(({ whole }) => name === whole)) ??
      headings.find(({ name }) => keys.some(({ whole }) => name.includes(whole))) ??
      headings.find(({ text }) => keys.some(({ part }) => part && text.includes(part)));
    if (found) return found;
  }
  return undefined;
}

/** Every cell of the first rows is held against all of them. */
const keysOf = remember(({ words, whole = [], byWord = false }: Words) => {
  const keys = [...words, ...whole].map((word, place) => {
    const key = normalizeArabicKey(word);
    return { whole: wholeWords(key), part: place < words.length && key };
  });
  return byWord ? keys.map((one) => [one]) : [keys];
});
