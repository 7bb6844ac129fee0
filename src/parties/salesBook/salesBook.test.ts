/*
 * Checks how sales are derived from documents, found by text and summed by currency, and how a
 * sale line is matched to its stock movement. The cases go through findSales, so filtering, order
 * and totals are tested together.
 */
import { expect, test } from "vitest";

import { documentRecord, item, stockMove } from "../../../test/builders.ts";
import { findSales, isCredit, lineMovement, salesText } from "./salesBook.ts";

/**
 * One line of 100 unless the fields say otherwise; they are spread last and win.
 */
const sale = (id: string, fields: object) =>
  documentRecord({ id, no: id, lines: [{ n: "سكر", q: 1, p: 100 }], ...fields });

// The rest is rounded to cents before the credit test: 99.996 leaves 0.004, which becomes 0, while
// 99.99 leaves 0.01 and counts as credit. Overpaying never gives a negative rest.
test.each([
  { paid: 100, rest: 0, credit: false },
  { paid: 150, rest: 0, credit: false },
  { paid: 99.996, rest: 0, credit: false },
  { paid: 99.99, rest: 0.01, credit: true },
  { paid: undefined, rest: 100, credit: true },
])("of 100 with $paid paid, $rest is left", ({ paid, rest, credit }) => {
  const [found] = findSales([sale("1", { paid })], "");
  expect(found?.rest).toBe(rest);
  expect(found && isCredit(found)).toBe(credit);
});

test("the total is worked out from the lines, discount and tax", () => {
  // 100 less 10 is 90, and 14 percent on it gives 102.6. The stored total of 5 is ignored.
  const [found] = findSales([sale("1", { disc: 10, vr: 14, total: 5, paid: 2.6 })], "");
  expect(found).toMatchObject({ total: 102.6, rest: 100 });
});

/**
 * Given oldest first, with one document of another kind that must never be found.
 */
const documents = [
  sale("ف-1", { pn: "أحمد", cur: "EGP" }),
  sale("ش-1", { kind: "pinv" }),
  sale("ف-2", { pn: "", cur: "USD" }),
  sale("ف-3", { pn: "إحمد", cur: "EGP", paid: 40 }),
];

test.each([
  { search: "", found: ["ف-3", "ف-2", "ف-1"], total: "200 ج + 100 $", rest: "160 ج + 100 $" },
  { search: " احمد ", found: ["ف-3", "ف-1"], total: "200 ج", rest: "160 ج" },
  { search: "ف-2", found: ["ف-2"], total: "100 $", rest: "100 $" },
  { search: "منى", found: [], total: "0", rest: "0" },
])("«$search» finds $found", ({ search, found, total, rest }) => {
  const sales = findSales(documents, search);
  expect(sales.map(({ document }) => document.no)).toEqual(found);
  expect([salesText(sales, "total"), salesText(sales, "rest")]).toEqual([total, rest]);
});

test("a line tells the stock of all warehouses before and after it", () => {
  // The line's stock before is 10.5 + 2 over two warehouses; the movement after it must not count.
  const sugar = item({
    m: [
      stockMove({ id: "m-1", qi: 10.5 }),
      stockMove({ id: "m-2", qi: 2, w: "w-2" }),
      stockMove({ id: "mv-ف-1-1", qo: 4.25, w: "w-2" }),
      stockMove({ id: "m-3", qo: 1 }),
    ],
  });
  const [first] = documents;
  expect(lineMovement([sugar], first!, 1)).toEqual({ before: 12.5, after: 8.25, unit: "كيلو" });
  // The movement's id ends in 1, so position 0 finds none.
  expect(lineMovement([sugar], first!, 0)).toBeUndefined();
});
