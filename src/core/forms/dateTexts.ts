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

/** What is stored for a value of the platform's input; a year typed as 26 is 2026. */
export function storedDateText(picked: string, format: DateFormat = "dmy"): string {
  const whole = picked.replace(/^00/, "20");
  const date = format === "dmy" && parseIsoDate(whole);
  return date ? formatDayMonthYear(date) : whole;
}

/**
 * Day and month of what happened, typed over a date of the last three months, mean the latest such day: in January slips
 * of December still come in. Over an older date its year stays, unless that day is still to come.
 */
export function pastValue(typed: string, over: string, now = new Date()): string {
  const [date, other] = [parseIsoDate(typed), parseIsoDate(over)];
  // A paper may be dated some days ahead.
  const latest = monthsLater(now, 1);
  if (!date || !other || other > latest) return typed;
  if (date > latest) return isoDate(monthsLater(date, -12));
  const nextYear = monthsLater(date, 12);
  return daysBetween(other, now) <= 92 && nextYear <= now ? isoDate(nextYear) : typed;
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
