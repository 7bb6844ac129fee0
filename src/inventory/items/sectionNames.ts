import {
  businessTemplates,
  liveSections,
  templateSections,
} from "../../core/itemSections/liveSections.ts";
import { searchedText } from "../../core/language/language.ts";
import type { ItemSection } from "../../core/records/catalogue.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { remember, rememberLast } from "../../core/values/remember.ts";
import { arabicCollator, uniqueValues } from "../../core/values/textKeys.ts";
import { itemNameRules } from "../itemIdentity.ts";

/** Section name → how many items carry it; "" for the items without one. */
export const sectionCounts = remember<readonly StockItem[], ReadonlyMap<string, number>>(
  (items) => {
    const counts = new Map<string, number>();
    for (const { sec = "" } of items) counts.set(sec, (counts.get(sec) ?? 0) + 1);
    return counts;
  },
);

/** The sections of all trades, joined by name: a later one adds the item names that the first lacks. */
const joinedTemplates = remember<readonly ItemSection[], ReadonlyMap<string, ItemSection>>(() => {
  const joined = new Map<string, { section: ItemSection; items: Map<string, string> }>();
  for (const section of templateSections()) {
    let found = joined.get(section.name);
    if (!found) joined.set(section.name, (found = { section, items: new Map() }));
    for (const name of section.items) {
      const key = itemNameRules.searched(name);
      if (!found.items.has(key)) found.items.set(key, name);
    }
  }
  return new Map(
    [...joined].map(([name, { section, items }]) => [
      name,
      { ...section, items: [...items.values()] },
    ]),
  );
});

/** The trades' sections stay the same while the program runs; the live list only tells that they were put in. */
export const templateSectionsByName = () => joinedTemplates(liveSections());

export interface SectionNames {
  /** Of the user's catalogue, and those that items carry. */
  own: ReadonlySet<string>;
  /** With those of all trades, in alphabetical order. */
  all: readonly string[];
}

const namesOf = rememberLast(
  (counts: ReadonlyMap<string, number>, live: readonly ItemSection[]): SectionNames => {
    const own = new Set(uniqueValues([...live.map(({ name }) => name), ...counts.keys()]));
    const all = [...new Set([...own, ...templateSectionsByName().keys()])];
    return { own, all: all.sort(arabicCollator.compare) };
  },
);

export const sectionNames = (items: readonly StockItem[]) =>
  namesOf(sectionCounts(items), liveSections());

/** The names of one trade's sections that the user does not have yet. */
export const missingTemplateNames = (trade: string, own: ReadonlySet<string>) =>
  uniqueValues(
    (businessTemplates().find(({ k }) => k === trade)?.secs ?? []).map(({ name }) => name),
  ).filter((name) => !own.has(name));

/** The first letter of a section's name, the forms of alef as one. */
export const sectionLetter = (name: string) => ([...name.trim()][0] ?? "").replace(/[أإآٱ]/, "ا");

export interface SectionEntry {
  name: string;
  count: number;
}

/** The sections that a search and a first letter leave: those with the most items first. */
export function findSections(
  names: readonly string[],
  counts: ReadonlyMap<string, number>,
  search: string,
  letter: string,
): SectionEntry[] {
  const wanted = itemNameRules.searched(search);
  return (
    names
      .filter(
        (name) =>
          (!letter || sectionLetter(name) === letter) &&
          itemNameRules.searched(searchedText(name)).includes(wanted),
      )
      .map((name) => ({ name, count: counts.get(name) ?? 0 }))
      // The names come in alphabetical order, and sorting keeps it among equals.
      .sort((a, b) => b.count - a.count)
  );
}
