import { expect, test } from "vitest";

import { cashBox, cashEntry } from "../../../test/builders.ts";
import { compareWithBox, parseStatementAmount, readStatementRows } from "./statementImport.ts";

test.each([
  ["1,234.5", 1234.5],
  ["(300)", 300],
  ["-300", 300],
  ["12٫5", 12.5],
  ["ج.م 500", 500],
  ["ج.م. 1,234", 1234],
  ["١٬٢٣٤٫٥٠ ج.م.", 1234.5],
  [".5", 0.5],
  ["(.5)", 0.5],
  ["5.551115123125783e-17", 0],
  ["1.5E7", 15_000_000],
  ["نقدي", 0],
  [undefined, 0],
])("%s reads %d", (text, amount) => {
  expect(parseStatementAmount(text)).toBe(amount);
});

const read = (...rows: string[][]) => readStatementRows([{ name: "ورقة 1", rows }]);
const line = { d: "5/3/2024", t: "فاتورة 15", inn: 200, out: 0 };

test.each([
  ["مدين and عليه", ["التاريخ", "بيان المعاملة", "مدين", "عليه"], ["5/3/2024", "فاتورة 15", "200"]],
  [
    "له inside المعامله",
    ["بيان المعامله", "التاريخ", "له", "عليه"],
    ["فاتورة 15", "5/3/2024", "200"],
  ],
  [
    "a date column named after its movement",
    ["تاريخ المعاملة", "البيان", "صادر", "وارد"],
    ["5/3/2024", "فاتورة 15", "", "200"],
  ],
])("columns: %s", (_, headings, cells) => {
  expect(read(["كشف بنك"], headings, cells)).toEqual({ ok: true, rows: [line], others: [] });
});

test("of several sheets with lines the first is read, and the others are named", () => {
  const headings = ["التاريخ", "البيان", "وارد", "صادر"];
  const rows = [headings, [line.d, line.t, "200"]];
  const sheets = [
    { name: "غلاف", rows: [["شركة النور"]] },
    { name: "يناير", rows },
    { name: "فبراير", rows },
    { name: "مارس", rows: [headings] },
  ];
  expect(readStatementRows(sheets)).toEqual({ ok: true, rows: [line], others: ["فبراير"] });
});

test("clear dates are told apart by period from then on", () => {
  const dates = ["2026-03-05", "٠٧/٠٣/٢٠٢٦", "45292", "5/3"];
  const found = read(
    ["التاريخ", "البيان", "وارد", "صادر"],
    ...dates.map((date) => [date, "إيداع", "1", ""]),
  );
  expect(found.ok && found.rows.map(({ d }) => d)).toEqual([
    "5/3/2026",
    "7/3/2026",
    "1/1/2024",
    "5/3",
  ]);
});

test.each([
  ["empty", []],
  ["headings", [["a", "b"]]],
  ["headings", [["التاريخ", "البيان", "له / عليه"]]],
  ["description", [["التاريخ", "وارد", "صادر"]]],
  [
    "rows",
    [
      ["التاريخ", "البيان", "وارد", "صادر"],
      ["5/3", "من غير مبلغ", "", ""],
      ["", "الإجمالي", "9", "9"],
    ],
  ],
])("a file without %s says so", (reason, rows) => {
  expect(read(...rows)).toEqual({ ok: false, reason });
});

test("lines that the box holds are told apart; equal lines of one file are both new", () => {
  const other = { ...line, t: "إيداع", inn: 50 };
  const box = cashBox({ e: [cashEntry({ ...line, d: "05/3/2024" })] });
  expect(compareWithBox([line, other, other], box)).toMatchObject({
    fresh: [other, other],
    inn: 100,
    out: 0,
  });
  const yearless = { ...line, d: "05/03" };
  expect(compareWithBox([yearless], box)).toMatchObject({ fresh: [], doubt: { of: line.t } });
  const corrected = { ...line, inn: 250 };
  expect(compareWithBox([corrected], box)).toMatchObject({
    fresh: [corrected],
    doubt: { of: "05/3/2024 فاتورة 15 200" },
  });
});
