import { expect, test } from "vitest";

import { brochurePalette, brochurePalettes } from "./brochure/brochurePalettes.ts";
import { wrapCanvasText } from "./drawing/canvasText.ts";

const context = { measureText: (text: string) => ({ width: text.length }) as TextMetrics };

test.each([
  { text: "", lines: [] },
  { text: "ab  cd\n\nef", lines: ["ab cd", "ef"] },
  { text: "ab cd ef", lines: ["ab cd", "ef"] },
  { text: "abcdefgh i", lines: ["abcdefgh", "i"] },
  { text: "ab 5 kg", lines: ["ab", "5 kg"] },
  { text: "T 0100 123 4567", lines: ["T", "0100 123 4567"] },
])('"$text" is broken at its blanks', ({ text, lines }) => {
  expect(wrapCanvasText(context, text, 5)).toEqual(lines);
});

test("an unknown palette draws with the first", () => {
  expect(brochurePalette(5)).toBe(brochurePalettes[0]);
  expect(brochurePalette(1).name).toBe("كحلي");
});
