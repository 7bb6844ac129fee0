import type { Due, DueForm, DueRequest } from "../records/due.ts";
import { daysBetween, parseDateThisYear } from "./dates.ts";
import { typedAmount } from "./numbers.ts";

/** A form that is switched off asks for nothing and is always right. */
export function isDueFormValid({ on, d, amt }: DueForm): boolean {
  if (!on) return true;
  return parseDateThisYear(d) !== null && (amt.trim() === "" || typedAmount(amt) > 0);
}

/** What a form that is on asks for; without an amount of its own, the whole one. */
export const dueFromForm = (
  { d, tm, pre, amt, ph }: DueForm,
  defaultAmount: number,
): DueRequest => ({
  d: d.trim(),
  tm: isClockTime(tm) ? tm : "",
  pre,
  amt: amt.trim() ? typedAmount(amt) : defaultAmount,
  ph: ph.trim(),
});

/** 7:05, 07:05 or 23:59 */
export const isClockTime = (text: string | undefined): boolean =>
  /^([01]?\d|2[0-3]):[0-5]\d$/.test(text ?? "");

/** 13:05 as 1:05 م */
export function formatClock12h(clock: string): string {
  const { hour, minute } = clockParts(clock);
  return `${hour % 12 || 12}:${String(minute).padStart(2, "0")} ${hour < 12 ? "ص" : "م"}`;
}

function clockParts(clock: string) {
  const [hour = 0, minute = 0] = clock.split(":").map(Number);
  return { hour, minute };
}

export const dueWhenText = ({ due, tm = "" }: Pick<Due, "due" | "tm">) =>
  isClockTime(tm) ? `${due} الساعة ${formatClock12h(tm)}` : due;

/** The due that a line of an account collected or paid: the id of such a line ends with it (`settledId`). */
export const dueOfLine = (lineId: string): string | undefined =>
  /^due-e-(?:\d+-)?(.+)$/.exec(lineId)?.[1];

type Dated = Pick<Due, "due"> & Partial<Pick<Due, "ts" | "tm">>;

/** Null when the date cannot be read. A missing year is the one in which the due was made: an unpaid December stays late in January. */
export const dueDate = ({ due, ts }: Dated, now?: Date) =>
  parseDateThisYear(due, ts ? new Date(ts) : now);

/** Calendar days; negative when the day is past, null when the date cannot be read. */
export function daysUntilDue(due: Dated, now = new Date()): number | null {
  const date = dueDate(due, now);
  return date && daysBetween(now, date);
}

/** When to sound the alarm: at the due's own time, else at the given hour of its day. */
export function dueAlarmTime(due: Dated, defaultHour = 9): Date | null {
  const { tm = "" } = due;
  const date = dueDate(due);
  const { hour, minute } = isClockTime(tm) ? clockParts(tm) : { hour: defaultHour, minute: 0 };
  date?.setHours(hour, minute);
  return date;
}

export function dueDayLabel(days: number | null): string {
  if (days === null) return "بدون تاريخ";
  if (days < 0) return `متأخر ${-days} يوم`;
  if (days === 0) return "النهاردة";
  return days === 1 ? "بكرة" : `بعد ${days} يوم`;
}

/** How long ago something was, rounded to the nearest unit. */
export function timeAgoText(time: number, now = Date.now()): string {
  const minutes = Math.round((now - time) / 60_000);
  if (minutes < 1) return "دلوقتي";
  if (minutes < 60) return `من ${minutes} دقيقة`;
  if (minutes < 1440) return `من ${Math.round(minutes / 60)} ساعة`;
  return `من ${Math.round(minutes / 1440)} يوم`;
}
