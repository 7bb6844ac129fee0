import { parseIsoDate } from "../values/dates.ts";
import { dayNumber } from "../values/recordDays.ts";
import type { LabelledValue } from "../values/vocabulary.ts";

/** Today, 7 days, 31 days, from one date to another, all. */
export type Period = "t" | "w" | "m" | "r" | "a";

export interface MovementFilter {
  /** Id of a cash box or warehouse, "" for all. */
  place: string;
  direction: "" | "in" | "out";
  period: Period;
  /** Ends of the period "r": 2026-03-05, "" for an open end. */
  from: string;
  to: string;
}

export const startFilter: MovementFilter = {
  place: "",
  direction: "",
  period: "m",
  from: "",
  to: "",
};

export const periods: readonly LabelledValue<Period>[] = [
  { value: "t", label: "النهارده" },
  { value: "w", label: "آخر 7 أيام" },
  { value: "m", label: "آخر 31 يوم" },
  { value: "r", label: "من تاريخ إلى تاريخ" },
  { value: "a", label: "الكل" },
];

export const directions: readonly LabelledValue<MovementFilter["direction"]>[] = [
  { value: "", label: "داخل وخارج" },
  { value: "in", label: "داخل بس" },
  { value: "out", label: "خارج بس" },
];

/** A report shows so many movements, whatever it finds. */
export const shownMovements = 400;

const daysBack = { t: 0, w: 7, m: 31, a: Infinity };

/** First and last day of a period. A date ahead, written with its year, belongs to every period that ends today. */
export function periodDays(
  { period, from, to }: MovementFilter,
  now: Date,
): [first: number, last: number] {
  if (period !== "r") return [dayNumber(now) - daysBack[period], Infinity];
  const [first, last] = [parseIsoDate(from), parseIsoDate(to)];
  return [first ? dayNumber(first) : -Infinity, last ? dayNumber(last) : Infinity];
}

/** Tells of a day whether it lies in the period; one that cannot be read only belongs to all time. */
export function periodTest(filter: MovementFilter, now: Date) {
  const [first, last] = periodDays(filter, now);
  return (day: number | undefined) =>
    day === undefined ? filter.period === "a" : day >= first && day <= last;
}
