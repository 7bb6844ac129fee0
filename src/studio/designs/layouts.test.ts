import { expect, test } from "vitest";

import { countingIds } from "../../../test/builders.ts";
import { filledText } from "../drawing/drawDesignText.ts";
import { templateElements } from "./layouts.ts";
import { designTemplateNames, designTemplateSizes } from "./packageTables.ts";

test("every ready layout but the first has elements, all within the page, each with an id of its own", () => {
  const newId = countingIds();
  const layouts = designTemplateNames.map((_, number) => templateElements(number, "أرز", newId));
  expect(layouts.map(({ length }) => length)).toEqual([0, 3, 3, 2, 1, 16, 7, 5, 7, 8, 8, 5]);
  const elements = layouts.flat();
  expect(new Set(elements.map(({ id }) => id)).size).toBe(elements.length);
  for (const { x, y, w, h } of elements) expect(Math.max(x + w, y + h)).toBeLessThanOrEqual(100);
  expect(templateElements(12, "", newId)).toEqual([]);
  expect(designTemplateSizes[7]).toEqual({ mw: 60, mh: 40, shape: "lbl" });
});

test.each([
  { number: 2, title: "", heading: "اسم المنتج" },
  { number: 7, title: "", heading: "{item}" },
  { number: 7, title: "أرز", heading: "أرز" },
  { number: 6, title: "أرز", heading: "اسم الشركة" },
])('layout $number with the title "$title" is headed "$heading"', ({ number, title, heading }) => {
  const [first] = templateElements(number, title, countingIds()).filter(({ k }) => k === "text");
  expect(first?.t).toBe(heading);
});

test.each([
  { number: 5, own: "الوزن الصافي / Net weight: {weight}", size: 3.6, paper: { mw: 100, mh: 140 } },
  { number: 9, own: "{weight}", size: 9 },
  { number: 10, own: "قابل للكسر / FRAGILE", size: 3 },
])("on its paper layout $number sets its own words as large as it says", (layout) => {
  const elements = templateElements(layout.number, "", countingIds(), layout.paper);
  expect(elements.find(({ t }) => t === layout.own)?.sz).toBe(layout.size);
});

test.each([
  ["{item} {weight}", "أرز "],
  ["{toString} {a b}", " {a b}"],
  // Marks keep a value together where both scripts meet, and stay away where letters join.
  ["Origin / المنشأ: {origin}", "Origin / المنشأ: \u2067مصر\u2069"],
  ["ل{item}", "لأرز"],
  ["تليفون {mobile}", "تليفون \u2066+20 100\u2069"],
  ["Tel {mobile}", "Tel +20 100"],
])("%s is filled from the product data", (text, filled) => {
  expect(filledText(text, { item: "أرز", origin: "مصر", mobile: "+20 100" })).toBe(filled);
});

test.each([1, 2, 7, 8, 9, 10, 11])(
  "layout %s sets a long name smaller than a short one",
  (number) => {
    const sizeOf = (name: string) =>
      templateElements(number, name, countingIds()).find(({ t }) => t === name)!.sz!;
    expect(sizeOf("خلطة بهارات الكبسة والمشويات الممتازة بالزعفران")).toBeLessThan(sizeOf("أرز"));
  },
);
