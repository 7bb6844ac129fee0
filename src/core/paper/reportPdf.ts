import { langPrefs, type LangPrefs } from "../language/language.ts";
import { translateFor } from "../language/translate.ts";
import { type Tell, underWay } from "../messages.ts";
import { pdfFileName, todayDashed } from "./fileNames.ts";
import type { PrintBlock, PrintDocument, TableBlock } from "./printDocument.ts";
import { reportInLanguage } from "./reportLanguage.ts";
import { type ReportModel, type ReportSection, writtenRows } from "./reportModel.ts";
import { shareDocumentPdf } from "./shareDocumentPdf.ts";

/** Draws and shares a report; how it goes is told. */
export async function shareReportPdf(report: ReportModel, onMsg: Tell): Promise<void> {
  onMsg(underWay("جاري تجهيز ملف PDF…"));
  const document = reportDocument(report, todayDashed().replaceAll("-", "/"), langPrefs.doc);
  const fileName = pdfFileName(document.title, todayDashed());
  onMsg(await shareDocumentPdf(document, fileName, report.title, "تعذرت المشاركة."));
}

export function reportDocument(
  report: ReportModel,
  today: string,
  language: LangPrefs["doc"] = "ar",
): PrintDocument {
  const { title, sub, secs, notes } = reportInLanguage(report, language);
  return {
    lg: language,
    title,
    meta: [sub, translateFor(language, `التاريخ: ${today}`)],
    blocks: [
      ...secs.flatMap((section) => sectionBlocks(section, language)),
      // The last one explains how all reports count.
      ...notes.map((s, place): PrintBlock => ({
        k: "text",
        s,
        spare: place === notes.length - 1,
      })),
    ],
  };
}

const sectionBlocks = (section: ReportSection, language: LangPrefs["doc"]): PrintBlock[] =>
  section.rows.length > 0 || section.foot
    ? [sectionTable(section)]
    : [
        { k: "text", s: section.h, h: true },
        { k: "text", s: translateFor(language, "لا توجد بيانات.") },
      ];

const sectionTable = (section: ReportSection): TableBlock => {
  const { h, head, foot, w } = section;
  return {
    k: "table",
    title: h,
    head,
    rows: writtenRows(section),
    foot,
    tc: 0,
    w: w?.length === head.length ? w : columnShares(head.length),
  };
};

/** The first column holds the names of the rows; the others share the rest. */
function columnShares(columns: number): number[] {
  if (columns < 2) return [1];
  const first = Math.max(0.2, 0.34 - 0.03 * (columns - 3));
  return [first, ...Array<number>(columns - 1).fill((1 - first) / (columns - 1))];
}
