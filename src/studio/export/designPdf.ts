import { canvasJpeg } from "../../core/paper/canvasPdf.ts";
import { jpegsToPdf } from "../../core/paper/pdfFile.ts";
import type { PrintDesign } from "../../core/records/studio.ts";
import { designSize } from "../designs/packageTables.ts";
import type { PrintSheet } from "./bleedAndMarks.ts";

/** 300 dots an inch, within what a small label needs and a phone can draw. */
export const exportWidthPx = (design: PrintDesign) =>
  Math.round(Math.min(3600, Math.max(900, designSize(design).mw * 11.81)));

/** A PDF of one page that prints at the sheet's size. */
export async function designPagePdf({
  canvas,
  wmm,
  hmm,
}: PrintSheet): Promise<Uint8Array<ArrayBuffer>> {
  const points = (mm: number) => ((mm * 72) / 25.4).toFixed(2);
  return jpegsToPdf([await canvasJpeg(canvas, 0.95)], {
    width: points(wmm),
    height: points(hmm),
    pixelWidth: canvas.width,
    pixelHeight: canvas.height,
  });
}
