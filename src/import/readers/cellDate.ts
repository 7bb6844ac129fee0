import { dayMs } from "../../core/values/dates.ts";
import { normalizeArabicKey } from "../../core/values/textKeys.ts";
import { plainCell } from "./cellAmount.ts";

interface DateParts {
  first: number;
  second: number;
  /** As written, "" without one. */
  year: string;
}

const dayOrMonthFirst =
  /^\D*(?<!\d)(\d{1,2}) ?[/.-] ?(\d{1,2})(?: ?[/.-] ?(\d{4}|\d{2})(?!\d))?(?:[ T]+\d{1,2}:\d\d[^/]*|\D*)$/;

function dateParts(text: string): DateParts | undefined {
  const found = dayOrMonthFirst.exec(text);
  return found?.[1] && found[2]
    ? { first: Number(found[1]), second: Number(found[2]), year: found[3] ?? "" }
    : undefined;
}

const namedMonths = [
  /^\D*(?<day>\d{1,2})[ ./-]*(?<name>\p{L}{3,})(?!\p{L})(?:[ ,./-]*(?<year>\d{4}|\d{2}))?(?:,?[ T]+\d{1,2}:\d\d.*|\D*)$/u,
  /^\P{L}*(?<name>\p{L}{3,})\.? (?<day>\d{1,2}),? (?<year>\d{4})(?!\d)/u,
];
const englishMonths =
  "january february march april may june july august september october november december".split(
    " ",
  );
// No phrases: how the names begin in files. June and July end in two ways.
const arabicMonths =
  "يناير فبراير مارس ابريل مايو يوني يولي اغسطس سبتمبر اكتوبر نوفمبر ديسمبر".split(" ");

function monthOfName(name: string): number {
  const key = normalizeArabicKey(name);
  const place = englishMonths.findIndex((month) => month.startsWith(key));
  return 1 + (place >= 0 ? place : arabicMonths.findIndex((month) => key.startsWith(month)));
}

/** "5-Jan-26", "Jan 5, 2026" and «5 يناير 2026» as the books hold them. */
function namedDate(text: string): string | undefined {
  for (const pattern of namedMonths) {
    const { day, name = "", year = "" } = pattern.exec(text)?.groups ?? {};
    const month = name && monthOfName(name);
    if (month && isDay(Number(day))) return dateText(Number(day), month, year);
  }
  return undefined;
}

const dateText = (day: number, month: number, year: string) =>
  `${day}/${month}${year && `/${year.length === 2 ? `20${year}` : year}`}`;

const isDay = (number: number) => number >= 1 && number <= 31;
const isMonth = (number: number) => number >= 1 && number <= 12;

interface Column {
  /** The workbook counts its days from 1904. */
  date1904?: boolean | undefined;
  isMonthFirst?: boolean | undefined;
}

/**
 * A date cell as the books hold it: 5/3/2026. A text without a year stays as it is, with plain digits; what cannot be
 * read is kept.
 */
export function cellDate(cell: string | undefined, { date1904, isMonthFirst }: Column = {}) {
  const text = plainCell(cell ?? "");
  const serial = /^\d{5}(?:\.\d+)?$/.test(text) ? Number(text) : 0;
  if (serial >= 20_000 && serial <= 70_000) return serialDate(serial + (date1904 ? 1462 : 0));
  const iso = /^(\d{4})[/.-](\d{1,2})[/.-](\d{1,2})(?!\d)/.exec(text);
  if (iso && isMonth(Number(iso[2])) && isDay(Number(iso[3])))
    return `${Number(iso[3])}/${Number(iso[2])}/${iso[1]}`;

  const parts = dateParts(text);
  if (!parts) return namedDate(text) ?? text;
  const { first, second, year } = parts;
  // 3/25 is no day of any month: wherever it stands, its month comes first.
  const isTurned = isMonth(first) && isDay(second) && (isMonthFirst || !isMonth(second));
  const [day, month] = isTurned ? [second, first] : [first, second];
  if (!isDay(day) || !isMonth(month)) return text;
  return year || isTurned || !isReadableDate(text) ? dateText(day, month, year) : text;
}

function serialDate(serial: number): string {
  const date = new Date(Math.round((serial - 25_569) * dayMs));
  return `${date.getUTCDate()}/${date.getUTCMonth() + 1}/${date.getUTCFullYear()}`;
}

/** Whether the month comes first in a column: its second number exceeds 12 somewhere, its first one never does. */
export function isMonthFirst(cells: Iterable<string>): boolean {
  let isCertain = false;
  for (const cell of cells) {
    const parts = /^\d/.test(cell) ? dateParts(cell) : dateParts(plainCell(cell));
    if (!parts) continue;
    if (parts.first > 12) return false;
    isCertain ||= parts.second > 12;
  }
  return isCertain;
}

/** Whether ageing and reports understand a date text. */
export function isReadableDate(text: string): boolean {
  const parts = /^\s*(\d{1,2})[/.-](\d{1,2})(?:[/.-](?:\d{4}|\d{2}))?\s*$/.exec(text);
  return parts !== null && isDay(Number(parts[1])) && isMonth(Number(parts[2]));
}

/** The same day in one writing, for comparisons: 05/03 is 5/3. */
export const dateKey = (text: string) => cellDate(text).replace(/(?<!\d)0+(?=\d)/g, "");
