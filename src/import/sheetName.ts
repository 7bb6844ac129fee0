import { baseCurrency, currencyName } from "../core/values/currencies.ts";
import { normalizeArabicKey } from "../core/values/textKeys.ts";
import { cellDate } from "./readers/cellDate.ts";
import { otherCurrencyIn } from "./readers/doubts.ts";

/** The name of an account from that of its sheet; "" for one that a program gave. */
export function accountNameOfSheet(sheetName: string): string {
  const name = sheetName.trim();
  return /^(?:(?:sheet|ورقة|صفحة)\s*\d*|كشف حساب)$/i.test(name) ? "" : name;
}

/** The same from the name of its file. Our own statements put the day behind it. */
export function accountNameOfFile(fileName: string): string {
  const name = fileName.replace(/\.[^.]*$/, "");
  return /^كشف-(.+)-\d{4}-\d\d-\d\d$/.exec(name)?.[1] ?? name;
}

/** A browser numbers a file whose name is taken. */
export const isNumbered = (fileName: string) => /\(\p{Nd}+\)/u.test(fileName);

// No phrases: words in names.
const timeWords = /^(?:من|الي|(?:ال)?(?:يوم|اسبوع|شهر|ربع|نصف|سنه))$/;

const monthOf = (date: string) => Number(/^\d+[/.-](\d+)/.exec(date)?.[1] ?? 0);

// Few words make up the names of twenty thousand customers.
const knownWords = new Map<string, number | undefined>();

/** The month that a word names, 0 for another word of time, nothing for any other. */
function timeOf(word: string): number | undefined {
  if (!knownWords.has(word))
    knownWords.set(word, timeWords.test(word) ? 0 : monthOf(cellDate(`1 ${word}`)) || undefined);
  return knownWords.get(word);
}

/** "يناير 2026", "الأسبوع الأول", "من 1 إلى 15". */
export const isNameOfTime = (name: string) =>
  normalizeArabicKey(name)
    .split(/\P{L}+/u)
    .some((word) => timeOf(word) !== undefined);

/** A sheet of this name repeats the sums of the others. */
export const isNameOfSummary = (name: string) => /ملخص|[إا]جمالي|تجميع|summary|total/i.test(name);

/** The currency that a name tells, where it isn't that of the books. */
export const currencyOfName = (name: string) =>
  name.includes(currencyName(baseCurrency)) ? undefined : otherCurrencyIn(name);

// The number of a shop may stand right before: "محل 1-2026-03-28".
const dates =
  /20\d\d([-_.])\d\d?(?:\1\d\d?)?|\d\d?([-_.])\d\d?\2(?:20\d\d|\d\d(?!\2\d))|\d\d?[-_.]20\d\d(?![-_.]\d)/g;

/**
 * The name of a file or an account without the "(1)", the day or the month of a later one. October is a town too, and a year
 * may be the number of a flat: where lines are given, some must be of it. Without another time it may be the month in which
 * the file was made, after that of its lines.
 */
export function withoutTime(name: string, lines?: readonly { d: string }[]): string {
  const text = normalizeArabicKey(name).replace(/\(\d+\)/g, " ");
  const undated = text.replace(dates, " ");
  const isIn = (month: number, late: number) =>
    month === 0 ||
    !lines ||
    lines.some(({ d }) => monthOf(d) > 0 && (month - monthOf(d) + 12) % 12 === late);
  const withoutMonths = (late: number) =>
    undated.replace(/(\p{L}+)[\s_\d-]*/gu, (part, word: string) => {
      const month = timeOf(word);
      return month !== undefined && isIn(month, late) ? " " : part;
    });
  const plain = withoutMonths(0);
  return (undated === text && plain === text ? withoutMonths(1) : plain)
    .replace(/20\d\d/g, (year) => (lines?.some(({ d }) => d.endsWith(year)) ? " " : year))
    .replace(/[\s_-]+/g, " ")
    .trim();
}
