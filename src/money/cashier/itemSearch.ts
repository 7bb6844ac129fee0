import type { StockItem } from "../../core/records/stock.ts";
import { normalizeDigits } from "../../core/values/dates.ts";
import { prepareFigures } from "../../core/values/prepareFigures.ts";
import { remember } from "../../core/values/remember.ts";
import { itemStock } from "../../core/values/stock.ts";
import { arabicCollator, normalizeForSearch, withOneSpelling } from "../../core/values/textKeys.ts";
import { itemsByName } from "../../inventory/stockItems.ts";

export interface ItemFilter {
  text: string;
  /** Section name; "" for all. */
  section: string;
  /** Only what is in stock. */
  available: boolean;
}

/** The items that fit, best first, then by name. */
export function findItemsToSell(
  items: readonly StockItem[],
  { text, section, available }: ItemFilter,
): StockItem[] {
  const code = text.trim();
  const words = searchWords(text);
  const byScore: StockItem[][] = [[], [], [], []];
  for (const item of itemsByName(items)) {
    if (section && item.sec !== section) continue;
    if (available && itemStock(item) <= 0) continue;
    const score = posSearchScore(item, code, words);
    if (score > 0) byScore[score === 100 ? 0 : 4 - score]!.push(item);
  }
  return byScore.flat();
}

const searchForm = (text = "") => withOneSpelling(normalizeForSearch(text));
export const searchWords = (text: string) => searchForm(text).split(" ").filter(Boolean);

/** 100: its barcode; 3: the name begins with the first word; 2: a word of the name does; 1: all words are found; else 0. */
export function posSearchScore(item: StockItem, code: string, words: readonly string[]): number {
  const [first] = words;
  if (first === undefined) return 1;
  const { bc = "" } = item;
  if (bc && bc === code) return 100;
  const key = searchKey(item);
  for (const word of words) if (!key.includes(word) && !bc.includes(word)) return 0;
  if (key.startsWith(` ${first}`)) return 3;
  return key.lastIndexOf(` ${first}`, key.indexOf("|")) >= 0 ? 2 : 1;
}

/** Name and section, each word of the name behind a blank. */
const searchKey = remember<StockItem, string>(
  ({ name, sec }) => ` ${searchForm(name)}|${searchForm(sec)}`,
);

/** Works the keys out before the first letter is typed. Returns the way to stop. */
export const prepareSearch = (items: readonly StockItem[]) => prepareFigures(items, searchKey);

export interface SectionCount {
  name: string;
  /** Number of its items. */
  count: number;
}

/** The sections that items name, in alphabetical order. */
export const itemSections = remember<readonly StockItem[], SectionCount[]>((items) => {
  const counts = new Map<string, number>();
  for (const { sec } of items) if (sec) counts.set(sec, (counts.get(sec) ?? 0) + 1);
  return [...counts]
    .map(([name, count]) => ({ name, count }))
    .sort((a, b) => arabicCollator.compare(a.name, b.name));
});

/** Sections of which a word begins like one that was typed. */
export const suggestedSections = (sections: readonly SectionCount[], words: readonly string[]) =>
  sections
    .filter(({ name }) => words.some((word) => ` ${searchForm(name)}`.includes(` ${word}`)))
    .slice(0, 6);

/** More than one when two items carry the same barcode. A label of one's own may be typed in either kind of digits. */
export function itemsWithCode(items: readonly StockItem[], code: string): StockItem[] {
  const wanted = normalizeDigits(code);
  // A letter in an invoice shall not read the codes of all goods.
  return items.filter(
    (item) => item.bc && item.bc.length === wanted.length && codeKey(item) === wanted,
  );
}

const codeKey = remember<StockItem, string>(({ bc = "" }) => normalizeDigits(bc));
