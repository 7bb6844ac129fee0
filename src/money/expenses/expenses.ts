import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import { sumByCurrency } from "../../core/values/currencies.ts";
import { dateOfDay } from "../../core/values/dates.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { timeInId } from "../../core/values/ids.ts";
import { sumBy } from "../../core/values/numbers.ts";
import { ledgerDays } from "../../core/values/recordDays.ts";
import { rememberLast } from "../../core/values/remember.ts";

/** Money that left a box for a category, wherever it was entered. */
export interface Expense {
  entry: CashEntry;
  box: CashBox;
  category: string;
  /** As `dayNumber` counts; undefined for a date that cannot be read. */
  day: number | undefined;
  /** 1 to 12; 0 without a date. */
  month: number;
}

const boxExpenses = rememberLast((box: CashBox, today: number): Expense[] => {
  const days = ledgerDays(box, today);
  return box.e.flatMap((entry, i) => {
    if (!entry.cat || entry.out <= 0) return [];
    const day = days[i];
    const date = dateOfDay(day);
    return [{ entry, box, category: entry.cat, day, month: date ? date.getMonth() + 1 : 0 }];
  });
});

/** Of all boxes; with a month, those of this month of any year. */
export function expensesOf(boxes: readonly CashBox[], today: number, month?: number): Expense[] {
  const all = boxes.flatMap((box) => boxExpenses(box, today));
  return month ? all.filter((expense) => expense.month === month) : all;
}

/** One sum a currency, in the order in which they come up. */
export const expenseSums = (expenses: readonly Expense[]) =>
  sumByCurrency(expenses, ({ entry, box }) => ({ cur: box.cur, amount: entry.out }));

/** What a month cost in each year, the newest first; nothing when all of it is of this year. */
export function expenseYears(expenses: readonly Expense[], today: number) {
  const yearOf = (day: number | undefined) => dateOfDay(day)?.getFullYear() ?? 0;
  const years = [...groupBy(expenses, ({ day }) => yearOf(day))];
  if (years.every(([year]) => year === yearOf(today))) return [];
  return years
    .sort(([one], [other]) => other - one)
    .map(([year, list]) => ({ year, sums: expenseSums(list) }));
}

/** The categories with their sums, the largest first whatever its currency. */
export function expenseCategorySums(expenses: readonly Expense[]) {
  const all = [...groupBy(expenses, ({ category }) => category)].map(([category, list]) => ({
    category,
    sums: expenseSums(list),
    size: sumBy(list, ({ entry }) => entry.out),
  }));
  return all.sort((a, b) => b.size - a.size);
}

/** The newest of all boxes: by day, and on one day by the moment they were entered. */
export function newestExpenses(expenses: readonly Expense[], most: number): Expense[] {
  const made = ({ entry }: Expense) => timeInId(entry.id) ?? 0;
  return [...expenses]
    .reverse()
    .sort((a, b) => (b.day ?? -Infinity) - (a.day ?? -Infinity) || made(b) - made(a))
    .slice(0, most);
}
