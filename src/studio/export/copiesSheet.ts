import { canvasJpeg, pdfPageSize } from "../../core/paper/canvasPdf.ts";
import { jpegsToPdf } from "../../core/paper/pdfFile.ts";
import type { PrintDesign } from "../../core/records/studio.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { designSize } from "../designs/packageTables.ts";

/** A4 at 150 dots an inch: in these pixels the grid is counted. */
const page = { width: 1240, height: 1754 };
const pixelsPerMm = page.width / 210;
const margin = 10 * pixelsPerMm;
const gap = 2 * pixelsPerMm;
/** It is drawn with 300: with fewer the bars of a small label run together. */
const sharpness = 2;
const sheetPixels = { pixelWidth: sharpness * page.width, pixelHeight: sharpness * page.height };

/** Whoever types nothing gets one copy. */
export const copiesOf = (typed: string) =>
  Math.min(500, Math.max(1, Math.round(typedAmount(typed) || 1)));

export interface CopiesGrid {
  columns: number;
  rows: number;
  /** Of one copy, in pixels. */
  width: number;
  height: number;
}

/** How many copies of the design stand on a page of A4; no column or no row where it is too big. */
export function copiesGrid(design: PrintDesign): CopiesGrid {
  const { mw, mh } = designSize(design);
  const [width, height] = [mw * pixelsPerMm, mh * pixelsPerMm];
  const fitting = (room: number, size: number) =>
    Math.max(0, Math.floor((room - 2 * margin + gap) / (size + gap)));
  return {
    columns: fitting(page.width, width),
    rows: fitting(page.height, height),
    width,
    height,
  };
}

/** How wide a copy is drawn: a picture of another size would blur the bars of a small label. */
export const copyWidthPx = ({ width }: CopiesGrid) => drawn(width);

/** On whole pixels, also of a draft: between them a bar's edges turn grey, and each copy's in another way. */
const drawn = (length: number) => sharpness * Math.round(length);

/** So many copies of the drawing on pages of A4, with lines to cut along. */
export async function copiesSheetPdf(
  drawing: HTMLCanvasElement,
  grid: CopiesGrid,
  copies: number,
): Promise<{ pdf: Uint8Array<ArrayBuffer>; pages: number }> {
  const perPage = grid.columns * grid.rows;
  const pages = Math.ceil(copies / perPage);
  const onLast = copies - (pages - 1) * perPage;
  const last = await pageJpeg(drawing, grid, onLast);
  // All pages but the last are full: hundreds of canvases would fill a phone's memory.
  const full = pages > 1 && onLast < perPage ? await pageJpeg(drawing, grid, perPage) : last;
  const jpegs = Array.from({ length: pages }, (_, place) => (place < pages - 1 ? full : last));
  const size = { ...pdfPageSize(page.width, page.height), ...sheetPixels };
  return { pdf: jpegsToPdf(jpegs, size), pages };
}

async function pageJpeg(
  drawing: HTMLCanvasElement,
  { columns, width, height }: CopiesGrid,
  copies: number,
): Promise<Uint8Array> {
  const canvas = document.createElement("canvas");
  canvas.width = sheetPixels.pixelWidth;
  canvas.height = sheetPixels.pixelHeight;
  const context = canvas.getContext("2d", { alpha: false });
  if (!context) throw new Error("no canvas");
  context.fillStyle = "#fff";
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.strokeStyle = "#bbb";
  context.lineWidth = 2;
  context.imageSmoothingQuality = "high";
  for (let copy = 0; copy < copies; copy++) {
    const x = drawn(margin + (copy % columns) * (width + gap));
    const y = drawn(margin + Math.floor(copy / columns) * (height + gap));
    context.drawImage(drawing, x, y, drawn(width), drawn(height));
    context.strokeRect(x, y, drawn(width), drawn(height));
  }
  // At a lower quality a printer finds dots between the bars.
  const jpeg = await canvasJpeg(canvas, 0.98);
  canvas.width = canvas.height = 0; // frees the picture at once
  return jpeg;
}
