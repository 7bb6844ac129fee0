import {
  type CatalogSuggestion,
  suggestCatalogItems,
} from "../itemSections/suggestCatalogItems.ts";
import { remember } from "../values/remember.ts";
import { normalizeArabic } from "../values/textKeys.ts";

/** A name from an outside list, with a line about it. */
export interface OutsideName {
  n: string;
  info: string;
}

const outsideKey = remember<OutsideName, string>(({ n }) => normalizeArabic(n));

export interface NameSuggestions {
  outside: OutsideName[];
  stock: string[];
  catalogue: CatalogSuggestion[];
}

/** What fits a name that is being typed. A name of several lists is offered once, where it comes first. */
export function nameSuggestions(
  value: string,
  stockNames: readonly string[],
  outsideNames: readonly OutsideName[],
): NameSuggestions {
  const text = value.trim();
  if (!text) return { outside: [], stock: [], catalogue: [] };
  const wanted = normalizeArabic(text);
  const outside = firstOf(
    outsideNames,
    6,
    (name) => name.n !== value && outsideKey(name).includes(wanted),
  );
  const stock = firstOf(stockNames, 4, (name) => name !== value && name.includes(text));
  const taken = new Set([value, ...stock, ...outside.map(({ n }) => n)]);
  const catalogue = suggestCatalogItems(text, 8).filter(({ n }) => !taken.has(n));
  return { outside, stock, catalogue };
}

/** The first few that fit; the rest of a long list is not looked at. */
function firstOf<Item>(list: readonly Item[], most: number, fits: (item: Item) => boolean): Item[] {
  const found: Item[] = [];
  for (const item of list) {
    if (found.length === most) break;
    if (fits(item)) found.push(item);
  }
  return found;
}
