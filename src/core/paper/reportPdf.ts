import { type Tell, underWay } from "../messages.ts";
import { pdfFileName, todayDashed } from "./fileNames.ts";
import type { PrintBlock, PrintDocument, TableBlock } from "./printDocument.ts";
import type { ReportModel, ReportSection } from "./reportModel.ts";
import { shareDocumentPdf } from "./shareDocumentPdf.ts";

/** Draws and shares a report; how it goes is told. */
export async function shareReportPdf(report: ReportModel, onMsg: Tell): Promise<void> {
  onMsg(underWay("جاري تجهيز ملف PDF…"));
  const fileName = pdfFileName(report.title, todayDashed());
  const document = reportDocument(report, todayDashed().replaceAll("-", "/"));
  onMsg(await shareDocumentPdf(document, fileName, report.title, "تعذرت المشاركة."));
}

export const reportDocument = (
  { title, sub, secs, notes }: ReportModel,
  today: string,
): PrintDocument => ({
  title,
  meta: [sub, `التاريخ: ${today}`],
  blocks: [
    ...secs.flatMap(sectionBlocks),
    // The last one explains how all reports count.
    ...notes.map((s, place): PrintBlock => ({ k: "text", s, spare: place === notes.length - 1 })),
  ],
});

const sectionBlocks = (section: ReportSection): PrintBlock[] =>
  section.rows.length > 0 || section.foot
    ? [sectionTable(section)]
    : [
        { k: "text", s: section.h, h: true },
        { k: "text", s: "لا توجد بيانات." },
      ];

const sectionTable = ({ h, head, rows, foot, w }: ReportSection): TableBlock => ({
  k: "table",
  title: h,
  head,
  rows,
  foot,
  tc: 0,
  w: w?.length === head.length ? w : columnShares(head.length),
});

/** The first column holds the names of the rows; the others share the rest. */
function columnShares(columns: number): number[] {
  if (columns < 2) return [1];
  const first = Math.max(0.2, 0.34 - 0.03 * (columns - 3));
  return [first, ...Array<number>(columns - 1).fill((1 - first) / (columns - 1))];
}
