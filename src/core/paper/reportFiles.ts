import { langPrefs } from "../language/language.ts";
import { saveFile } from "./outlets.ts";
import { reportInLanguage } from "./reportLanguage.ts";
import type { ReportModel } from "./reportModel.ts";
import { reportSheet } from "./reportSheet.ts";
import { reportToCsv, reportToTabText } from "./reportTexts.ts";
import { shareExcel } from "./shareExcel.ts";

// A report leaves in the language of documents, like its PDF.

export function shareReportSheet(report: ReportModel) {
  const written = reportInLanguage(report);
  const grid = reportSheet(written, langPrefs.doc);
  return shareExcel(fileName(written, "xls"), written.title, grid, langPrefs.doc === "en");
}

export function saveReportCsv(report: ReportModel) {
  const written = reportInLanguage(report);
  return saveFile(fileName(written, "csv"), "text/csv", reportToCsv(written));
}

/** For the clipboard, to paste into a spreadsheet. */
export const reportToPaste = (report: ReportModel) => reportToTabText(reportInLanguage(report));

const fileName = ({ title }: ReportModel, type: string) =>
  `${title}-${new Date().toISOString().slice(0, 10)}.${type}`;
