import { timeInId } from "./ids.ts";
import { dayMs, dayNumber, dayOfRecord, dayOfText } from "./recordDays.ts";

export { dayMs };

const twoDigits = (number: number) => String(number).padStart(2, "0");

/** A calendar date at midnight. The Date constructor would read years below 100 as 19xx. */
function localDate(year: number, month: number, day: number): Date {
  const date = new Date(year, month - 1, day);
  if (year < 100) date.setFullYear(year, month - 1, day);
  return date;
}

/** Day/month as new entries hold it: 5/03. */
export function todayShort(now = new Date()): string {
  return `${now.getDate()}/${twoDigits(now.getMonth() + 1)}`;
}

/** 5/3/2026 */
export const formatDayMonthYear = (date: Date) =>
  `${date.getDate()}/${date.getMonth() + 1}/${date.getFullYear()}`;

/** 05/03/2026 */
export function formatDayDate(time: number): string {
  const date = new Date(time);
  return `${twoDigits(date.getDate())}/${twoDigits(date.getMonth() + 1)}/${date.getFullYear()}`;
}

/** 09:05 */
export function formatClockTime(time: number): string {
  const date = new Date(time);
  return `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
}

/** 2026-03-05 */
export const isoDate = (date: Date) =>
  `${String(date.getFullYear()).padStart(4, "0")}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;

export function parseIsoDate(value: unknown): Date | undefined {
  const parts = /^(\d{4})-(\d\d)-(\d\d)$/.exec(typeof value === "string" ? value : "");
  return parts ? localDate(Number(parts[1]), Number(parts[2]), Number(parts[3])) : undefined;
}

/** Midnight of the day that lies so many calendar days later. */
export const addDays = (date: Date, days: number) =>
  localDate(date.getFullYear(), date.getMonth() + 1, date.getDate() + days);

/** The same day of another month, or its last one when it is shorter. */
export function monthsLater(date: Date, months: number): Date {
  const month = date.getMonth() + months;
  const lastDay = new Date(date.getFullYear(), month + 1, 0).getDate();
  return new Date(date.getFullYear(), month, Math.min(date.getDate(), lastDay));
}

export const startOfDay = (date: Date) => addDays(date, 0);

/** Calendar days from one date to another; a day of 23 or 25 hours counts as one. */
export const daysBetween = (from: Date, to: Date) => dayNumber(to) - dayNumber(from);

/** Midnight of a day that is told by its number. */
export function dateOfDay(day: number | undefined): Date | null {
  if (day === undefined) return null;
  const date = new Date(day * dayMs);
  return localDate(date.getUTCFullYear(), date.getUTCMonth() + 1, date.getUTCDate());
}

/** Reads "5/3" or "5/3/26" as the latest such day that is not after `now`. */
export const parseDayMonth = (text: string | null | undefined, now = new Date()) =>
  dateOfDay(dayOfText(text, () => dayNumber(now)));

/** "1/1", brought in on 31 December, is last January: without its year it would be read as tomorrow. */
export function withYear(text: string, now: Date): string {
  const date = /^\s*\d+\D\d+\s*$/.test(text) ? parseDayMonth(text, now) : null;
  return date ? formatDayMonthYear(date) : text;
}

/** The date of a stored line; `dayOfRecord` tells it as a number, where many are read. */
export const recordDate = (record: { id?: string; d?: string; ts?: number }, now = new Date()) =>
  dateOfDay(dayOfRecord(record, dayNumber(now)));

/** The date of a stored line for who reads it: without its year an older one would pass for this year's. */
export function shownDate(line: { id: string; d: string; ts?: number }, now: Date): string {
  const date = recordDate(line, now);
  return date && date.getFullYear() < now.getFullYear() ? withYear(line.d, date) : line.d;
}

/**
 * The date with which the correction of a line begins. Where only its time stamp tells the year, the year is written
 * out, for the correction renews the stamp.
 */
export const dateToCorrect = ({ id, d, ts }: { id: string; d: string; ts?: number }) =>
  ts && timeInId(id) === undefined ? withYear(d, new Date(ts + dayMs)) : d;

/** Finds a day and month anywhere in a text; a missing year is always this year. For dates that lie ahead. */
export function parseDateThisYear(text: string | null | undefined, now = new Date()): Date | null {
  const plain = normalizeDigits(text ?? "");
  const iso = /^\s*(\d{4})-(\d{1,2})-(\d{1,2})(?!\d)/.exec(plain);
  if (iso) return localDate(Number(iso[1]), Number(iso[2]), Number(iso[3]));
  const parts = /(\d{1,2})\s*[/.-]\s*(\d{1,2})(?:\s*[/.-]\s*(\d{2,4}))?/.exec(plain);
  if (!parts) return null;
  const year = parts[3] === undefined ? now.getFullYear() : Number(parts[3]);
  return localDate(year < 100 ? year + 2000 : year, Number(parts[2]), Number(parts[1]));
}

/** Calendar days from today to the date in a text; negative in the past, null when it holds none. */
export function daysFromToday(text: string | null | undefined, now = new Date()): number | null {
  const date = parseDateThisYear(text, now);
  return date && daysBetween(now, date);
}

/** Arabic-Indic and Persian digits and separators as ASCII. */
export const normalizeDigits = (text: string) =>
  text
    .replace(/[٠-٩]/g, (digit) => String(digit.charCodeAt(0) - 0x660))
    .replace(/[۰-۹]/g, (digit) => String(digit.charCodeAt(0) - 0x6f0))
    .replaceAll("٫", ".")
    .replaceAll("٬", ",");
