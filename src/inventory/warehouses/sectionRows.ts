import { liveSections } from "../../core/itemSections/liveSections.ts";
import type { ItemSection } from "../../core/records/catalogue.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { remember, rememberLast } from "../../core/values/remember.ts";
import { itemNameRules, searchedKey } from "../itemIdentity.ts";
import { sectionNames, templateSectionsByName } from "../items/sectionNames.ts";

/** One section that the program knows, with what the user has of it. */
export interface SectionRow {
  name: string;
  items: readonly StockItem[];
  /** Ready names that are no items yet. */
  suggested: readonly string[];
  /** In the user's catalogue, or on an item. */
  isOwn: boolean;
  /** What a search looks in. */
  keys: readonly string[];
}

const catalogueKeys = remember<ItemSection, string[]>(({ items }) =>
  items.map(itemNameRules.searched),
);

/** All sections: the fullest first, then the user's own, then by name. */
export const sectionRows = (items: readonly StockItem[]) => rowsOf(items, liveSections());

const rowsOf = rememberLast((items: readonly StockItem[], catalogue: readonly ItemSection[]) => {
  const bySection = groupBy(items, ({ sec = "" }) => sec);
  const live = groupBy(catalogue, ({ name }) => name);
  const templates = templateSectionsByName();

  const { own, all } = sectionNames(items);
  return all
    .map((name): SectionRow => {
      const ownItems = bySection.get(name) ?? [];
      const template = templates.get(name);
      const keys = new Set(ownItems.map(searchedKey));
      const suggested: string[] = [];
      for (const section of [...(live.get(name) ?? []), ...(template ? [template] : [])])
        catalogueKeys(section).forEach((key, place) => {
          if (keys.has(key)) return;
          keys.add(key);
          suggested.push(section.items[place]!);
        });
      return {
        name,
        items: ownItems,
        suggested,
        isOwn: own.has(name),
        keys: [itemNameRules.searched(name), ...keys],
      };
    })
    .sort((a, b) => b.items.length - a.items.length || Number(b.isOwn) - Number(a.isOwn));
});

export function searchSectionRows(rows: readonly SectionRow[], search: string) {
  const wanted = itemNameRules.searched(search);
  return wanted ? rows.filter(({ keys }) => keys.some((key) => key.includes(wanted))) : rows;
}
