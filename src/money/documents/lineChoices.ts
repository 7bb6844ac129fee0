import { findItems, firstItems } from "../../core/pickers/stockSearch.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { normalizeDigits } from "../../core/values/dates.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { findStockItem } from "../../core/values/stockPosting.ts";
import { nameKey, normalizeArabic } from "../../core/values/textKeys.ts";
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
  const words = typed.replace(/(?<=\d)(?=\p{L}{2}|[a-wyz]\b)/giu, " ");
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

/**
 * Numbers and Latin words tell goods apart. "1 1/2" is one size, and so are an oil's "5W30" and a shirt's "2XL"; a lens of
 * -1.25 is none of 1.25.
 */
const sizesIn = (text: string): string[] =>
  text.match(/((?<![^ /])-)?\d+( \d\/\d\b|[./]\d+|w-?\d+|xl)?|[a-z]+/g) ?? [];
/** Of -1.25/-0.50 and -0.50/-1.25 the order tells. */
const minusesIn = (text: string) => String(text.match(/(?<![^ /])-[\d.]+/g) ?? "");

/**
 * 0: an item holds the typed sizes as they stand. 1: it has them all. 2: the last is still being typed. None: they only
 * look alike, as 2 does in 12 and in 1/2.
 */
export function sizeFit(text: string): (item: StockItem) => number | undefined {
  const typed = normalizeArabic(text);
  const minuses = minusesIn(typed);
  const [asTyped = ""] = /\S*\d.*/.exec(typed) ?? [];
  // What is longer is a code or a name, which some know by a part.
  const sizes = sizesIn(typed).filter((size) => !/\d{4}|[a-z]{3}|^x$/.test(size));
  return (item) => {
    if (sizes.length === 0) return 0;
    const name = nameKey(item);
    if (!minusesIn(name).startsWith(minuses)) return undefined;
    const own = sizesIn(name);
    for (const size of sizes) {
      // Any word may be shortened, of the numbers only the last.
      const isWord = /^[a-z]/.test(size);
      const place = own.findIndex((one) => (isWord ? one.startsWith(size) : one === size));
      if (place < 0) {
        const begun = typed.slice(typed.lastIndexOf(size));
        return own.some((one) => one.startsWith(begun)) ? 2 : undefined;
      }
      own.splice(place, 1);
    }
    return ` ${name}`.includes(` ${asTyped}`) ? 0 : 1;
  };
}
