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
  const named = [0, 1, 2, undefined]
    .flatMap((fit) => firstItems(found.get(fit) ?? [], typed, shownAtOnce))
    .slice(0, shownAtOnce);
  const known = itemsNamed(items, text);
  if (known.length > 0) return [...new Set([...known, ...named])];
  const fitting = named.filter((item) => fitOf(item) !== undefined);
  return [...fitting, undefined, ...named.slice(fitting.length)];
}

/** The items of that very barcode or name: who goes on without a choice means the first. */
export function itemsNamed(items: readonly StockItem[], text: string): StockItem[] {
  const typed = text.trim();
  const namesake = typed ? findStockItem(items, undefined, typed) : undefined;
  return [...itemsWithCode(items, typed), ...(namesake ? [namesake] : [])];
}

/** Numbers and Latin words tell goods apart. "1 1/2" is one size, and so are an oil's "5W30" and a shirt's "2XL". */
const sizesIn = (text: string): string[] =>
  normalizeDigits(text.toLowerCase()).match(/\d+( \d\/\d\b|[./]\d+|w-?\d+|xl)?|[a-z]+/g) ?? [];
/** A lens of -1.25 is none of 1.25. */
const numbersIn = (text: string): string[] => normalizeDigits(text).match(/-?\d+(\.\d+)?/g) ?? [];

/**
 * 0: an item's sizes begin with the typed ones. 1: it has them elsewhere. 2: the last is still being typed. None: they
 * only look alike, as 2 does in 12 and in 1/2.
 */
export function sizeFit(typed: string): (item: StockItem) => number | undefined {
  const lower = typed.toLowerCase();
  const numbers = numbersIn(typed);
  // What is longer is a code or a name, which some know by a part.
  const sizes = sizesIn(lower).filter((size) => !/\d{4}|[a-z]{3}|^x$/.test(size));
  return ({ name }) => {
    if (sizes.length === 0) return 0;
    const own = sizesIn(name);
    const isBegun = (text: string) => own.some((size) => size.startsWith(text));
    // Any word may be shortened, of the numbers only the last.
    const other = sizes.find((size) => !(/^[a-z]/.test(size) ? isBegun(size) : own.includes(size)));
    if (other) return isBegun(lower.slice(lower.lastIndexOf(other))) ? 2 : undefined;
    const ownNumbers = numbersIn(name);
    return numbers.every((number, place) => number === ownNumbers[place]) ? 0 : 1;
  };
}
