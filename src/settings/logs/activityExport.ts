/*
 * Turns the found activity rows into an Excel sheet or a PDF and hands it to the share helpers,
 * whose answer goes back to the caller. Both ways number the rows from 1, keep their order and
 * take at most maxRows of them. The period arrives as ready text and is just printed, so the
 * caller must already have filtered by it.
 */
import { appDisplayName } from "../../core/appInfo.ts";
import { timeOfDay, shortDate } from "../../core/language/dayTexts.ts";
import { pdfFileName, todayDashed } from "../../core/paper/fileNames.ts";
import type { PrintDocument } from "../../core/paper/printDocument.ts";
import { shareDocumentPdf } from "../../core/paper/shareDocumentPdf.ts";
import { shareExcel } from "../../core/paper/shareExcel.ts";
import { formatClockTime, isoDate } from "../../core/values/dates.ts";
import { type ActivityLogRow, kindLabel } from "./activityRows.ts";

const title = "سجل النشاط";
const maxRows = 1500;

/** Answers as the outlets do. */
export function exportActivityExcel(found: readonly ActivityLogRow[], period: string) {
  const rows = found.slice(0, maxRows);
  // The helper makes names for PDFs, so the ending is swapped; the pattern is tied to the end and
  // leaves a "pdf" elsewhere in the name alone.
  const fileName = pdfFileName("سجل-النشاط", todayDashed()).replace(/pdf$/, "xls");
  return shareExcel(fileName, title, [
    [appDisplayName],
    [title],
    [`الفترة: ${period}`, `عدد السجلات: ${rows.length}`],
    [],
    ["م", "التاريخ", "الوقت", "المستخدم", "النوع", "العملية", "السبب"],
    ...rows.map(({ t, who, k, a, why }, i) => [
      i + 1,
      // Written so that a spreadsheet sorts them.
      isoDate(new Date(t)),
      formatClockTime(t),
      who,
      kindLabel(k),
      a,
      why,
    ]),
  ]);
}

export const exportActivityPdf = (found: readonly ActivityLogRow[], period: string) =>
  shareDocumentPdf(
    activityDocument(found, period),
    pdfFileName("سجل-النشاط", todayDashed()),
    title,
  );

/**
 * Builds the document without sharing it, so a test can read its meta lines. The head, the widths
 * and the cells of a row must keep the same five columns; the widths add up to 1.
 */
export function activityDocument(found: readonly ActivityLogRow[], period: string): PrintDocument {
  const rows = found.slice(0, maxRows);
  // Names the full number just when rows were cut: 1800 found reads as 1500 of 1800, 5 found as a
  // plain 5.
  const of = found.length > rows.length ? ` من ${found.length}` : "";
  return {
    title,
    meta: [`الفترة: ${period}`, `عدد السجلات: ${rows.length}${of}`],
    blocks: [
      {
        k: "table",
        title: "العمليات من الأحدث للأقدم",
        head: ["م", "التاريخ", "المستخدم", "النوع", "العملية"],
        w: [0.06, 0.22, 0.17, 0.13, 0.42],
        tc: 4,
        rows: rows.map(({ t, who, k, a, why }, i) => [
          String(i + 1),
          `${shortDate(t)} ${timeOfDay(t)}`,
          who,
          kindLabel(k),
          why ? `${a} (السبب: ${why})` : a,
        ]),
      },
    ],
  };
}
