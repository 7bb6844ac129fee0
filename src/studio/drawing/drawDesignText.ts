import { inReadingOrder, setApart } from "../../core/paper/readingOrder.ts";
import type { DesignElement, ProductFieldKey, ProductFields } from "../../core/records/studio.ts";
import { designFontFamily, lineHeight } from "../designs/packageTables.ts";
import { type Box, hasArabic, textDirection, tied, wrapCanvasText } from "./canvasText.ts";
import type { Sheet } from "./renderDesign.ts";

/** Draws a text from the top of its box downwards; what needs more lines runs on below it. */
export function drawDesignText(
  context: CanvasRenderingContext2D,
  element: DesignElement,
  box: Box,
  { design, width, pageFont }: Sheet,
): void {
  const { t = "", sz = 5, al = "r", col = "#111", ls = 0 } = element;
  const text = filledText(t, design.f);
  context.direction = textDirection(text);
  // Arabic letters are joined.
  if (ls && !hasArabic(t)) context.letterSpacing = `${(ls * width) / 1000}px`;
  const linesAt = (fontSize: number) => {
    context.font = textFont(element, fontSize, pageFont);
    return brokenText(context, text, box.w);
  };

  const full = (sz * width) / 100;
  let size = full;
  let lines = linesAt(size);
  // A typed text stands as its writer sees it. Product data come later, and may be longer than he thought.
  if (text !== t)
    while (size > full / 3 && isTooLarge(context, lines, size, box))
      lines = linesAt((size *= 0.96));

  context.fillStyle = col;
  context.textAlign = al === "l" ? "left" : al === "c" ? "center" : "right";
  const anchor = al === "l" ? box.x : al === "c" ? box.x + box.w / 2 : box.x + box.w;
  for (const [place, line] of lines.entries()) {
    const { ordered, direction } = inReadingOrder(line, false);
    context.direction = direction;
    context.fillText(ordered, anchor, box.y + size + place * size * lineHeight);
  }
}

export const textFont = ({ it, b, fnt }: DesignElement, size: number, pageFont: string) =>
  `${it ? "italic " : ""}${b ? "700 " : ""}${size}px ${designFontFamily(fnt, pageFont)}`;

/** Of a line: the tails of ج and ع hang deep, and another text may begin right below. */
const air = 0.2;

const isTooLarge = (
  context: CanvasRenderingContext2D,
  lines: readonly string[],
  size: number,
  { w, h }: Box,
) =>
  (lines.length > 1 && (lines.length + air) * size * lineHeight > h) ||
  lines.some((line) => context.measureText(line).width > w);

/** The lines of a text. One that speaks two languages is broken between them where that costs no line. */
function brokenText(context: CanvasRenderingContext2D, typed: string, width: number): string[] {
  const text = tied(typed);
  const lines = wrapCanvasText(context, text, width);
  const change = lines.length > 1 ? languageChange(text) : 0;
  if (change <= 0) return lines;
  // "Arabic / English" needs no stroke at the end of a line.
  const first = text.slice(0, change).replace(/ \/$/, "");
  const apart = wrapCanvasText(context, `${first}\n${text.slice(change)}`, width);
  return apart.length > lines.length ? lines : apart;
}

/** Where the second language begins, at a blank; 0 or less when there is none or both are mixed. */
function languageChange(text: string): number {
  const [arabic, latin] = languages.map((letter) => {
    const places = Array.from(text.matchAll(letter), ({ index }) => index);
    return { first: places[0] ?? -1, last: places.at(-1) ?? -1 };
  });
  if (!arabic || !latin || arabic.first < 0 || latin.first < 0) return 0;
  if (arabic.last < latin.first) return text.lastIndexOf(" ", latin.first);
  return latin.last < arabic.first ? text.lastIndexOf(" ", arabic.first) : 0;
}

// A number belongs to the word behind it, but a phone to its label; degrees speak no language.
const languages = [
  /(?:(?<!\S)\d[\d.,]{0,6}%? )?[\u0600-\u06ff]/g,
  /(?:(?<!\S)\d[\d.,]{0,6}%? )?(?<!°)[a-z]/gi,
];

/** The text with each "{item}" replaced by that field of the product data, or by nothing. */
export function filledText(text: string, fields: ProductFields): string {
  const valueOf = (name: string) =>
    (Object.hasOwn(fields, name) && fields[name as ProductFieldKey]) || "";
  const filled = text.replace(placeholder, (_, name: string) => valueOf(name));
  if (!hasArabic(filled)) return filled;
  const isMixed = /[a-z]/i.test(filled);
  // Marks around a value keep "5 kg" together inside an Arabic line. Between Arabic words they would part letters.
  return text.replace(placeholder, (_, name: string) => {
    const value = valueOf(name);
    return value && (isMixed || /\d/.test(value)) ? setApart(value) : value;
  });
}

const placeholder = /\{(\w+)\}/g;
