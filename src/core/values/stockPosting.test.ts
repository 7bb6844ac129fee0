import { expect, test } from "vitest";

import { countingIds, item, stockMove } from "../../../test/builders.ts";
import { setBaseCurrency } from "./currencies.ts";
import { postStockMoves, type StockMoveInput } from "./stockPosting.ts";

const row = (fields: Partial<StockMoveInput>): StockMoveInput => ({
  name: "سكر",
  mid: "mv-1",
  d: "5/03",
  t: "بيع",
  qi: 0,
  qo: 1,
  ...fields,
});

const oil = item({ id: "i-oil", name: "زيت", m: [stockMove({ qi: 9 })] });
const sugar = item({ id: "i-sugar", name: "سُكّر", sp: 30 });
const otherSugar = item({ id: "i-sugar2", name: "سكر" });

test.each<{ name: string; input: Partial<StockMoveInput>; goesTo: string }>([
  {
    name: "the item with the id, whatever the name",
    input: { id: "i-oil", name: "سكر" },
    goesTo: "i-oil",
  },
  {
    name: "the item by name when the id is gone",
    input: { id: "i-gone", name: "زيت" },
    goesTo: "i-oil",
  },
  {
    name: "the first of two items with the same name",
    input: { name: " سكر " },
    goesTo: "i-sugar",
  },
  { name: "a new item", input: { name: " شاي " }, goesTo: "i-n1" },
])("a movement goes to $name", ({ input, goesTo }) => {
  const before = [oil, sugar, otherSugar];
  const { items, created } = postStockMoves(before, [row(input)], countingIds());
  const moved = items.filter(({ m }) => m.some(({ id }) => id === "mv-1"));
  expect(moved.map(({ id }) => id)).toEqual([goesTo]);
  expect(created).toEqual(goesTo === "i-n1" ? ["i-n1"] : []);
  const untouched = items.filter((one) => before.includes(one));
  expect(untouched).toEqual(before.filter(({ id }) => id !== goesTo));
});

test("two rows with one new name make one item", () => {
  const rows = [row({ name: "أرز مصري" }), row({ name: "ارز  مصرى", mid: "mv-2" })];
  const { items, created } = postStockMoves([], rows, countingIds());
  expect(created).toEqual(["i-n1"]);
  expect(items.map(({ name, m }) => [name, m.map(({ id }) => id)])).toEqual([
    ["أرز مصري", ["mv-1", "mv-2"]],
  ]);
});

test.each([
  { input: { qi: 2, qo: 0, c: 7, cc: "USD" }, kept: { c: 7, cc: "USD" } },
  { input: { qi: 2, qo: 0, c: 0, cc: "USD" }, kept: {} },
  { input: { c: 7, cc: "USD" }, kept: {} },
  { input: { w: "main" }, kept: {} },
  { input: { w: "w-2" }, kept: { w: "w-2" } },
])("of $input a movement keeps $kept", ({ input, kept }) => {
  const { c, cc, w } = { c: undefined, cc: undefined, w: undefined, ...kept };
  const { items } = postStockMoves([sugar], [row(input)], countingIds());
  expect(items[0]?.m[0]).toEqual({
    id: "mv-1",
    d: "5/03",
    t: "بيع",
    qi: 0,
    qo: 1,
    ...input,
    c,
    cc,
    w,
  });
});

test("a price is set only where there is none, and in the base currency alone", () => {
  setBaseCurrency("EGP");
  const rows = [
    row({ sp: 35, cc: "EGP" }),
    row({ id: "i-oil", sp: 1.5, cc: "USD" }),
    row({ id: "i-oil", sp: 60, cc: "EGP" }),
    row({ id: "i-oil", sp: 61, cc: "EGP" }),
  ];
  const { items } = postStockMoves([oil, sugar], rows, countingIds());
  expect(items.map(({ sp }) => sp)).toEqual([60, 30]);
});
