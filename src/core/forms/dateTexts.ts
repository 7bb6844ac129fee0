import { dayMonthYear, isDayTypedFirst } from "../language/dayTexts.ts";
import {
  daysBetween,
  formatDayMonthYear,
  isoDate,
  monthsLater,
  normalizeDigits,
  parseDateThisYear,
  parseIsoDate,
} from "../values/dates.ts";

/** How a date text is stored: 5/3/2026, 2026-03-05 or 2026-03. */
export type DateFormat = "dmy" | "iso" | "month";

/** The stored text as the platform's date or month input takes it; "" when it cannot be read. */
export function dateInputValue(
  stored: string,
  format: DateFormat = "dmy",
  read: (text: string) => Date | null = parseDateThisYear,
): string {
  const text = normalizeDigits(stored.trim());
  const [, year, month, day] = /^(\d{4})-(\d{1,2})(?:-(\d{1,2}))?/.exec(text) ?? [];
  if (year && month && (day || format === "month")) {
    const parts = format === "month" ? [year, month] : [year, month, day ?? ""];
    return parts.map((part) => part.padStart(2, "0")).join("-");
  }
  if (format === "month") return "";
  const date = read(text);
  return date ? isoDate(date) : "";
}

/** What is stored for a value of the platform's input. */
export function storedDateText(picked: string, format: DateFormat = "dmy"): string {
  const date = format === "dmy" && parseIsoDate(picked);
  return date ? formatDayMonthYear(date) : picked;
}

/**
 * Day and month of what happened, typed over another date: in January a slip of last summer or December is last year's, and
 * one of January after it is this year's.
 */
export function pastValue(typed: string, over: string, now = new Date()): string {
  const [date, other] = [parseIsoDate(typed), parseIsoDate(over)];
  if (!date || !other) return typed;
  // A paper may be dated some days ahead.
  const latest = monthsLater(now, 1);
  if (other <= latest && date > latest) return isoDate(monthsLater(date, -12));
  const nextYear = monthsLater(date, 12);
  // From half a year on that day is nearer.
  return daysBetween(date, other) > 183 && nextYear <= now ? isoDate(nextYear) : typed;
}

/**
 * 11/05/2026, or 11 مايو 2026 where the browser has the month typed first: whoever types 5/11 there for the 5th of November
 * sees at once what he gets.
 */
export function shownDate(picked: string): string {
  const day = isDayTypedFirst ? undefined : parseIsoDate(picked);
  return day ? dayMonthYear(day) : picked.split("-").reverse().join("/");
}

/** Today as the platform's input takes it. */
export const todayValue = (format: DateFormat = "dmy", now = new Date()) =>
  isoDate(now).slice(0, format === "month" ? 7 : 10);
