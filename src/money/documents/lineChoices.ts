import { findItems, firstItems } from "../../core/pickers/stockSearch.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { normalizeDigits } from "../../core/values/dates.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { remember } from "../../core/values/remember.ts";
import { findStockItem } from "../../core/values/stockPosting.ts";
import { normalizeArabic, withOneSpelling } from "../../core/values/textKeys.ts";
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
  // A size is as often written without a blank before its unit, and two powers of a lens with a stroke.
  const words = typed.replace(/(?<=\d)(?=\p{L}{2}|(?!x)\p{L})|\/(?=-)/giu, " ");
  const found = groupBy(findItems(items, undefined, words), fitOf);
  const named = [0, 1, undefined]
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
  if (!typed) return [];
  const find = (name: string) => findStockItem(items, undefined, name);
  const namesake = find(typed) ?? find(withOneSpelling(normalizeArabic(typed)));
  return [...itemsWithCode(items, typed), ...(namesake ? [namesake] : [])];
}

/** Numbers with what they count, and Latin words, tell goods apart. */
interface Size {
  /** "1 1/2" is one, and so are the two powers of a lens. */
  number: string;
  /** The word behind it, or a Latin word alone. */
  unit: string;
}

const sizesIn = (text: string): Size[] =>
  Array.from(
    withOneSpelling(normalizeArabic(text))
      .replace(/(?<=[+-][\d.]+|\b0\.00) ([a-z]+ )?-(?=\d)|(?<=\d) (?=\d\/\d\b)/g, "/-")
      .matchAll(/((?:(?<!\S)-)?\d+(?:[./x]-?\d+)*)(?: ?(\p{L}+(?![\p{L}\d])))?|[a-z]+/gu),
    ([word, number = "", unit = number ? "" : word]) => ({ number, unit }),
  );
const ownSizes = remember<StockItem, Size[]>(({ name }) => sizesIn(name));

/** 0: an item has all typed sizes. 1: the last is still being typed. None: they only look alike, as 2 does in 12 and in 1/2. */
export function sizeFit(text: string): (item: StockItem) => number | undefined {
  // A longer number is a code, which some know by its end.
  const sizes = sizesIn(text).filter(({ number }) => !/\d{4}/.test(number));
  return (item) => {
    if (sizes.length === 0) return 0;
    const own = ownSizes(item);
    const other = sizes.find((size) => !holdsSize(own, size));
    if (!other) return 0;
    const isBegun = own.some(
      ({ number, unit }) =>
        (number + unit).startsWith(other.number + other.unit) &&
        !number.startsWith(`${other.number}/-`),
    );
    return other === sizes.at(-1) && isBegun ? 1 : undefined;
  };
}

function holdsSize(own: readonly Size[], { number, unit }: Size): boolean {
  const alike = own.filter((one) => !one.number === !number && one.unit.startsWith(unit));
  // Of 5% in bags of 1 kg, the kilos are no 5.
  if (alike.length > 0) return alike.some((one) => one.number === number);
  // L is no XL, XL no 2XL, and A05s no A05; but "42 L" is "L 42".
  const isAlone = own.some((one) => !one.number && one.unit === unit);
  const isSize = /^(?:[a-z]|x+[ls])$/.test(unit) && !isAlone;
  return !isSize && (!number || own.some((one) => one.number === number));
}
