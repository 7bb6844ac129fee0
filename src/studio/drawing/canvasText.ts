import { wrapText } from "../../core/paper/fitText.ts";
import { arabicUnit, brittleNumbers } from "../../core/paper/readingOrder.ts";

/** In pixels. */
export interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

/**
 * The lines of a text in the context's present font; empty paragraphs give none. No line ends within a phone number, or
 * between a number and its unit unless the two are longer than a line.
 */
export const wrapCanvasText = (
  context: Pick<CanvasRenderingContext2D, "measureText">,
  text: string,
  width: number,
): string[] => {
  const measure = (line: string) => context.measureText(untied(line)).width;
  const wrap = (part: string) => wrapText(part, anySize, width, measure);
  return tied(text)
    .split("\n")
    .flatMap(wrap)
    .flatMap((line) => (measure(line) > width ? wrap(line.replace(tieBeforeWord, " ")) : line))
    .map((line) => untied(line).trim());
};

const tie = "\u2060";
const tieBeforeWord = /\u2060(?=\p{L})/gu;

/** The text with other signs than blanks where no line may end. */
export const tied = (text: string) =>
  text
    .replace(brittleNumbers, tieBlanks)
    .replace(beforeUnit, tie)
    .replace(perUnit, tieBlanks)
    .replace(withinSum, tieBlanks);

const tieBlanks = (part: string) => part.replaceAll(" ", tie);

const untied = (line: string) => line.replaceAll(tie, " ");
/** A phone number has none. */
const beforeUnit = /(?<=\d)(?<!\d{7}|\u2060\d+) (?=°|\p{L}{1,5}(?!\p{L}))/gu;
/** As in "25 ج / kg": without its stroke the price would be one of something else. */
const perUnit = new RegExp(
  `(?<=\\d\u2060?[^\\s\\d]{1,5}) / (?=(?:kg|gm?|l|ltr|ml|pcs?|box|bag|ton)(?!\\p{L})|${arabicUnit})`,
  "gu",
);
const withinSum = /(?<=\d) [×x*+] (?=\d)/gu;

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
