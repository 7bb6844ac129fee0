import type { Measure, PaperPages, TextStyle } from "./drawings.ts";
import { wrapParts } from "./fitText.ts";
import type { Paper } from "./paper.ts";
import { signatureCaptions } from "./signatureCaptions.ts";
import type { StatementModel } from "./statementModel.ts";

/** What a statement shows beside the account itself. */
export interface StatementSurroundings {
  measure: Measure;
  /** Size of the logo's picture; absent when none is drawn. */
  logo: { width: number; height: number } | undefined;
  companyLine: string;
  companyNote: string;
  /** 05/03/2026 */
  today: string;
}

export type LayOutStatement = (
  model: StatementModel,
  surroundings: StatementSurroundings,
) => PaperPages;

/** The business in one line, or in two smaller ones: the tax number at its end is never cut. */
export function drawCompanyLine(
  paper: Paper,
  line: string,
  { start, y }: { start: number; y: number },
  style: TextStyle,
  room: number,
): void {
  const { measure } = paper.options;
  const isLong = measure(line, style) > room;
  const shown = isLong ? { ...style, size: 18 } : style;
  wrapParts(line, shown, room, measure).forEach((text, index) =>
    paper.whole(text, { start, y: (isLong ? y - 5 : y) + 24 * index }, shown, room),
  );
}

/** Two lines to sign on, at both margins of a page. */
export function drawSignatures(
  paper: Paper,
  {
    pageWidth,
    lineWidth,
    y,
    size,
  }: { pageWidth: number; lineWidth: number; y: number; size: number },
): void {
  signatureCaptions.forEach((caption, index) => {
    const start = index === 0 ? 70 : pageWidth - 70 - lineWidth;
    paper.box(start, y, lineWidth, 2, "#333");
    const place = { start: start + lineWidth / 2, y: y + size + 14, align: "center" } as const;
    paper.text(caption, place, { size, colour: "#666" });
  });
}

/** Drawn last, when the number of pages is known. */
export function drawPageNumbers(
  { pages }: Paper,
  start: number,
  y: number,
  label: (page: number, pages: number) => string,
): void {
  pages.forEach((drawings, index) => {
    const text = label(index + 1, pages.length);
    drawings.push({ kind: "text", text, start, y, align: "center", size: 18, colour: "#999" });
  });
}
