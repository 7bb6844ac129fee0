/*
 * Fills two worksheet templates with rows by sending one "set" step per cell through the sheet's
 * own operations. Each table is laid out in the column order of its template, so moving a value
 * within a row moves it to another column of the sheet.
 */
import type { Moment } from "../src/books/postings/posting.ts";
import type { Workbook } from "../src/core/records/worksheet.ts";
import { applySheetOps } from "../src/team/sheet/sheetOps.ts";
import { type SheetTemplateId, workbookFromTemplate } from "../src/team/sheet/sheetTemplates.ts";

const salaries = [
  ["أحمد سالم", "كاشير", 6500, 655, 0, 500],
  ["منى عبد الرحمن", "محاسبة", 8200, 500, 0, 0],
  ["كريم حسني", "بائع", 5000, 394, 333.33, 0],
  ["سارة إبراهيم", "بائعة", 5000, 250, 0, 300],
  ["محمود فتحي", "أمين مخزن", 7000, 636, 0, 1000],
  ["عمرو جابر", "عامل تحميل", 4500, 376, 150, 250],
];

const budget = [
  ["إيجار المحل", 8000, 8000],
  ["مرتبات", 54000, 52850],
  ["كهربا ومياه", 2500, 2270],
  ["نقل وتوصيل", 6000, 7480],
  ["تعبئة وأكياس", 4000, 3615],
  ["صيانة", 1500, 900],
];

/** The owner's two worksheets, each a template with his own rows. */
export function demoWorkbooks({ now, newId }: Pick<Moment, "now" | "newId">): Workbook[] {
  // The wording function hands texts back unchanged, so the sheets keep the templates' own words.
  const moment = { now, newId, say: (text: string) => text };
  const filled = (template: SheetTemplateId, rows: (string | number)[][]) => {
    const book = workbookFromTemplate(template, moment);
    // Letter and number come from the place in the table: the 6500 in the first row, third value,
    // goes to C2. Rows start at 2, leaving row 1 as the template made it; six letters allow six
    // values in a row at most.
    const steps = rows.flatMap((row, r) =>
      row.map((v, c) => ({ op: "set", cell: `${"ABCDEF"[c]}${r + 2}`, v })),
    );
    return applySheetOps(book, book.sheets[0]!.id, steps, moment).book;
  };
  return [filled("pay", salaries), filled("bud", budget)];
}
