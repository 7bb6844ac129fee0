/*
 * Turns a design into a file and hands it to the outlets, either by itself with bleed and marks or
 * as many copies on A4. Both ways render the design at the width their output needs, build the
 * file, share it and answer with a message; an error thrown while doing so becomes a refusal.
 */
import { good, refused, type Told } from "../../core/messages.ts";
import { canvasPng } from "../../core/paper/canvasPdf.ts";
import { pdfFileName } from "../../core/paper/fileNames.ts";
import { sharePdf, sharePicture } from "../../core/paper/outlets.ts";
import type { PrintDesign } from "../../core/records/studio.ts";
import { renderDesign } from "../drawing/renderDesign.ts";
import { addBleedAndMarks } from "./bleedAndMarks.ts";
import { copiesGrid, copiesOf, copiesSheetPdf, copyWidthPx } from "./copiesSheet.ts";
import { designPagePdf, exportWidthPx } from "./designPdf.ts";

/** Shares the design at print quality. Answers as the outlets do. */
export async function exportDesign(design: PrintDesign, kind: "png" | "pdf"): Promise<Told> {
  const name = pdfFileName("تصميم", design.name, design.cust);
  try {
    const sheet = addBleedAndMarks(design, await renderDesign(design, exportWidthPx(design)));
    if (kind === "pdf") return await sharePdf(name, await designPagePdf(sheet), "تصميم مطبوعات");
    // The name was made for a PDF, so its ending is exchanged.
    const way = await sharePicture(name.replace(/pdf$/, "png"), await canvasPng(sheet.canvas));
    return good(way === "shared" ? "" : "تم تنزيل الصورة.");
  } catch {
    return refused("تعذر تصدير التصميم.");
  }
}

/** Shares pages of A4 with so many copies, as typed. */
export async function exportCopiesSheet(design: PrintDesign, typed: string): Promise<Told> {
  const grid = copiesGrid(design);
  const { columns, rows } = grid;
  // Must come before the pages are made: with 0 a page, copies / perPage would be Infinity.
  if (columns * rows === 0) return refused("المقاس أكبر من ورقة A4. صدّر PDF عادي بمقاس التصميم.");
  const copies = copiesOf(typed);
  try {
    // Rendered at the very width a copy takes on the sheet, so that it is not scaled across when
    // placed.
    const drawing = await renderDesign(design, copyWidthPx(grid));
    const { pdf, pages } = await copiesSheetPdf(drawing, grid, copies);
    const name = pdfFileName("نسخ", design.name, copies);
    const answer = await sharePdf(name, pdf, "نسخ التصميم على A4");
    // Whatever the outlet has to say goes first; the summary below is for a plain success without
    // words.
    if (answer.text || answer.tone !== "done") return answer;
    return good(`اتجهز ${copies} نسخة على ${pages} ورقة A4 (${columns}×${rows} في الورقة).`);
  } catch {
    return refused("تعذر تجهيز الورق.");
  }
}
