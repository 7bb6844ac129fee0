/*
 * Turns pages of drawings into a PDF by painting them one by one on a single canvas and storing
 * each as a JPEG. Measuring and painting share the context and the choice of font, so a text takes
 * the width that the layout reckoned with. Drawings give their distance from the edge where
 * reading starts, and `paint` mirrors it for Arabic. Because the canvas is shared and encoding is
 * awaited, one `toPdf` has to end before another begins.
 */
import { canvasJpeg, pdfPageSize } from "./canvasPdf.ts";
import type { Drawing, Measure, PaperPages, TextDrawing, TextStyle } from "./drawings.ts";
import { loadFonts, pageFont } from "./loadFonts.ts";
import { jpegsToPdf } from "./pdfFile.ts";
import { inReadingOrder } from "./readingOrder.ts";

/** A canvas with the fonts of the interface: it measures for the layout and then draws every page. */
export interface PageBrush {
  measure: Measure;
  /** One page after the other on the same canvas: eighty at once would fill a phone's memory. */
  toPdf: (pages: PaperPages, logo?: HTMLImageElement) => Promise<Uint8Array<ArrayBuffer>>;
}

export async function openPageBrush(): Promise<PageBrush> {
  const family = pageFont();
  // The sample "1" makes `fontOf` name the font of the figures before that of the page, so one
  // request covers both, in each weight. It must be awaited before anything is measured, or widths
  // would come from a fallback font.
  await loadFonts([false, true].map((bold) => fontOf("1", { size: 22, bold }, family)));
  const canvas = document.createElement("canvas");
  const context = canvas.getContext("2d", { alpha: false });
  if (!context) throw new Error("no canvas");

  let currentFont = "";
  const takeFont = (text: string, style: TextStyle) => {
    const font = fontOf(text, style, family);
    // Setting a font is slow, also when it is the same.
    if (font !== currentFont) context.font = currentFont = font;
  };
  return {
    measure(text, style) {
      takeFont(text, style);
      return context.measureText(text).width;
    },
    async toPdf({ width, height, isEnglish, pages }, logo) {
      const jpegs: Uint8Array[] = [];
      for (const drawings of pages) {
        // Setting a size, even the same one, wipes the last page and resets the context. An opaque
        // canvas starts black, hence the white ground.
        canvas.width = width;
        canvas.height = height;
        currentFont = ""; // a new size forgets it
        context.fillStyle = "#fff";
        context.fillRect(0, 0, width, height);
        for (const drawing of drawings) {
          if (drawing.kind === "text") takeFont(drawing.text, drawing);
          paint(context, drawing, { width, isEnglish, logo });
        }
        // The next round wipes the canvas, so the JPEG has to be finished first.
        jpegs.push(await canvasJpeg(canvas));
      }
      canvas.width = canvas.height = 0; // frees the picture at once
      return jpegsToPdf(jpegs, pdfPageSize(width, height));
    },
  };
}

/** Figures stand in the font whose digits have one width, whatever font the user chose. */
const figures = '"Tabrixo Sans"';

/**
 * A text counts as a figure when a digit comes first, or after a sign and perhaps a space:
 * "1,150", "-5" and "+ 12" do, "No. 5" does not. The page's family follows in the list for letters
 * that the first font lacks.
 */
const fontOf = (text: string, { size, bold }: TextStyle, family: string) =>
  `${bold ? 700 : 400} ${size}px ${/^[-+]? ?\d/.test(text) ? `${figures}, ` : ""}${family}`;

interface Sheet {
  width: number;
  isEnglish: boolean;
  logo: HTMLImageElement | undefined;
}

function paint(context: CanvasRenderingContext2D, drawing: Drawing, sheet: Sheet): void {
  const { isEnglish, width: sheetWidth, logo } = sheet;
  // The canvas wants left edges. On an Arabic sheet 1240 wide, a box with start 70 and width 300
  // begins at 1240 - 70 - 300 = 870.
  const fromLeft = (width: number) =>
    isEnglish ? drawing.start : sheetWidth - drawing.start - width;
  switch (drawing.kind) {
    case "text":
      // Width 0 gives the anchor itself; the alignment then decides to which side the text runs.
      return paintText(context, drawing, fromLeft(0), isEnglish);
    case "box": {
      const { y, width, height, fill, outline } = drawing;
      context.fillStyle = fill;
      // An empty colour means no fill or no outline. The canvas ignores a colour it cannot read
      // and would paint with the one before.
      if (fill) context.fillRect(fromLeft(width), y, width, height);
      context.strokeStyle = outline;
      context.lineWidth = 2;
      if (outline) context.strokeRect(fromLeft(width), y, width, height);
      return;
    }
    case "logo": {
      const { y, width, height } = drawing;
      if (logo) context.drawImage(logo, fromLeft(width), y, width, height);
      return;
    }
    case "code": {
      const { y, module, squares } = drawing;
      // Only the place of the code is mirrored. Its squares run from left to right in both
      // languages, or it could not be read back faithfully.
      const left = fromLeft(squares.length * module);
      context.fillStyle = "#000";
      squares.forEach((row, down) =>
        row.forEach((isDark, right) => {
          if (isDark) context.fillRect(left + right * module, y + down * module, module, module);
        }),
      );
    }
  }
}

function paintText(
  context: CanvasRenderingContext2D,
  { text, y, align, shift = 0, colour = "#111" }: TextDrawing,
  x: number,
  isEnglish: boolean,
): void {
  const { ordered, direction } = inReadingOrder(text, isEnglish);
  context.direction = direction;
  // Start is left in English and right in Arabic; the other edge is the reverse, so two equal
  // answers mean left.
  const atLeft = (align === "start") === isEnglish;
  context.textAlign = align === "center" ? "center" : atLeft ? "left" : "right";
  context.fillStyle = colour;
  // The shift is added after mirroring, so a positive one moves the text to the right in either
  // language.
  context.fillText(ordered, x + shift, y);
}
