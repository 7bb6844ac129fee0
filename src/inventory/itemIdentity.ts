import type { StockItem } from "../core/records/stock.ts";
import { remember } from "../core/values/remember.ts";
import {
  normalizeArabic,
  normalizeArabicKey,
  normalizeForSearch,
} from "../core/values/textKeys.ts";

/**
 * When two names mean the same item. Every place has a rule of its own, and both sides of a comparison go through the
 * same one.
 */
export const itemNameRules = {
  /** A new item. Postings find items by this one too (`nameKey`). */
  added: normalizeArabic,
  /** A new name for an item. */
  renamed: normalizeForSearch,
  /** The names of a whole catalogue section, added at once. */
  fromSection: (name: string) => name.trim(),
  /** Searches and suggestions of the inventory. */
  searched: normalizeArabic,
  /** Items of an imported file. */
  imported: normalizeArabicKey,
} satisfies Record<string, (name: string) => string>;

export const renamedKey = remember<StockItem, string>(({ name }) => itemNameRules.renamed(name));
export const searchedKey = remember<StockItem, string>(({ name }) => itemNameRules.searched(name));
const searchedSectionKey = remember<StockItem, string>(({ sec = "" }) =>
  itemNameRules.searched(sec),
);

/** Whether an item's name holds what was typed in a search. */
export function nameSearch(text: string): (item: StockItem) => boolean {
  const wanted = itemNameRules.searched(text);
  return (item) => searchedKey(item).includes(wanted);
}

/** The same, or the name of its section does. */
export function nameOrSectionSearch(text: string): (item: StockItem) => boolean {
  const wanted = itemNameRules.searched(text);
  return (item) => searchedKey(item).includes(wanted) || searchedSectionKey(item).includes(wanted);
}
