import { inReadingOrder } from "../../core/paper/readingOrder.ts";
import type { DesignElement, ProductFieldKey, ProductFields } from "../../core/records/studio.ts";
import { designFontFamily } from "../designs/packageTables.ts";
import { hasArabic, textDirection, wrapCanvasText } from "./canvasText.ts";
import type { Box, Sheet } from "./renderDesign.ts";

/** Draws a text from the top of its box downwards; what needs more lines runs on below it. */
export function drawDesignText(
  context: CanvasRenderingContext2D,
  element: DesignElement,
  { x, y, w }: Box,
  { design, width, pageFont }: Sheet,
): void {
  const { t = "", sz = 5, al = "r", col = "#111", ls = 0 } = element;
  const size = (sz * width) / 100;
  context.font = textFont(element, size, pageFont);
  context.fillStyle = col;
  // Arabic letters are joined.
  if (ls && !hasArabic(t)) context.letterSpacing = `${(ls * width) / 1000}px`;
  const text = filledText(t, design.f);
  context.direction = textDirection(text);
  const lines = wrapCanvasText(context, text, w);
  context.textAlign = al === "l" ? "left" : al === "c" ? "center" : "right";
  const anchor = al === "l" ? x : al === "c" ? x + w / 2 : x + w;
  for (const [place, line] of lines.entries()) {
    const { ordered, direction } = inReadingOrder(line, false);
    context.direction = direction;
    context.fillText(ordered, anchor, y + size + place * size * 1.35);
  }
}

export const textFont = ({ it, b, fnt }: DesignElement, size: number, pageFont: string) =>
  `${it ? "italic " : ""}${b ? "700 " : ""}${size}px ${designFontFamily(fnt, pageFont)}`;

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
    return value && (isMixed || /\d/.test(value)) ? `\u2068${value}\u2069` : value;
  });
}

const placeholder = /\{(\w+)\}/g;
