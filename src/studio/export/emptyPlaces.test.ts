/*
 * Checks the sentences that tell what a design would print as a hint. Each test starts from
 * newDesign, with ids from countingIds, changes the layout, the paper or the elements, and then
 * compares either the whole list from emptyPlaces or the one sentence it is about.
 */
import { expect, test } from "vitest";

import { countingIds } from "../../../test/builders.ts";
import type { ProductFields } from "../../core/records/studio.ts";
import { layoutChange, newDesign, sizeChange } from "../designs/designChanges.ts";
import { emptyPlaces } from "./emptyPlaces.ts";

/**
 * The tests compare whole strings, so these must stay letter for letter what emptyPlaces.ts says.
 */
const picture = "مكان الصورة لسه فاضي، وهيتطبع كده.";
const barcode = "الباركود لسه من غير رقم صحيح، وهيتطبع كده.";
/**
 * Only the beginning of its sentence: the texts follow in «», parted by "، ".
 */
const words = "لسه فيه كلام من القالب هيتطبع زي ما هو: ";

test.each([
  { layout: 1, prod: "", missing: [`${words}«اسم المنتج»، «كارتة تعريف منتج»`] },
  { layout: 1, prod: "بن محوج", missing: [] },
  { layout: 7, prod: "بن محوج", missing: [`${words}«00.00 ج»`] },
  { layout: 9, prod: "بن محوج", missing: [picture, barcode] },
])("layout $layout of «$prod» lacks $missing", ({ layout, prod, missing }) => {
  const newId = countingIds();
  const design = { ...newDesign("flat", 0, newId), prod, f: { item: prod } };
  expect(emptyPlaces({ ...design, ...layoutChange(design, layout, newId) })).toEqual(missing);
});

test("a caption is told as long as its value is missing", () => {
  const newId = countingIds();
  const empty = newDesign("lbl", 0, newId);
  const label = { ...empty, ...layoutChange(empty, 5, newId) };
  // The filter drops sentences about pictures and barcodes, so only the captions count here.
  const told = (f: ProductFields) =>
    emptyPlaces({ ...label, f }).filter((t) => t.startsWith(words));
  expect(told({ pdate: "12/2026", valid: "سنة", origin: "مصر" })).toEqual([
    `${words}«الوزن الصافي / Net weight:»`,
  ]);
  expect(told({ pdate: "12/2026", valid: "سنة", origin: "مصر", weight: "5 kg" })).toEqual([]);
});

test("of a line with two samples the one that is left is told", () => {
  const line = (t: string) => {
    const text = { id: "t", k: "text" as const, x: 0, y: 0, w: 9, h: 9, t };
    return emptyPlaces({ ...newDesign("lbl", 0, countingIds()), els: [text] });
  };
  // A line is cut at " | " and each part is looked up by itself, so the phone that was filled in
  // is left out.
  expect(line("تليفون: 01012345678 | العنوان: ........")).toEqual([`${words}«العنوان: ........»`]);
  // A part must equal a sample as a whole; ending like «00.00 ج» is not enough.
  expect(line("100.00 ج")).toEqual([]);
});

test("a barcode on paper too small for it is told, not one that found its room", () => {
  const design = { ...newDesign("lbl", 2, countingIds()), prod: "بن", f: { bar: "200555012340" } };
  const onPaper = (mw: number) => emptyPlaces({ ...design, ...sizeChange(design, { mw }) });
  const narrow = "الباركود أضيق من 20 مم، فممكن الماسح ما يقراهوش.";
  expect(onPaper(20)).not.toContain(narrow);
  // w is a percentage of the paper's width: 49 of 40 mm makes 19.6 mm, just under the 20 asked
  // for.
  const els = design.els.map((one) => (one.k === "bar" ? { ...one, w: 49 } : one));
  expect(emptyPlaces({ ...design, mw: 40, els })).toContain(narrow);
});

test("what nobody sees is not missing", () => {
  const design = newDesign("flat", 2, countingIds());
  const els = design.els.map((element) => ({ ...element, hid: true }));
  expect(emptyPlaces({ ...design, els })).toEqual([]);
});
