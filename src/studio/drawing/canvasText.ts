import { wrapText } from "../../core/paper/fitText.ts";
import { brittleNumbers } from "../../core/paper/readingOrder.ts";

/** In pixels. */
export interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

/**
 * The lines of a text in the context's present font; empty paragraphs give none. No line ends within a phone number or
 * between a number and its unit.
 */
export const wrapCanvasText = (
  context: Pick<CanvasRenderingContext2D, "measureText">,
  text: string,
  width: number,
): string[] =>
  text
    .replace(beforeUnit, tie)
    .replace(brittleNumbers, (number) => number.replaceAll(" ", tie))
    .split("\n")
    .flatMap((paragraph) =>
      wrapText(paragraph, anySize, width, (line) => context.measureText(untied(line)).width),
    )
    .map(untied);

const tie = "\u2060";
const untied = (line: string) => line.replaceAll(tie, " ");
const beforeUnit = /(?<=\d) (?=°|\p{L}{1,3}(?!\p{L}))/gu;

const anySize = { size: 0 };

export const hasArabic = (text: string) => /[\u0600-\u06ff]/.test(text);

/** The writing direction in which a canvas has to measure and draw a text. */
export const textDirection = (text: string) => (hasArabic(text) ? "rtl" : "ltr");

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
