import type { Due } from "../../core/records/due.ts";
import {
  addDays,
  formatDayMonthYear,
  monthsLater,
  parseDateThisYear,
} from "../../core/values/dates.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { isPaid } from "./dueBook.ts";

/** A sale in instalments as typed. */
export interface PlanTexts {
  /** The whole price, and what of it is paid at once. */
  amt: string;
  down: string;
  /** Day of the first instalment. */
  due: string;
  count: string;
  every: "m" | "w";
}

export interface InstalmentLine {
  /** 5/3/2026 */
  due: string;
  amt: number;
}

const mostInstalments = 120;

/** Equal instalments in whole cents; the last one takes what the division leaves. Empty while the plan is not clear. */
export function instalmentSchedule({ amt, down, due, count, every }: PlanTexts): InstalmentLine[] {
  if ([amt, down, count].some(isUnclearNumber)) return [];
  const first = parseDateThisYear(due);
  const number = Math.trunc(typedAmount(count));
  if (!first || number < 1 || number > mostInstalments) return [];
  const cents = Math.round((typedAmount(amt) - typedAmount(down)) * 100);
  const share = Math.floor(cents / number);
  if (share < 1) return [];
  return Array.from({ length: number }, (_, i) => ({
    due: formatDayMonthYear(every === "w" ? addDays(first, 7 * i) : monthsLater(first, i)),
    amt: (i < number - 1 ? share : cents - share * (number - 1)) / 100,
  }));
}

/** The dues of each plan that is not paid off, in the order of the list. */
export const openPlans = (dues: readonly Due[]): Due[][] =>
  [...groupBy(dues, ({ plan }) => plan)].flatMap(([plan, lines]) =>
    plan && !lines.every(isPaid) ? [lines] : [],
  );
