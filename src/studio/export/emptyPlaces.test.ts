import { expect, test } from "vitest";

import { countingIds } from "../../../test/builders.ts";
import { layoutChange, newDesign } from "../designs/designChanges.ts";
import { emptyPlaces } from "./emptyPlaces.ts";

const picture = "مكان الصورة لسه فاضي، وهيتطبع كده.";
const barcode = "الباركود لسه من غير رقم صحيح، وهيتطبع كده.";
const words = "لسه فيه كلام من القالب هيتطبع زي ما هو: ";

test.each([
  { layout: 1, prod: "", missing: [`${words}«اسم المنتج»`] },
  { layout: 1, prod: "بن محوج", missing: [] },
  { layout: 7, prod: "بن محوج", missing: [`${words}«00.00 ج»`] },
  { layout: 9, prod: "بن محوج", missing: [picture, barcode] },
])("layout $layout of «$prod» lacks $missing", ({ layout, prod, missing }) => {
  const newId = countingIds();
  const design = { ...newDesign("flat", 0, newId), prod };
  expect(emptyPlaces({ ...design, ...layoutChange(design, layout, newId) })).toEqual(missing);
});

test("what nobody sees is not missing", () => {
  const design = newDesign("flat", 2, countingIds());
  const els = design.els.map((element) => ({ ...element, hid: true }));
  expect(emptyPlaces({ ...design, els })).toEqual([]);
});
