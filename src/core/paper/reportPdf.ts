import { langPrefs, type LangPrefs } from "../language/language.ts";
import { translateFor } from "../language/translate.ts";
import { type Tell, underWay } from "../messages.ts";
import { pdfFileName, todayDashed } from "./fileNames.ts";
import type { PrintBlock, PrintDocument, TableBlock } from "./printDocument.ts";
import { type ReportModel, type ReportSection, writtenRows } from "./reportModel.ts";
import { shareDocumentPdf } from "./shareDocumentPdf.ts";

/** Draws and shares a report; how it goes is told. */
export async function shareReportPdf(report: ReportModel, onMsg: Tell): Promise<void> {
  onMsg(underWay("جاري تجهيز ملف PDF…"));
  const fileName = pdfFileName(report.title, todayDashed());
  const document = reportDocument(report, todayDashed().replaceAll("-", "/"), langPrefs.doc);
  onMsg(await shareDocumentPdf(document, fileName, report.title, "تعذرت المشاركة."));
}

type Say = (text: string) => string;

export function reportDocument(
  { title, sub, secs, notes }: ReportModel,
  today: string,
  language: LangPrefs["doc"] = "ar",
): PrintDocument {
  const say: Say = (text) => translateFor(language, text);
  return {
    lg: language,
    title: say(title),
    meta: [sub, `التاريخ: ${today}`].map(say),
    blocks: [
      ...secs.flatMap((section) => sectionBlocks(section, say)),
      // The last one explains how all reports count.
      ...notes.map((note, place): PrintBlock => ({
        k: "text",
        s: say(note),
        spare: place === notes.length - 1,
      })),
    ],
  };
}

const sectionBlocks = (section: ReportSection, say: Say): PrintBlock[] =>
  section.rows.length > 0 || section.foot
    ? [sectionTable(section, say)]
    : [
        { k: "text", s: say(section.h), h: true },
        { k: "text", s: say("لا توجد بيانات.") },
      ];

function sectionTable(section: ReportSection, say: Say): TableBlock {
  const { h, head, foot, w, cols } = section;
  const isTyped = head.map((_, column) => cols?.[column] === "name");
  return {
    k: "table",
    title: say(h),
    head: head.map(say),
    rows: writtenRows(section).map((row) =>
      row.map((text, column) => (isTyped[column] ? text : say(text))),
    ),
    foot: foot?.map(say),
    tc: 0,
    w: w?.length === head.length ? w : columnShares(head.length),
  };
}

/** The first column holds the names of the rows; the others share the rest. */
function columnShares(columns: number): number[] {
  if (columns < 2) return [1];
  const first = Math.max(0.2, 0.34 - 0.03 * (columns - 3));
  return [first, ...Array<number>(columns - 1).fill((1 - first) / (columns - 1))];
}
