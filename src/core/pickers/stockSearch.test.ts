import { expect, test } from "vitest";

import type { StockItem } from "../records/stock.ts";
import { countSections, findItems, findSections, firstItems, searchStock } from "./stockSearch.ts";

const item = (name: string, sec?: string): StockItem => ({
  id: name,
  name,
  unit: "كيلو",
  m: [],
  ...(sec && { sec }),
});

test.each([
  ["", ["عطارة", "مكسرات", "سمك", "بدون قسم"]],
  ["مك", ["مكسرات", "سمك"]],
  ["ك", ["مكسرات", "سمك"]],
  ["المكسرات", ["مكسرات"]],
])("the section search «%s»", (search, expected) => {
  const items = [
    item("لوز", "مكسرات"),
    item("كاجو", "مكسرات"),
    item("بلطي", "سمك"),
    item("شنطة"),
    ...["كمون", "شطة", "كركم"].map((name) => item(name, "عطارة")),
  ];
  expect(findSections(countSections(items), search).map(({ name }) => name)).toEqual(expected);
});

test("names that begin with the word lead, then the alphabet, also among many", () => {
  const names = ["زيت فول", "فول 10", "بذرة فول", "فول 2", "عدس", "أبو فول"];
  const found = findItems(
    names.map((name) => item(name)),
    undefined,
    "فول",
  );
  const sorted = ["فول 2", "فول 10", "أبو فول", "بذرة فول", "زيت فول"];
  expect(firstItems(found, "فول", 9).map(({ name }) => name)).toEqual(sorted);
  expect(firstItems(found, "فول", 3).map(({ name }) => name)).toEqual(sorted.slice(0, 3));
});

test("thirty items in all are shown, filled in the order of the sections", () => {
  const items = ["ج", "ا", "ب"].flatMap((sec) =>
    Array.from({ length: 15 }, (_, i) => item(`لوز ${sec}${i}`, sec)),
  );
  const { groups, count } = searchStock(items, "لوز")!;
  expect(count).toBe(45);
  expect(groups.map(({ section, items: shown }) => [section, shown.length])).toEqual([
    ["ا", 15],
    ["ب", 15],
  ]);
});

test.each([
  // An item is found by the name of its section, but not by the label of those without one.
  ["عطارة", ["بهارات وعطارة"], ["كمون"]],
  ["بدون", ["بدون قسم"], []],
  ["60*60", ["بلاط 60×60"], ["كريمي"]],
])("«%s» finds sections and items", (search, sections, items) => {
  const all = [item("كمون", "بهارات وعطارة"), item("شنطة"), item("كريمي", "بلاط 60×60")];
  expect(findSections(countSections(all), search).map(({ name }) => name)).toEqual(sections);
  const found = searchStock(all, search)!;
  expect(found.sections.map(({ name }) => name)).toEqual(sections);
  expect(found.groups.flatMap((group) => group.items.map(({ name }) => name))).toEqual(items);
});
