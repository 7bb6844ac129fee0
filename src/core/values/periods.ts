import { formatDayMonthYear, parseDayMonth, parseIsoDate } from "./dates.ts";
import { dayNumber } from "./recordDays.ts";

/** Both days belong to it, as 5/3/2026 or 2026-03-05; "" for an open end. */
export interface Period {
  from: string;
  to: string;
}

export const allTime: Period = { from: "", to: "" };

/** First and last day as `dayNumber` counts; infinite for an open end and for a text that is no date. */
export const periodDays = (
  { from, to }: Period,
  now = new Date(),
): [first: number, last: number] => [dayOf(from, now) ?? -Infinity, dayOf(to, now) ?? Infinity];

function dayOf(text: string, now: Date): number | undefined {
  const date = parseIsoDate(text) ?? parseDayMonth(text, now);
  return date ? dayNumber(date) : undefined;
}

/** "من 5/3/2026 إلى 9/3/2026"; the words stand for open ends. */
export const periodText = ({ from, to }: Period, [start, end]: readonly [string, string]) =>
  `من ${from || start} إلى ${to || end}`;

const openFrom = (year: number, month: number, day = 1): Period => ({
  from: formatDayMonthYear(new Date(year, month, day)),
  to: "",
});

/** The periods asked for most, as seen from today. */
export const periodPresets: readonly { label: string; period: (today?: Date) => Period }[] = [
  { label: "الكل", period: () => allTime },
  {
    label: "الشهر ده",
    period: (today = new Date()) => openFrom(today.getFullYear(), today.getMonth()),
  },
  {
    label: "الشهر اللي فات",
    period: (today = new Date()) => ({
      ...openFrom(today.getFullYear(), today.getMonth() - 1),
      to: formatDayMonthYear(new Date(today.getFullYear(), today.getMonth(), 0)),
    }),
  },
  {
    label: "آخر 3 شهور",
    period: (today = new Date()) =>
      openFrom(today.getFullYear(), today.getMonth() - 3, today.getDate()),
  },
  { label: "السنة دي", period: (today = new Date()) => openFrom(today.getFullYear(), 0) },
];

/** Spans that end today, for figures. */
export const spans = [
  { value: "d", label: "اليوم" },
  { value: "w", label: "الأسبوع" },
  { value: "m", label: "الشهر" },
  { value: "y", label: "السنة" },
  { value: "a", label: "الكل" },
] as const;

export type Span = (typeof spans)[number]["value"];

/** Midnight of the first day of a span; undefined for all time. Counted in calendar days: clocks change. */
export function spanStart(span: Span, now = new Date()): Date | undefined {
  const [year, month, day] = [now.getFullYear(), now.getMonth(), now.getDate()];
  return {
    d: new Date(year, month, day),
    w: new Date(year, month, day - 6),
    m: new Date(year, month, 1),
    y: new Date(year, 0, 1),
    a: undefined,
  }[span];
}
