/*
 * Barcodes are drawn and then read back by the ZXing decoder, so the encoders are judged by an
 * independent reader. Code 128 is copied from its SVG onto a canvas, while EAN-13 is painted there
 * directly. The remaining tests look at what a reader would not reveal: module counts, check
 * digits, sharp edges, and the text shown for a code that cannot be encoded.
 */
import { beforeAll, expect, test } from "vitest";
import { prepareZXingModule, readBarcodes } from "zxing-wasm/reader";
import wasmUrl from "zxing-wasm/reader/zxing_reader.wasm?url";

import { draw, loadStyles } from "../../kit/testPage.tsx";
import { Code128Barcode } from "./Code128Barcode.tsx";
import { drawEan13 } from "./drawEan13.ts";
import { encodeCode128 } from "./encodeCode128.ts";
import { encodeEan13 } from "./encodeEan13.ts";

// Has to run before the first read, so that the decoder loads the bundled wasm and not the one at
// the library's default address.
beforeAll(() => prepareZXingModule({ overrides: { locateFile: () => wasmUrl } }));

function canvas(width: number, height: number) {
  const context = Object.assign(document.createElement("canvas"), { width, height }).getContext(
    "2d",
  );
  if (!context) throw new Error("no canvas");
  // A new canvas is transparent, with zeros in every channel; without white the bars would have no
  // contrast.
  context.fillStyle = "#fff";
  context.fillRect(0, 0, width, height);
  return context;
}

/** What the project's scanner reads in the picture. */
async function read(context: CanvasRenderingContext2D) {
  const { width, height } = context.canvas;
  const found = await readBarcodes(context.getImageData(0, 0, width, height), {
    textMode: "Plain",
  });
  // Returning the whole list lets a test fail on an extra find as well as on a missing one.
  return found.map(({ format, text }) => `${format} ${text}`);
}

/**
 * Printable ASCII, from the space (32) to the tilde (126).
 */
const signs = Array.from({ length: 95 }, (_, i) => String.fromCharCode(32 + i)).join("");

test("labels are read back, whatever letters a code holds", async () => {
  await loadStyles();
  const texts = ["6221031492419", "TX-1250/b", "0"];
  // Eleven slices cover all 95 signs, the last with five. The x at both ends keeps the space from
  // standing at the edge of a text.
  for (let i = 0; i < 95; i += 9) texts.push(`x${signs.slice(i, i + 9)}x`);
  for (const text of texts) {
    draw(<Code128Barcode text={text} />);
    const svg = document.querySelector("svg")!;
    expect([svg.getBoundingClientRect().height, getComputedStyle(svg).fill]).toEqual([
      42,
      "rgb(0, 0, 0)",
    ]);
    // Two pixels to a module. The viewBox already includes the quiet zones of 10 modules on either
    // side, which a reader needs.
    const context = canvas(svg.viewBox.baseVal.width * 2, 100);
    for (const { x, width } of Array.from(svg.querySelectorAll("rect"), (bar) => ({
      x: bar.x.baseVal.value,
      width: bar.width.baseVal.value,
    }))) {
      context.fillStyle = "#000";
      context.fillRect(x * 2, 0, width * 2, 100);
    }
    expect(await read(context)).toEqual([`Code128 ${text}`]);
  }
});

test("the label of a text without a barcode shows the text in red", () => {
  for (const text of ["", "é1", "٦٢٢"]) {
    draw(<Code128Barcode text={text} />);
    expect(document.querySelector("svg")).toBeNull();
    expect(document.querySelector(".lbl-bad")?.textContent).toBe(text);
  }
});

// Start, three letters and check sign take 11 modules in 6 widths each, the stop 13 in 7: 55 + 13
// = 68 modules, 30 + 7 = 37 widths.
test("ABC takes 68 modules, its check sign among them", () => {
  const widths = encodeCode128("ABC") ?? [];
  expect(widths).toHaveLength(37);
  expect(widths.reduce((sum, width) => sum + width)).toBe(68);
  // The six widths before the stop are the check sign: 104 + 33·1 + 34·2 + 35·3 = 310, and 310 mod
  // 103 leaves 1.
  expect(widths.slice(-13, -7).join("")).toBe("222122"); // 1
});

// Twelve digits gain their check digit: the weights 1 and 3 in turn give 89, and 1 is missing to
// 90. Thirteen must already end in the right one; dashes and spaces are dropped, Arabic-Indic
// digits refused.
test.each([
  ["400638133393", "4006381333931"],
  ["4006381333931", "4006381333931"],
  ["4-006381 333931", "4006381333931"],
  ["4006381333932", undefined],
  ["40063813339", undefined],
  ["40063813339310", undefined],
  ["٤٠٠٦٣٨١٣٣٣٩٣١", undefined],
])("%s is the EAN-13 %s", (text, full) => {
  const code = encodeEan13(text);
  expect(code?.full).toBe(full);
  // 95 modules in all: the start guard 101, the first 0 as 0001101, and 85 more.
  expect(code?.bits ?? "").toMatch(full ? /^1010001101[01]{85}$/ : /^$/);
});

test("an EAN-13 on a canvas is read back, with every first digit", async () => {
  // The first digit has no bars of its own; it is told by the pattern of the six after it, so each
  // of the ten needs a try.
  for (let first = 0; first < 10; first++) {
    const context = canvas(400, 260);
    drawEan13(
      context,
      { x: 20, y: 20, w: 360, h: 180 },
      {
        text: `${first}06381957242`,
        isOwn: true,
        canvasWidth: 400,
        fontFamily: "sans-serif",
      },
    );
    expect(await read(context)).toEqual([`EAN13 ${encodeEan13(`${first}06381957242`)?.full}`]);
  }
});

// Whole modules are the rule from two pixels up: 230 gives 2.13 and so 2, 301.5 gives 2.79 and so
// 2, 433 gives 4.01 and so 4. The box starts at 21.3 to show that the bars still begin on a whole
// pixel.
test.each([230, 301.5, 433])("in a box of %d pixels no edge of a bar is grey", (w) => {
  const context = canvas(500, 100);
  drawEan13(
    context,
    { x: 21.3, y: 0, w, h: 100 },
    { text: "5449000000996", isOwn: true, canvasWidth: 500, fontFamily: "sans-serif" },
  );
  const { data } = context.getImageData(0, 40, 500, 1);
  // Every fourth byte is a red value; anything between 0 and 255 would be a blurred edge.
  expect(new Set(data.filter((_, i) => i % 4 === 0))).toEqual(new Set([255, 0]));
});

test("no digit lies under the middle guard, and a wrong code becomes a message", () => {
  const texts: string[] = [];
  const context = canvas(400, 260);
  // Bound before it is replaced, so that the recorder can still paint through the real method.
  const write = context.fillText.bind(context);
  context.fillText = (text, x, y) => {
    texts.push(text);
    write(text, x, y);
  };
  const box = { x: 0, y: 0, w: 400, h: 200 };
  const paint = (text: string, isOwn: boolean) =>
    drawEan13(context, box, { text, isOwn, canvasWidth: 400, fontFamily: "sans-serif" });

  paint("4006381333931", true);
  // Under the guard's lower end, where only digits are.
  const { data } = context.getImageData(196, 181, 8, 15);
  // The guard ends at 8 + 172 = 180, one pixel above this patch. A minimum of 255 means pure
  // white, alpha included.
  expect(Math.min(...data)).toBe(255);
  paint("12345", true);
  paint("", false);
  // The spaces keep the middle guard's gap free, and a wrong code gets a different message
  // depending on `isOwn`.
  expect(texts).toEqual([
    "4  006381  333931",
    "الباركود: اكتب 12 أو 13 رقم صحيح",
    "اكتب رقم الباركود (EAN-13)",
  ]);
});
