/*
 * Builds a new workbook, either blank or filled from a built-in layout. A layout is plain data:
 * titles with widths, cell texts and formulas, a total row and number formats. It is first turned
 * into a list of steps and then run through applySheetOps, so a template obeys the same bounds and
 * limits as other changes to a sheet. Texts pass through say on the way, while formulas go in as
 * they are.
 */
import type { Workbook } from "../../core/records/worksheet.ts";
import { columnName } from "./cells.ts";
import { applySheetOps, newSheet, type SheetMoment, type SheetOp } from "./sheetOps.ts";

/**
 * The ids here also make up the SheetTemplateId type, which is why the list is as const. A label
 * doubles as the name of the new workbook, except for blank.
 */
export const sheetTemplates = [
  { id: "blank", label: "ملف فاضي" },
  { id: "pay", label: "كشف مرتبات" },
  { id: "bud", label: "ميزانية شهرية" },
  { id: "stk", label: "جرد مخزون" },
] as const;

export type SheetTemplateId = (typeof sheetTemplates)[number]["id"];

interface Template {
  sheet: string;
  /**
   * Rows the sheet starts with. The number of columns isn't given, so it stays at the default of
   * newSheet, 8.
   */
  rows: number;
  /** Titles with their widths, from A. */
  columns: [title: string, width: number][];
  /**
   * A text that starts with "=" is kept as a formula; other texts are put into the language of the
   * interface.
   */
  cells: [cell: string, v: string][];
  /**
   * Counted from 1, as in a cell address. The whole row gets the style of a total, from A to the
   * last titled column.
   */
  totalRow: number;
  formats: [range: string, nf: "m" | "p"][];
}

/** A formula for each row, written for row 2. */
const downTo = (last: number, formulas: Record<string, string>): Template["cells"] =>
  Array.from({ length: last - 1 }, (_, index) => index + 2).flatMap((row) =>
    Object.entries(formulas).map(([column, formula]): [string, string] => [
      column + row,
      formula.replaceAll("2", String(row)),
    ]),
  );

/**
 * Takes the columns as single letters, so one such as AA can't be given. sumsOf("CE", 21, 23) puts
 * =SUM(C2:C21) in C23 and =SUM(E2:E21) in E23. It runs while templates is being built, so it must
 * stand above it.
 */
const sumsOf = (columns: string, last: number, row: number): Template["cells"] =>
  [...columns].map((column) => [`${column}${row}`, `=SUM(${column}2:${column}${last})`]);

/**
 * The last data row is repeated in several places that must agree: in pay, downTo fills rows 2 to
 * 11, the sums and COUNTA end at 11, and the total stands in 13. downTo replaces each digit 2 in a
 * formula, so a 2 may stand there only as the row number: for row 11, C2+D2 becomes C11+D11, and a
 * factor of 2 would become 11 too.
 */
const templates: Record<Exclude<SheetTemplateId, "blank">, Template> = {
  pay: {
    sheet: "المرتبات",
    rows: 15,
    columns: [
      ["الاسم", 150],
      ["الوظيفة", 110],
      ["الراتب الأساسي", 110],
      ["بدلات", 90],
      ["خصومات", 90],
      ["سلف", 90],
      ["الصافي", 120],
    ],
    cells: [
      ...downTo(11, { G: '=IF(A2="","",C2+D2-E2-F2)' }),
      ["A13", "الإجمالي"],
      ...sumsOf("CDEFG", 11, 13),
      ["A14", "عدد الموظفين"],
      ["C14", "=COUNTA(A2:A11)"],
    ],
    totalRow: 13,
    formats: [["C2:G13", "m"]],
  },
  bud: {
    sheet: "الميزانية",
    rows: 16,
    columns: [
      ["البند", 170],
      ["المخطط", 110],
      ["الفعلي", 110],
      ["الفرق", 110],
      ["النسبة", 90],
    ],
    cells: [
      ...downTo(13, { D: '=IF(A2="","",B2-C2)', E: '=IF(B2=0,"",C2/B2)' }),
      ["A15", "الإجمالي"],
      ...sumsOf("BCD", 13, 15),
      ["E15", '=IF(B15=0,"",C15/B15)'],
    ],
    totalRow: 15,
    formats: [
      ["B2:D15", "m"],
      ["E2:E15", "p"],
    ],
  },
  stk: {
    sheet: "الجرد",
    rows: 24,
    columns: [
      ["الصنف", 170],
      ["الوحدة", 80],
      ["الكمية", 90],
      ["سعر الوحدة", 110],
      ["القيمة", 120],
    ],
    cells: [
      ...downTo(21, { E: '=IF(A2="","",C2*D2)' }),
      ["A23", "الإجمالي"],
      ...sumsOf("CE", 21, 23),
    ],
    totalRow: 23,
    formats: [["D2:E23", "m"]],
  },
};

/** A new workbook, its texts in the language of the interface. */
export function workbookFromTemplate(id: SheetTemplateId, moment: SheetMoment): Workbook {
  const { now, newId, say } = moment;
  const bookId = newId("wb");
  const template = id === "blank" ? undefined : templates[id];
  // For a blank workbook rows is undefined, so newSheet falls back to its 30 rows.
  const sheet = newSheet(newId, say(template?.sheet ?? "ورقة 1"), template?.rows);
  const label = sheetTemplates.find((entry) => entry.id === id)?.label;
  const name = say(template && label ? label : "ملف جديد");
  const book = { id: bookId, name, ts: now.getTime(), sheets: [sheet] };
  return template ? applySheetOps(book, sheet.id, opsOf(template, say), moment).book : book;
}

/**
 * Order matters little for texts and styles, as each keeps what the other has put in a cell. Later
 * styles are merged over earlier ones, so C13 in pay keeps the bold and the background of the
 * total row and gains the money format. The longest list, bud, has 43 steps, far below the 600
 * that applySheetOps takes; steps beyond those would be dropped.
 */
function opsOf(template: Template, say: SheetMoment["say"]): SheetOp[] {
  const { columns, cells, totalRow, formats } = template;
  const last = columnName(columns.length - 1);
  const letters = columns.map((_, index) => columnName(index));
  return [
    ...columns.map(([title], index) => set(`${letters[index]}1`, say(title))),
    { op: "style", range: `A1:${last}1`, b: 1, bg: "#1f6b4f", fg: "#ffffff", al: "c" },
    ...columns.map(([, w], index): SheetOp => ({ op: "width", col: letters[index], w })),
    ...cells.map(([cell, v]) => set(cell, v.startsWith("=") ? v : say(v))),
    { op: "style", range: `A${totalRow}:${last}${totalRow}`, b: 1, bg: "#e8f2ec" },
    ...formats.map(([range, nf]): SheetOp => ({ op: "style", range, nf })),
  ];
}

const set = (cell: string, v: string): SheetOp => ({ op: "set", cell, v });
