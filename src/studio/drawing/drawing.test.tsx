/*
 * Renders designs in a browser and judges them by single canvas pixels, by barcodes read back from
 * the picture and by computed sizes. `design` builds a record from defaults, and each test passes
 * what differs. The barcode test loads the styles and points the reader at its wasm file before
 * the first picture is read. The last test draws nothing and checks the numbers of `packagePlace`.
 */
import { expect, test } from "vitest";
import { prepareZXingModule, readBarcodes } from "zxing-wasm/reader";
import wasmUrl from "zxing-wasm/reader/zxing_reader.wasm?url";

import type { DesignElement, PrintDesign, ProductFields } from "../../core/records/studio.ts";
import { newId } from "../../core/values/ids.ts";
import { loadStyles } from "../../kit/testPage.tsx";
import { templateElements } from "../designs/layouts.ts";
import { designTemplateSizes } from "../designs/packageTables.ts";
import { exportWidthPx } from "../export/designPdf.ts";
import { packagePlace } from "./packageMockup.ts";
import { renderDesign } from "./renderDesign.ts";

/**
 * `more` is spread last and so wins over the defaults. With 100 × 100 and a canvas 100 pixels
 * wide, one percent of an element's place is one pixel.
 */
const design = (els: DesignElement[], more?: Partial<PrintDesign>): PrintDesign => ({
  id: "pd-1",
  at: 0,
  name: "",
  cust: "",
  prod: "",
  shape: "flat",
  mw: 100,
  mh: 100,
  bg: "#ffffff",
  f: {},
  x: [],
  lg: "ar",
  els,
  ...more,
});
const box = { x: 0, y: 0, w: 100, h: 100 };

const pixel = (canvas: HTMLCanvasElement, x: number, y: number) =>
  canvas.getContext("2d")!.getImageData(x, y, 1, 1).data.slice(0, 3).join(" ");

// White at half strength over black gives 255 / 2, rounded to 128. At 90 degrees the blend runs
// downwards: the middle of row 0 lies at 0.5 / 100 of the way, so blue is 1, and row 99 reaches
// about 254. A drawn "c" would turn the first pixel red.
test("elements cover each other in order, each with its own opacity; hidden ones are not drawn", async () => {
  const canvas = await renderDesign(
    design([
      { id: "a", k: "rect", ...box, bg: "#000000" },
      { id: "b", k: "rect", ...box, w: 50, bg: "#ffffff", op: 0.5 },
      { id: "c", k: "rect", ...box, h: 50, bg: "#ff0000", hid: true },
      { id: "d", k: "rect", ...box, x: 50, w: 50, bg: "#000000", bg2: "#0000ff", gd: 90 },
    ]),
    100,
  );
  expect([pixel(canvas, 10, 10), pixel(canvas, 90, 0)]).toEqual(["128 128 128", "0 0 1"]);
  expect(Number(pixel(canvas, 90, 99).split(" ")[2])).toBeGreaterThan(250);
});

test("a picture from the web is not fetched, and its place is drawn", async () => {
  const asked: string[] = [];
  // Notes the address and yields undefined, so even the accepted picture ends as a drawn place.
  const load = (address: string) => Promise.resolve(void asked.push(address));
  const pictures = ["https://example.com/a.png", "data:image/png;base64,AA", ""];
  const els = pictures.map((img, i) => ({ id: `e-${i}`, k: "img" as const, ...box, img }));
  const canvas = await renderDesign(design(els), 200, load);
  expect(asked).toEqual([pictures[1]]);
  // The dashed border starts with a stroke of 8 pixels at the left corner, and half of its 2
  // pixels falls inside the canvas, so x = 4 in row 0 is coloured.
  expect(pixel(canvas, 4, 0)).not.toBe("255 255 255");
});

test("sizes that no screen could have stored still give a drawing", async () => {
  const odd = { mw: "wide" as never, mh: 0 };
  const { width, height } = await renderDesign(design([], odd), 120);
  expect([width, height]).toEqual([120, 120]);
});

/**
 * The code has twelve digits; the expected thirteenth is the check digit. The weighted sum is 55,
 * and 5 more make 60.
 */
const data: ProductFields = { item: "بصل أحمر مجفف", weight: "25 كجم", bar: "200555012340" };

test("the barcode of every ready layout is read back from the printed size", async () => {
  await loadStyles();
  prepareZXingModule({ overrides: { locateFile: () => wasmUrl } });
  for (const number of [2, 5, 8, 9, 10]) {
    const size = designTemplateSizes[number] ?? { mw: 200, mh: 300 };
    const label = design(templateElements(number, "", newId), { ...size, f: data });
    const canvas = await renderDesign(label, exportWidthPx(label));
    const picture = canvas.getContext("2d")!.getImageData(0, 0, canvas.width, canvas.height);
    const found = await readBarcodes(picture, { textMode: "Plain" });
    expect(
      found.map(({ text }) => text),
      `layout ${number}`,
    ).toEqual(["2005550123405"]);
  }
});

test("long product data stay in their box, a typed text runs on as it was written", async () => {
  const long = "رز بلدي مصري فاخر حبة عريضة محصول جديد موسم 2026 درجة أولى";
  const text = { id: "t", k: "text" as const, x: 5, y: 0, w: 90, h: 20, sz: 9, col: "#000000" };
  // Walks back from the last pixel, four bytes at a time, to the first one whose red is dark, and
  // returns its row. A blank canvas gives row 0.
  const lowestInk = async (t: string) => {
    const canvas = await renderDesign(design([{ ...text, t }], { f: { item: long } }), 300);
    const { data: dots } = canvas.getContext("2d")!.getImageData(0, 0, 300, 300);
    let place = dots.length - 4;
    while (place > 0 && dots[place]! > 128) place -= 4;
    return Math.floor(place / 4 / 300);
  };
  // The box ends at row 60, 20% of 300. Only the placeholder makes the filled text differ from the
  // typed one, which is what allows shrinking.
  expect(await lowestInk("{item}")).toBeLessThan(58);
  expect(await lowestInk(long)).toBeGreaterThan(80);
});

// For the first row 0.62 × 700 = 434 wide and 651 high; 168 for margins and 35 for the seal make
// 854. The label hits the height limit of 1.25 × 700 = 875, which leaves it 19 wide.
test.each([
  { shape: "flat", mw: 200, mh: 300, canvas: [700, 854], face: [434, 651] },
  { shape: "sack", mw: 500, mh: 800, canvas: [700, 862], face: [434, 694] },
  { shape: "lbl", mw: 20, mh: 900, canvas: [700, 1043], face: [19, 875] },
] as const)("a $shape of $mw × $mh mm is shown whole", ({ canvas, face, ...package_ }) => {
  const place = packagePlace(design([], package_), 700);
  expect([place.width, place.height]).toEqual(canvas);
  expect([place.face.w, place.face.h].map(Math.round)).toEqual(face);
});
