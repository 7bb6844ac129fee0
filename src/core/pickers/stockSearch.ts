import { noSectionLabel } from "../itemSections/isOwnSection.ts";
import type { StockItem } from "../records/stock.ts";
import { firstSorted } from "../values/longLists.ts";
import { prepareFigures } from "../values/prepareFigures.ts";
import { remember } from "../values/remember.ts";
import { arabicCollator, normalizeSearchWords, withOneSpelling } from "../values/textKeys.ts";

export const sectionOf = ({ sec }: StockItem) => sec || noSectionLabel;

export interface SectionCount {
  name: string;
  count: number;
}

const searchForm = (text: string) => withOneSpelling(normalizeSearchWords(text));
const nameKey = remember<StockItem, string>(({ name }) => searchForm(name));
/** The name and the item's own section. */
const fullKey = remember<StockItem, string>((item) =>
  item.sec ? `${nameKey(item)} ${searchForm(item.sec)}` : nameKey(item),
);

/** Reads the names while the user has typed nothing yet. Returns the way to stop. */
export const prepareStockSearch = (items: readonly StockItem[]) => prepareFigures(items, fullKey);

/** The sections of the items, first seen first. */
export function countSections(items: readonly StockItem[]): SectionCount[] {
  const counts = new Map<string, number>();
  for (const item of items) {
    const name = sectionOf(item);
    counts.set(name, (counts.get(name) ?? 0) + 1);
  }
  return [...counts].map(([name, count]) => ({ name, count }));
}

/** Sections that hold every word: those that begin with the first one lead, then the larger ones. */
export function findSections(sections: readonly SectionCount[], search: string): SectionCount[] {
  const words = searchWords(search);
  const [first = ""] = words;
  return sections
    .map((section) => ({ section, key: searchForm(section.name) }))
    .filter(({ key }) => holdsAll(key, words))
    .map(({ section, key }) => ({ section, begins: key.startsWith(first) }))
    .sort((a, b) => Number(b.begins) - Number(a.begins) || b.section.count - a.section.count)
    .map(({ section }) => section);
}

/** Items of a section, or of all, whose names hold every word, in the order of the list. */
export function findItems(
  items: readonly StockItem[],
  section: string | undefined,
  search: string,
): StockItem[] {
  const words = searchWords(search);
  return items.filter(
    (item) =>
      (section === undefined || sectionOf(item) === section) &&
      (words.length === 0 || holdsAll(nameKey(item), words)),
  );
}

/**
 * The first `most` of the found items: names that begin with the first word lead, then the alphabet decides.
 */
export function firstItems(found: readonly StockItem[], search: string, most: number): StockItem[] {
  const [word] = searchWords(search);
  const begins = (item: StockItem) => (word && nameKey(item).startsWith(word) ? 0 : 1);
  const compare = (a: StockItem, b: StockItem) =>
    begins(a) - begins(b) || arabicCollator.compare(a.name, b.name);
  return firstSorted(found, compare, most);
}

export interface StockMatches {
  sections: SectionCount[];
  /** Sorted by section name, with at most 30 items in all. */
  groups: { section: string; items: StockItem[] }[];
  /** All items that fit, shown or not. */
  count: number;
}

const mostShown = 30;

/** Sections and items for one search over both; nothing for an empty one. */
export function searchStock(items: readonly StockItem[], search: string): StockMatches | undefined {
  const words = searchWords(search);
  if (words.length === 0) return undefined;
  const sections = countSections(items).filter(({ name }) => holdsAll(searchForm(name), words));
  const bySection = new Map<string, StockItem[]>();
  let count = 0;
  for (const item of items) {
    if (!holdsAll(fullKey(item), words)) continue;
    count++;
    const section = sectionOf(item);
    const group = bySection.get(section);
    if (!group) bySection.set(section, [item]);
    else if (group.length < mostShown) group.push(item);
  }
  let room = mostShown;
  const groups = [];
  for (const section of [...bySection.keys()].sort(arabicCollator.compare)) {
    const shown = bySection.get(section)!.slice(0, room);
    room -= shown.length;
    if (shown.length > 0) groups.push({ section, items: shown });
  }
  return { sections, groups, count };
}

const searchWords = (search: string) => searchForm(search).split(" ").filter(Boolean);
const holdsAll = (key: string, words: readonly string[]) =>
  words.every((word) => key.includes(word));
