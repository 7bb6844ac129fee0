import { findItems, firstItems } from "../../core/pickers/stockSearch.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { normalizeDigits } from "../../core/values/dates.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { findStockItem } from "../../core/values/stockPosting.ts";
import { itemsWithCode } from "../cashier/itemSearch.ts";

const shownAtOnce = 6;

/**
 * What a typed name may mean; Enter takes the first. The items of that barcode or name lead, then those that hold every
 * typed word and size. Nothing is the name as typed: only what looks like it comes after.
 */
export function lineChoices(items: readonly StockItem[], text: string): (StockItem | undefined)[] {
  const typed = normalizeDigits(text.trim());
  if (!typed) return [];
  const fitOf = sizeFit(typed);
  // A size is as often written without a blank before its unit.
  const words = typed.replace(/(?<=\d)(?=\p{L}{2})/gu, " ");
  const found = groupBy(findItems(items, undefined, words), fitOf);
  const named = [0, 1, 2]
    .flatMap((fit) => firstItems(found.get(fit) ?? [], typed, shownAtOnce))
    .slice(0, shownAtOnce);
  const known = itemsNamed(items, text);
  if (known.length > 0) return [...new Set([...known, ...named])];
  const fitting = named.filter((item) => fitOf(item) < 2);
  return [...fitting, undefined, ...named.slice(fitting.length)];
}

/** The items of that very barcode or name: who goes on without a choice means the first. */
export function itemsNamed(items: readonly StockItem[], text: string): StockItem[] {
  const typed = text.trim();
  const namesake = typed ? findStockItem(items, undefined, typed) : undefined;
  return [...itemsWithCode(items, typed), ...(namesake ? [namesake] : [])];
}

/** "1 1/2" is one size, and so are the "5W30" of an oil and the "XL" of a shirt. */
const sizesIn = (text: string): string[] =>
  normalizeDigits(text.toLowerCase()).match(
    /(\d+ )?\d+\/\d+|\d+w-?\d+|\d?x+[ls]\b|\b[lms]\b|\d+(\.\d+)?/g,
  ) ?? [];

/** 0: an item has all typed sizes. 1: the last is still being typed. 2: they only look alike, as 2 does in 12 and in 1/2. */
export function sizeFit(typed: string): (item: StockItem) => number {
  const lower = typed.toLowerCase();
  // A longer number is a code, which some know by its end.
  const sizes = sizesIn(lower).filter((size) => !/\d{4}/.test(size));
  return ({ name }) => {
    if (sizes.length === 0) return 0;
    const own = sizesIn(name);
    const others = sizes.filter((size) => !own.includes(size));
    if (others.length === 0) return 0;
    const isBegun = (size: string) =>
      own.some((whole) => whole.startsWith(lower.slice(lower.lastIndexOf(size))));
    return others.every(isBegun) ? 1 : 2;
  };
}
