import { type Period, periodDays } from "../values/periods.ts";
import { dayNumber } from "../values/recordDays.ts";
import type { LabelledValue } from "../values/vocabulary.ts";

/** Today, 7 days, 31 days, from one date to another, all. */
export type MovementPeriod = "t" | "w" | "m" | "r" | "a";

/** The dates hold for the period "r". */
export interface MovementFilter extends Period {
  /** Id of a cash box or warehouse, "" for all. */
  place: string;
  direction: "" | "in" | "out";
  period: MovementPeriod;
}

export const startFilter: MovementFilter = {
  place: "",
  direction: "",
  period: "m",
  from: "",
  to: "",
};

export const movementPeriods: readonly LabelledValue<MovementPeriod>[] = [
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

/** First and last day that are asked for. A date ahead, written with its year, belongs to every period that ends today. */
export const movementDays = (filter: MovementFilter, now: Date): [first: number, last: number] =>
  filter.period === "r"
    ? periodDays(filter, now)
    : [dayNumber(now) - daysBack[filter.period], Infinity];

/** Tells of a day whether it lies in the period; one that cannot be read only belongs to all time. */
export function periodTest(filter: MovementFilter, now: Date) {
  const [first, last] = movementDays(filter, now);
  return (day: number | undefined) =>
    day === undefined ? filter.period === "a" : day >= first && day <= last;
}
