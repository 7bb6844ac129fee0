import { expect, test } from "vitest";

import { countingIds } from "../../../test/builders.ts";
import type { SheetCell, Workbook } from "../../core/records/worksheet.ts";
import { formatCellValue } from "./cells.ts";
import { sheetExportRows } from "./exportSheet.ts";
import { sheetQuestion } from "./sheetCommand.ts";
import { sheetEvaluator } from "./sheetEvaluator.ts";
import { applySheetOps, withCellText } from "./sheetOps.ts";
import { sheetTemplates, workbookFromTemplate } from "./sheetTemplates.ts";

const moment = () => ({
  now: new Date(2026, 2, 5),
  newId: countingIds(),
  say: (text: string) => text,
});

const bold: SheetCell = { s: { b: 1 } };
const book: Workbook = {
  id: "wb-1",
  name: "ملف",
  ts: 0,
  sheets: [
    { id: "sh-1", name: "أ", rows: 30, cols: 8, cells: { A1: { v: "1" }, B1: bold } },
    { id: "sh-2", name: "ب", rows: 30, cols: 8, cells: {} },
  ],
};

/** What steps make of the first sheet. */
const change = (...ops: unknown[]) => {
  const { book: after, ...counts } = applySheetOps(book, "sh-1", ops, moment());
  return { ...after.sheets[0]!, ...counts, sheets: after.sheets };
};

test.each<[op: Record<string, unknown>, changed: object]>([
  [{ op: "set", cell: "$c$2", v: 12 }, { cells: { A1: { v: "1" }, B1: bold, C2: { v: "12" } } }],
  [{ op: "set", cell: "A1", v: null }, { cells: { B1: bold } }],
  [{ op: "set", cell: "B1" }, { cells: { A1: { v: "1" }, B1: { v: "", s: { b: 1 } } } }],
  [
    { op: "set", cell: "BH500", v: "x" },
    { rows: 500, cols: 60 },
  ],
  [{ op: "set", cell: "C1", v: "س".repeat(501) }, { cells: { C1: { v: "س".repeat(500) } } }],
  [{ op: "style", cell: "A1", b: true, bg: "red", nf: "m" }, { cells: { A1: { s: { b: 1 } } } }],
  [{ op: "style", range: "C3:B2", al: "c" }, { cells: { B3: { s: { al: "c" } } } }],
  [{ op: "clear", range: "A1:B2" }, { cells: {} }],
  [
    { op: "resize", rows: 0, cols: -3 },
    { rows: 30, cols: 1 },
  ],
  [
    { op: "resize", rows: 1000, cols: "12.7" },
    { rows: 500, cols: 12 },
  ],
  [{ op: "rename", name: "س".repeat(40) }, { name: "س".repeat(30) }],
  [{ op: "rename" }, { name: "أ" }],
  [{ op: "width", col: "b", w: 10 }, { cw: { B: 40 } }],
  [{ op: "width" }, { cw: { A: 90 } }],
  [{ op: "sheet" }, { sid: "sh-n1", sheets: [{}, {}, { name: "ورقة 3", rows: 30, cols: 8 }] }],
])("%j is applied", (op, changed) => {
  const before = structuredClone(book);
  expect(change(op)).toMatchObject({ n: 1, bad: 0, ...changed });
  expect(book).toEqual(before);
});

test.each([
  null,
  5,
  {},
  { op: "delete" },
  { op: "constructor" },
  ...["A0", "BI1", "A501", "5", {}].map((cell) => ({ op: "set", cell, v: "x" })),
  { op: "set", cell: "A1", v: { formula: "=1" } },
  { op: "set", cell: "A1", v: `=${"A1+".repeat(200)}A1` },
  { op: "clear", range: "A1:BI2" },
  { op: "style", b: 1 },
  ...["A1", "2", "BI", "_"].map((col) => ({ op: "width", col, w: 100 })),
])("%j is ignored", (op) =>
  expect(change(op)).toMatchObject({ n: 0, bad: 1, ...book.sheets[0], sheets: [{}, {}] }),
);

test("later steps work on the sheet that was added, and only the first 600 count", () => {
  const write = { op: "set", cell: "A1", v: "جديد" };
  const { sheets, n, sid } = change(
    { op: "sheet", name: "تقرير" },
    ...Array.from({ length: 600 }, () => write),
  );
  expect({ n, sid }).toEqual({ n: 600, sid: "sh-n1" });
  expect(sheets.map(({ cells }) => cells.A1?.v)).toEqual(["1", undefined, "جديد"]);
  // What no step touched is still the same record.
  expect(sheets[0]).toBe(book.sheets[0]);
});

test("a cell without text and style goes", () => {
  const { cells } = book.sheets[0]!;
  expect(withCellText(cells, "A1", "")).toEqual({ B1: bold });
  expect(withCellText(cells, "B1", "5")).toEqual({ A1: { v: "1" }, B1: { v: "5", s: { b: 1 } } });
});

test.each([
  {
    id: "pay",
    typed: { A2: "أحمد", C2: "1000" },
    shown: { C2: "1,000.00", G2: "1,000.00", G3: "", C13: "1,000.00", C14: "1" },
  },
  {
    id: "bud",
    typed: { A2: "إيجار", B2: "200", C2: "50" },
    shown: { D2: "150.00", E2: "25%", D3: "", E3: "", B15: "200.00", E15: "25%" },
  },
  {
    id: "stk",
    typed: { A2: "أرز", C2: "3", D2: "10.5" },
    shown: { E2: "31.50", E21: "", C23: "3", E23: "31.50" },
  },
] as const)("the template $id calculates", ({ id, typed, shown }) => {
  const [sheet] = workbookFromTemplate(id, moment()).sheets;
  expect(sheet!.cols).toBe(8);
  const cells = Object.entries(typed).reduce(
    (all, [key, text]) => withCellText(all, key, text),
    sheet!.cells,
  );
  const valueOf = sheetEvaluator({ ...sheet!, cells });
  const show = (key: string) => formatCellValue(valueOf(key), cells[key]?.s?.nf);
  expect(Object.fromEntries(Object.keys(shown).map((key) => [key, show(key)]))).toEqual(shown);
});

test("a new workbook speaks the language of the interface", () => {
  const say = (text: string) => `«${text}»`;
  for (const { id } of sheetTemplates) {
    const { name, sheets } = workbookFromTemplate(id, { ...moment(), say });
    const texts = Object.values(sheets[0]!.cells).map(({ v = "" }) => v);
    for (const text of [name, sheets[0]!.name, ...texts]) expect(text).toMatch(/^(?:[«=]|$)/);
  }
});

test("a sheet leaves with its values, without the empty rows at its end", () => {
  const cells = { A1: { v: "01012345678" }, B1: { v: "=2*3" }, A2: { v: "=1=1" }, A3: bold };
  const sheet = { ...book.sheets[0]!, cols: 2, cells };
  expect(sheetExportRows(sheet)).toEqual([
    ["01012345678", 6],
    ["TRUE", ""],
  ]);
  expect(sheetExportRows({ ...sheet, cells: {} })).toEqual([["", ""]]);
});

test("the model is told what stands in the sheet", () => {
  expect(sheetQuestion(book.sheets[0]!, " اجمع ")).toMatch(
    /\n\nCurrent sheet "أ" size 30 rows x 8 cols\. Non-empty cells: A1=1\n\nUser command \(Arabic\): اجمع$/,
  );
  expect(sheetQuestion(book.sheets[1]!, "x")).toContain("Non-empty cells: (empty)");
});
