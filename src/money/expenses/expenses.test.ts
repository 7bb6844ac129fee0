import { expect, test } from "vitest";

import { cashBox, cashEntry } from "../../../test/builders.ts";
import type { CashBox } from "../../core/records/cash.ts";
import { dayNumber } from "../../core/values/recordDays.ts";
import {
  expenseCategorySums,
  expensesOf,
  expenseSums,
  expenseYears,
  newestExpenses,
} from "./expenses.ts";

const today = dayNumber(new Date(2026, 2, 5));
const spent = (d: string, out: number, cat: string, t = d, id = `ce-${t}`) =>
  cashEntry({ id, d, t, out, cat });
const till = cashBox({
  e: [
    spent("1/3/2025", 100, "إيجار"),
    spent("5/3", 20, "تسويق", "till today"),
    cashEntry({ d: "5/3", out: 900 }), // paid out, but for no category
    cashEntry({ d: "5/3", inn: 900, cat: "إيجار" }),
  ],
});
const bank = cashBox({
  id: "k-2",
  cur: "USD",
  e: [
    ...Array.from({ length: 40 }, (_, i) => spent("4/3", 1, "رسوم بنكية", `fee ${i}`)),
    spent("?", 7, "إيجار"),
  ],
});

test("an expense just paid from the till comes before 40 of the bank", () => {
  const newest = newestExpenses(expensesOf([till, bank], today), 40);
  expect(newest.map(({ entry }) => entry.t).slice(0, 2)).toEqual(["till today", "fee 39"]);
  expect(newest).toHaveLength(40);
});

test("on one day the moment of entry decides, in whichever box", () => {
  const at = (hour: number) => `e-${new Date(2026, 2, 5, hour).getTime().toString(36)}0000`;
  const morning = cashBox({ e: [spent("5/3", 1, "أخرى", "morning", at(9))] });
  const noon = cashBox({ id: "k-2", e: [spent("5/3", 1, "أخرى", "noon", at(12))] });
  for (const boxes of [
    [morning, noon],
    [noon, morning],
  ])
    expect(newestExpenses(expensesOf(boxes, today), 1)[0]?.entry.t).toBe("noon");
});

test("a month counts of every year, and what has no date only among all", () => {
  const sums = (month?: number) =>
    Object.fromEntries(expenseSums(expensesOf([till, bank], today, month)));
  expect(sums()).toEqual({ EGP: 120, USD: 47 });
  expect(sums(3)).toEqual({ EGP: 120, USD: 40 });
  expect(sums(4)).toEqual({});
});

test("a month tells its years as soon as it holds another than this one", () => {
  const years = (box: CashBox, day: number) =>
    expenseYears(expensesOf([box], day, 3), day).map(({ year, sums }) => [year, ...sums]);
  expect(years(till, today)).toEqual([
    [2026, ["EGP", 20]],
    [2025, ["EGP", 100]],
  ]);
  expect(years(bank, today)).toEqual([]);
  expect(years(bank, dayNumber(new Date(2027, 1, 1)))).toEqual([[2026, ["USD", 40]]]);
});

test("categories stand by their size, whatever the currency", () => {
  const categories = expenseCategorySums(expensesOf([till, bank], today));
  expect(categories.map(({ category, sums }) => [category, ...sums])).toEqual([
    ["إيجار", ["EGP", 100], ["USD", 7]],
    ["رسوم بنكية", ["USD", 40]],
    ["تسويق", ["EGP", 20]],
  ]);
});
