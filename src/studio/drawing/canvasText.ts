import { wrapText } from "../../core/paper/fitText.ts";

/** In pixels. */
export interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** The lines of a text in the context's present font; empty paragraphs give none. */
export const wrapCanvasText = (
  context: Pick<CanvasRenderingContext2D, "measureText">,
  text: string,
  width: number,
): string[] =>
  text
    .split("\n")
    .flatMap((paragraph) =>
      wrapText(paragraph, anySize, width, (line) => context.measureText(line).width),
    );

const anySize = { size: 0 };

export const hasArabic = (text: string) => /[\u0600-\u06ff]/.test(text);

/** The writing direction in which a canvas has to measure and draw a text. */
export const textDirection = (text: string) => (hasArabic(text) ? "rtl" : "ltr");

/** A value that keeps its own order beside its caption, and apart from it. */
export const setApart = (value: string) =>
  `${hasArabic(value) ? "\u2067" : "\u2066"}${value}\u2069`;

/** Begins a path around the box, to be filled, stroked or cut along. */
export function roundedRectPath(
  context: CanvasRenderingContext2D,
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number | DOMPointInit,
): void {
  context.beginPath();
  context.roundRect(x, y, width, height, radius);
}
