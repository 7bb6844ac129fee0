/*
 * Checks how text is broken into lines for drawing, and which palette an unknown number gives. No
 * real canvas is needed: one stub measures text and another records what is drawn. The line tests
 * therefore compare plain lists of strings.
 */
import { expect, test } from "vitest";

import { brochurePalette, brochurePalettes } from "./brochure/brochurePalettes.ts";
import { wrapCanvasText } from "./drawing/canvasText.ts";
import { drawDesignText } from "./drawing/drawDesignText.ts";

/**
 * Each character counts as 1, so the width of 5 below means five characters.
 */
const context = { measureText: (text: string) => ({ width: text.length }) as TextMetrics };

// A word wider than the line stays whole, as with the 8 letters of "abcdefgh". "ab 5" would fit,
// yet the 5 moves down to stay with its unit.
test.each([
  { text: "", lines: [] },
  { text: "ab  cd\n\nef", lines: ["ab cd", "ef"] },
  { text: "ab cd ef", lines: ["ab cd", "ef"] },
  { text: "abcdefgh i", lines: ["abcdefgh", "i"] },
  { text: "ab 5 kg", lines: ["ab", "5 kg"] },
  { text: "T 0100 123 4567", lines: ["T", "0100 123 4567"] },
  { text: "a 12/2027 b", lines: ["a", "12/2027", "b"] },
  { text: "01012345678 محل", lines: ["01012345678", "محل"] },
  { text: "12.75 جنيه", lines: ["12.75", "جنيه"] },
])('"$text" is broken at its blanks', ({ text, lines }) => {
  expect(wrapCanvasText(context, text, 5)).toEqual(lines);
});

test.each([
  { text: "شاي أخضر / Green tea", lines: ["شاي أخضر", "Green tea"] },
  { text: "شاي 250 جم / Tea 250 g", lines: ["شاي 250 جم", "Tea 250 g"] },
  { text: "حتى 25 °C / Keep at 25 °C", lines: ["حتى 25 °C", "Keep at 25 °C"] },
  { text: "Tel: 0101 234 5678 القاهرة", lines: ["Tel: 0101 234 5678", "القاهرة"] },
  { text: "100% قطن / 100% Egyptian", lines: ["100% قطن", "100% Egyptian"] },
  { text: "السعر الجديد 12.50 ج / kg", lines: ["السعر الجديد", "12.50 ج / kg"] },
])('"$text" is broken between its languages', ({ text, lines }) => {
  const drawn: string[] = [];
  // Invisible direction marks are taken out of the drawn lines, so the expected strings can do
  // without them.
  const canvas = { ...context, fillText: (line: string) => drawn.push(line.replace(marks, "")) };
  const sheet = { design: { f: {} }, width: 100, pageFont: "" } as never;
  const box = { x: 0, y: 0, w: 18, h: 9 };
  drawDesignText(canvas as never, { id: "e", k: "text", ...box, t: text }, box, sheet);
  expect(drawn).toEqual(lines);
});

const marks = /[\u200e\u2066-\u2069]/g;

test("an unknown palette draws with the first", () => {
  expect(brochurePalette(5)).toBe(brochurePalettes[0]);
  expect(brochurePalette(1).name).toBe("كحلي");
});
