import { describe, expect, test } from "vitest";

import { cashBox, cashEntry, countingIds } from "../../../test/builders.ts";
import { type MovementFilter, startFilter } from "../../core/movements/movementFilter.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import {
  deletedEntryText,
  hasUnclearAmount,
  pastedRows,
  typedEntry,
  withOpening,
  withTransfer,
} from "./boxEntries.ts";
import { boxLines, currencyTotals, newCashBox } from "./cashBoxes.ts";
import {
  boxSummary,
  movementsToday,
  openingBalances,
  reportMovements,
  sumsByCurrency,
} from "./movements.ts";
import { filterLines, lineTotals } from "./statement.ts";

const now = new Date(2026, 2, 5, 9, 30);
const filter = (fields: Partial<MovementFilter>) => ({ ...startFilter, ...fields });
/** A box with one payment of 1 a date text. */
const dated = (...dates: string[]) =>
  cashBox({ e: dates.map((d) => cashEntry({ id: d, d, t: d, inn: 1 })) });

describe("a day is told by what its date means", () => {
  test("every way of writing today is today", () => {
    const box = dated("5/03", "5/3", "05/3/2026", "4/3", "5/3/2025", "2026-03-05");
    expect(movementsToday([box], now).map(({ entry }) => entry.d)).toEqual([
      "5/03",
      "5/3",
      "05/3/2026",
    ]);
  });

  test.each([
    // Cairo's clocks go forward on 24 April 2026: that day has 23 hours.
    { period: "t", shown: ["25/4"], before: 5 },
    { period: "w", shown: ["25/4", "24/4", "18/4"], before: 3 },
    { period: "m", shown: ["25/4", "24/4", "18/4", "17/4", "25/3"], before: 1 },
    { period: "a", shown: ["25/4", "24/4", "18/4", "17/4", "25/3", "24/3", "بكرة"], before: 0 },
  ] as const)("period $period", ({ period, shown, before }) => {
    const boxes = [dated("بكرة", "24/3", "25/3", "17/4", "18/4", "24/4", "25/4")];
    const day = new Date(2026, 3, 25, 0, 30);
    const rows = reportMovements(boxes, filter({ period }), day);
    expect(rows.map(({ entry }) => entry.d)).toEqual(shown);
    expect(openingBalances(boxes, filter({ period }), day).get("EGP")).toBe(before);
  });

  test.each([
    { from: "2026-03-02", to: "2026-03-03", shown: ["3/3", "2/3"], before: 1 },
    { from: "", to: "2026-03-02", shown: ["2/3", "1/3"], before: 0 },
  ])("from $from to $to", ({ from, to, shown, before }) => {
    const boxes = [dated("1/3", "2/3", "3/3", "4/3")];
    const range = filter({ period: "r", from, to });
    expect(reportMovements(boxes, range, now).map(({ entry }) => entry.d)).toEqual(shown);
    expect(openingBalances(boxes, range, now).get("EGP")).toBe(before);
  });
});

test("a report keeps each currency and the balance around each movement", () => {
  const pounds = cashBox({
    id: "k-1",
    e: [cashEntry({ d: "4/3", inn: 100 }), cashEntry({ d: "5/3", out: 30.1 })],
  });
  const dollars = cashBox({ id: "k-2", cur: "USD", e: [cashEntry({ d: "5/3", inn: 7 })] });
  const rows = reportMovements([pounds, dollars], filter({}), now);
  expect(rows.map(({ before, after }) => [before, after])).toEqual([
    [100, 69.9],
    [0, 7],
    [0, 100],
  ]);
  expect([...sumsByCurrency(rows)]).toEqual([
    ["EGP", { inn: 100, out: 30.1 }],
    ["USD", { inn: 7, out: 0 }],
  ]);
  expect(currencyTotals([pounds, dollars, pounds])).toEqual([
    { cur: "EGP", count: 2, total: 139.8 },
    { cur: "USD", count: 1, total: 7 },
  ]);
  expect(reportMovements([pounds, dollars], filter({ direction: "out" }), now)).toHaveLength(1);
});

test("an opening balance is told apart from what came in", () => {
  const form = { name: " الخزينة ", cur: "EGP", ty: "cash", opening: 500 } as const;
  const box = newCashBox(form, "5/03", countingIds());
  expect(box).toEqual({
    id: "k-n1",
    name: "الخزينة",
    cur: "EGP",
    ty: "cash",
    e: [{ id: "e-n2", d: "5/03", t: "رصيد افتتاحي", inn: 500, out: 0 }],
  });
  const used = { ...box, e: [...box.e, cashEntry({ inn: 50 }), cashEntry({ out: 20 })] };
  expect(boxSummary(used)).toEqual({ opening: 500, inn: 50, out: 20, balance: 530 });
  expect(newCashBox({ ...form, opening: 0 }, "5/03", countingIds()).e).toEqual([]);
  const late = withOpening([{ ...used, e: used.e.slice(1) }], "k-n1", 500, "5/03", countingIds());
  expect(late[0]?.e.map(({ inn, out }) => inn - out)).toEqual([500, 50, -20]);
});

test.each([
  { k: "out", sums: { inn: 0, out: 50, cat: "نقل" } },
  { k: "in", sums: { inn: 50, out: 0 } },
] as const)("50 $k is written on its side, and only money out has a category", ({ k, sums }) => {
  const typed = { d: "5/03", t: "نولون", a: 50, cat: "نقل" };
  const written = { id: "e-n1", d: "5/03", t: "نولون", ...sums };
  expect(typedEntry({ k, ...typed }, countingIds())).toEqual(written);
});

test("the dates of a statement hide no line that has none", () => {
  const lines = boxLines(dated("1/3/2026", "2024-03-05", "3/3/2026"));
  const shown = filterLines(lines, { search: "", from: "2026-03-02", to: "2026-03-03" });
  expect(shown.map(({ entry }) => entry.d)).toEqual(["2024-03-05", "3/3/2026"]);
  expect(lineTotals(shown)).toEqual({ inn: 2, out: 0, balance: 3 });
  expect(filterLines(lines, { search: "لا شيء", from: "", to: "" })).toEqual([]);
});

test("a transfer books each side in its own currency, or nothing", () => {
  const boxes = [
    cashBox({ id: "k-1", name: "الخزينة" }),
    cashBox({ id: "k-2", name: "دولارات", cur: "USD" }),
    cashBox({ id: "k-3" }),
  ];
  const transfer = { from: "k-1", to: "k-2", sent: 5000, received: 100 };
  const after = withTransfer(boxes, transfer, "5/03", countingIds());
  expect(after[0]?.e).toMatchObject([{ t: "تحويل إلى دولارات", inn: 0, out: 5000 }]);
  expect(after[1]?.e).toMatchObject([{ t: "تحويل من الخزينة", inn: 100, out: 0 }]);
  expect(after[2]).toBe(boxes[2]);
  expect(withTransfer(boxes, { ...transfer, to: "gone" }, "5/03", countingIds())).toBe(boxes);
});

test("pasted lines become movements, and those that can't be read stay", () => {
  const text =
    "نولون شحن 500\r\nعمال: 1,200\nونش ٢،٥٠٠\n٥٠٠\n\nكهربا - ٣٥٫٥\nشقة 12 - 900\nشاي 12,5\nشحن 70,\nأحمد 01001234567\nمن غير مبلغ";
  const { rows, unread } = pastedRows(text, { k: "out", d: "5/03", cat: "" }, countingIds());
  expect(rows.map(({ t, a }) => [t, a])).toEqual([
    ["نولون شحن", 500],
    ["عمال", 1200],
    ["ونش", 2500],
    ["كهربا", 35.5],
    ["شقة 12", 900],
    ["شحن", 70],
  ]);
  expect(unread).toBe("٥٠٠\nشاي 12,5\nأحمد 01001234567\nمن غير مبلغ\n");
  expect(unread.split("\n").map(hasUnclearAmount)).toEqual([false, true, false, false, false]);
});

test.each([
  [{ t: "نولون", out: 500 }, "الخزينة: نولون خارج 500 ج"],
  [{ t: "تحصيل", inn: 1250 }, `الخزينة: تحصيل داخل ${formatMoney(1250)} ج`],
])("the deletion log names %o", (fields, text) => {
  expect(deletedEntryText(cashBox(), cashEntry(fields))).toBe(text);
});
