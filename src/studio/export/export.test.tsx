/*
 * Tests the way from a drawing to the finished sheet: bleed and marks, the PDF of one page, and A4
 * pages full of copies. Plain coloured drawings let single pixels tell where each part landed, and
 * the PDF is read as text for its sizes and counts. The last test renders real layouts and reads
 * their barcodes back from the picture inside the PDF.
 */
import { expect, test } from "vitest";
import { prepareZXingModule, readBarcodes } from "zxing-wasm/reader";

import { asText, picturesIn } from "../../core/paper/testPdf.ts";
import type { PrintDesign } from "../../core/records/studio.ts";
import { newId } from "../../core/values/ids.ts";
import { layoutChange, sizeChange } from "../designs/designChanges.ts";
import { renderDesign } from "../drawing/renderDesign.ts";
import { addBleedAndMarks } from "./bleedAndMarks.ts";
import { copiesGrid, copiesOf, copiesSheetPdf, copyWidthPx } from "./copiesSheet.ts";
import { designPagePdf, exportWidthPx } from "./designPdf.ts";

/**
 * An empty flat design; more is spread last, so it overrides any of these fields.
 */
const design = (mw: number, mh: number, more?: Partial<PrintDesign>): PrintDesign => ({
  id: "pd-1",
  at: 0,
  name: "",
  cust: "",
  prod: "",
  shape: "flat",
  mw,
  mh,
  bg: "#ffffff",
  f: {},
  x: [],
  lg: "ar",
  els: [],
  ...more,
});

/** A drawing whose four quarters have colours of their own. */
function drawingOf(width: number, height: number): HTMLCanvasElement {
  const canvas = Object.assign(document.createElement("canvas"), { width, height });
  const context = canvas.getContext("2d")!;
  // place % 2 gives the column and place / 2, rounded down, the row: red and green above, blue and
  // yellow below.
  ["#f00", "#0f0", "#00f", "#ff0"].forEach((colour, place) => {
    context.fillStyle = colour;
    const [x, y] = [((place % 2) * width) / 2, (Math.floor(place / 2) * height) / 2];
    context.fillRect(x, y, width / 2, height / 2);
  });
  return canvas;
}

/**
 * The slice drops the alpha value, so a colour compares as "255 0 0".
 */
const pixel = (canvas: HTMLCanvasElement, x: number, y: number) =>
  canvas.getContext("2d")!.getImageData(x, y, 1, 1).data.slice(0, 3).join(" ");
const [red, green, blue, yellow] = ["255 0 0", "0 255 0", "0 0 255", "255 255 0"];
const white = "255 255 255";

test("bleed and marks stand where the printing house looks for them, on a page of that size", async () => {
  const bag = design(200, 300, { bl: 3, cm: true });
  // 200 mm × 11.81 is 2362, between the limits of 900 and 3600.
  expect(exportWidthPx(bag)).toBe(2362);
  const sheet = addBleedAndMarks(bag, drawingOf(2362, 3543));
  const { canvas } = sheet;
  // Each side gains 3 mm of bleed and 7 mm for the marks: 200 + 20 = 220 mm, which at 11.81 pixels
  // a mm makes 2598.
  expect([canvas.width, canvas.height, sheet.wmm, sheet.hmm]).toEqual([2598, 3779, 220, 320]);
  // 7 mm of white, 3 mm of stretched edge, then the design, with the corners in their own colours.
  expect([pixel(canvas, 82, 1000), pixel(canvas, 83, 1000)]).toEqual([white, red]);
  // 7 mm are 83 pixels, so colour fills 83 up to 2514 across, and 2515 is white again.
  expect([
    pixel(canvas, 83, 83),
    pixel(canvas, 2514, 83),
    pixel(canvas, 83, 3695),
    pixel(canvas, 2514, 3695),
  ]).toEqual([red, green, blue, yellow]);
  expect(pixel(canvas, 2515, 1000)).toBe(white);
  // A mark runs from 53 to 100 pixels outside the corner, along the line to cut.
  const isDark = (x: number, y: number) => Number(pixel(canvas, x, y).split(" ")[0]) < 160;
  // The cut lies 10 mm, or 118 pixels, from the edge. 118 - 100 = 18 and 118 - 53 = 65, so 19 and
  // 64 are on the mark while 17 and 66 are just off its ends.
  expect([17, 19, 64, 66].map((x) => isDark(x, 118))).toEqual([false, true, true, false]);
  expect([17, 19, 64, 66].map((y) => isDark(118, y))).toEqual([false, true, true, false]);
  expect(isDark(2598 - 20, 3779 - 118)).toBe(true);

  const pdf = asText(await designPagePdf(sheet));
  // In points: 220 × 72 / 25.4 = 623.62 and 320 × 72 / 25.4 = 907.09.
  expect(pdf).toContain("/MediaBox[0 0 623.62 907.09]");
  expect(pdf).toContain("/Width 2598/Height 3779/");
});

// Marks add 7 mm a side even without bleed, bleed alone adds only itself. At 10 pixels a mm, pixel
// 5 lies in that outer band.
test.each([
  { bl: 0, cm: true, size: 114, band: white },
  { bl: 5, cm: false, size: 110, band: red },
])("bleed $bl with marks: $cm makes a sheet of $size mm", ({ bl, cm, size, band }) => {
  const sheet = addBleedAndMarks(design(100, 100, { bl, cm }), drawingOf(1000, 1000));
  expect([sheet.wmm, sheet.canvas.width]).toEqual([size, size * 10]);
  expect(pixel(sheet.canvas, 5, 200)).toBe(band);
});

test("without bleed and marks the drawing leaves as it is", () => {
  const drawing = drawingOf(100, 50);
  expect(addBleedAndMarks(design(100, 50), drawing)).toEqual({
    canvas: drawing,
    wmm: 100,
    hmm: 50,
  });
});

// With margins of 10 mm and gaps of 2, a width fits (210 - 20 + 2) / (width + 2) times, rounded
// down. 60 gives 192 / 62, so 3; 190 gives exactly 1, and 191 none.
test.each([
  [60, 40, 3, 6],
  [90, 50, 2, 5],
  [100, 150, 1, 1],
  [190, 100, 1, 2],
  [191, 100, 0, 2],
  [200, 300, 0, 0],
])("%i × %i mm stands in %i columns and %i rows on A4", (mw, mh, columns, rows) => {
  expect(copiesGrid(design(mw, mh))).toMatchObject({ columns, rows });
});

test("pages of copies are counted, and the last one holds the rest", async () => {
  const grid = copiesGrid(design(60, 40));
  const { pdf, pages } = await copiesSheetPdf(drawingOf(600, 400), grid, 500);
  const text = asText(pdf);
  // 3 × 6 makes 18 a page: 27 full pages hold 486, and the last one the other 14.
  expect(pages).toBe(28);
  expect(text).toContain("/Count 28/");
  // The 27 full pages share one picture, and the last has its own.
  expect(text.match(/\/Subtype\/Image/g)).toHaveLength(2);
  // 36 fills two pages exactly, so no empty third one may follow.
  expect((await copiesSheetPdf(drawingOf(600, 400), grid, 36)).pages).toBe(2);
  // Nothing typed counts as 1, 2.5 is rounded up, the rest is held between 1 and 500, and Arabic
  // digits are read too.
  expect(["", "2.5", "1000", "-3", "٢٠"].map(copiesOf)).toEqual([1, 3, 500, 1, 20]);
});

test.each([2, 5, 8, 9, 10])(
  "layout %i made small: each barcode on its sheet reads back",
  async (layout) => {
    const own = design(100, 150, { f: { bar: "6221234567891" } });
    // The layout is laid out on the large paper first, for the test is about what sizeChange makes
    // of it at 54 mm.
    const large = { ...own, ...layoutChange(own, layout, newId) };
    const size = { mw: 54, mh: 54 };
    const label = { ...large, ...size, ...sizeChange(large, size) };
    // 192 / 56 and 279 / 56 give 3 columns and 4 rows, so the 12 copies fill one page.
    const grid = copiesGrid(label);
    const { pdf } = await copiesSheetPdf(await renderDesign(label, copyWidthPx(grid)), grid, 12);
    expect(asText(pdf)).toContain("/MediaBox[0 0 595 842]");
    // Twice the 1240 × 1754 pixels in which the grid is counted.
    expect(asText(pdf)).toContain("/Width 2480/Height 3508/");
    prepareZXingModule({ overrides: { locateFile: () => "/ocr/zxing_reader.wasm" } });
    const codes = await readBarcodes(picturesIn(pdf)[0]!, { formats: ["EAN13"] });
    // Every copy has to be found, not just one of them.
    expect(codes.map(({ text }) => text)).toEqual(Array<string>(12).fill("6221234567891"));
  },
);
