import { expect, test } from "vitest";

import { item } from "../../../test/builders.ts";
import { filledByPercent, isFillPercent, withoutList, withPrice } from "./priceLists.ts";

const lists = [
  { id: "pl-1", name: "جملة" },
  { id: "pl-2", name: "تجزئة" },
];
const stored = { lists, px: { "pl-1": { "i-1": 80, "i-free": 3 }, "pl-2": { "i-1": 99 } } };

test.each([
  { percent: -10, sp: 95, price: 85.5 },
  { percent: 12.5, sp: 10, price: 11.25 },
  { percent: 500, sp: 1.11, price: 6.66 },
])("$percent% on $sp gives $price", ({ percent, sp, price }) => {
  const items = [item({ id: "i-1", sp, blk: true }), item({ id: "i-free" })];
  const { px } = filledByPercent(stored, "pl-1", items, percent);
  expect(px["pl-1"]).toEqual({ "i-1": price, "i-free": 3 });
  expect(px["pl-2"]).toBe(stored.px["pl-2"]);
});

test("only shares from 90 less to 500 more are worked out", () => {
  expect([-91, -90, 0, 500, 501].map(isFillPercent)).toEqual([false, true, false, true, false]);
});

test("a price of 0 is a price, an empty one is none", () => {
  expect(withPrice(stored, "pl-1", "i-1", 0).px["pl-1"]).toEqual({ "i-1": 0, "i-free": 3 });
  expect(withPrice(stored, "pl-1", "i-1", undefined).px["pl-1"]).toEqual({ "i-free": 3 });
});

test("a deleted list takes its prices along", () => {
  expect(withoutList(stored, "pl-1")).toEqual({ lists: [lists[1]], px: { "pl-2": { "i-1": 99 } } });
});
