import { expect, test } from "vitest";

import { countingIds, item, stockMove } from "../../../test/builders.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { applyEdit, formOf, hasOtherName, isUnchanged, type ItemEditForm } from "./itemEdit.ts";
import { baseItems, filterItems, type ItemListFilter, noFilter, statusCounts } from "./itemList.ts";
import { blankItem, buildNewItem, missingSectionItems } from "./newItem.ts";

const stock = (qi: number, fields = {}) => [stockMove({ qi, ...fields })];
const items: StockItem[] = [
  item({ id: "i-oil", name: "زيت ذرة", unit: "زجاجة", min: 5, m: stock(5), bc: "6221", ts: 5 }),
  item({
    id: "i-tea",
    name: "شاي 40",
    unit: "علبة",
    min: 5,
    m: stock(40, { w: "w-2" }),
    sec: "مشروبات",
  }),
  item({ id: "i-rice", name: "أرز", unit: "كيس", m: [], ts: 9 }),
  item({ id: "i-salt", name: "ملح", unit: "كيس", min: 3, m: stock(-2), ts: 1 }),
];
const found = (search: string, filter: Partial<ItemListFilter> = {}) =>
  filterItems(baseItems(items, "all"), search, { ...noFilter, ...filter }).map(({ id }) => id);

test.each<[string, string, Partial<ItemListFilter>, string[]]>([
  ["by name", "", {}, ["i-rice", "i-oil", "i-tea", "i-salt"]],
  ["without regard to the alef", "ارز", {}, ["i-rice"]],
  ["in either digit", "شاي ٤٠", {}, ["i-tea"]],
  ["by a part of the barcode", "622", {}, ["i-oil"]],
  ["at its level is low", "", { st: "low" }, ["i-oil"]],
  ["below nothing is out", "", { st: "out" }, ["i-rice", "i-salt"]],
  ["as one warehouse sees it", "", { st: "ok", w: "w-2" }, ["i-tea"]],
  ["most first", "", { o: "hi" }, ["i-tea", "i-oil", "i-rice", "i-salt"]],
  ["least of a unit first", "", { u: "كيس", o: "lo" }, ["i-salt", "i-rice"]],
])("items are found %s", (_, search, filter, ids) => {
  expect(found(search, filter)).toEqual(ids);
});

test("an item that was sold last comes before one that was edited", () => {
  const sale = stockMove({ id: "mv-doc-mjh1q8zkabcd-0", qo: 1 }); // written by a posting: the time lies in the id
  const sold = item({ id: "i-sold", name: "ب", m: [sale] });
  const edited = item({ id: "i-edited", name: "أ", ts: Date.UTC(2024, 0, 1) });
  const order = filterItems([edited, sold], "", { ...noFilter, o: "new" });
  expect(order.map(({ id }) => id)).toEqual(["i-sold", "i-edited"]);
});

test("the counts of a warehouse are those of its own stock", () => {
  expect(statusCounts(items, "")).toEqual({ all: 4, ok: 1, low: 1, out: 2 });
  expect(statusCounts(items, "w-2")).toEqual({ all: 4, ok: 1, low: 0, out: 3 });
});

const now = new Date(2026, 2, 5, 9);

test.each([
  { typed: { price: "٢٤٫٥", quantity: "1,250" }, sp: 24.5, stock: 1250 },
  { typed: { price: "مش عارف", quantity: "" }, sp: undefined, stock: undefined },
  { typed: { price: "-5", quantity: "-3" }, sp: undefined, stock: undefined },
])("a new item with $typed", ({ typed, sp, stock: quantity }) => {
  const form = { ...blankItem, name: "  بن محوج ", ...typed };
  const made = buildNewItem(form, "مشروبات", now, countingIds());
  expect(made).toMatchObject({ id: "i-n1", name: "بن محوج", sec: "مشروبات", ts: now.getTime() });
  expect(made.sp).toBe(sp);
  expect(made.m.map(({ d, t, qi }) => [d, t, qi])).toEqual(
    quantity ? [["5/03", "رصيد أول المدة", quantity]] : [],
  );
  expect("bc" in made).toBe(false);
});

test("a whole section adds only the names that are not there, each once", () => {
  const section = { id: "s", name: "بقالة", unit: "كيس", items: ["ملح", "سكر", "سكر", "أرز "] };
  const added = missingSectionItems(items, section, countingIds());
  expect(added).toEqual([{ id: "i-n1", name: "سكر", unit: "كيس", m: [], sec: "بقالة" }]);
});

const blocked = item({ sp: 10, bc: "6221", min: 4, nt: "غالي", blk: true, wt: true, m: stock(3) });

test.each<[string, Partial<ItemEditForm>, Partial<StockItem>]>([
  ["blank fields go", { p: "", b: " ", mn: "0", nt: "" }, {}],
  [
    "numbers are read as typed",
    { p: "١٢٫٥", mn: "3" },
    { sp: 12.5, min: 3, bc: "6221", nt: "غالي" },
  ],
])("when an item is edited, %s, and all else stays", (_, typed, left) => {
  const { name, unit, id, m } = blocked;
  const edited = applyEdit(blocked, { ...formOf(blocked), ...typed }, 77);
  expect(edited).toEqual({ id, name, unit, m, blk: true, wt: true, ts: 77, ...left });
});

test("a form that means the same as the item has nothing to save", () => {
  expect(isUnchanged(blocked, { ...formOf(blocked), p: "10.0", b: " 6221 " })).toBe(true);
  expect(isUnchanged(blocked, { ...formOf(blocked), n: `${blocked.name} ` })).toBe(false);
});

test.each([
  ["ارز", true],
  ["أُرز  ", true],
  ["أرز بسمتي", false],
  ["", false],
])("the new name %j meets another item: %s", (name, isTaken) => {
  expect(hasOtherName(items, "i-oil", name)).toBe(isTaken);
  expect(hasOtherName(items, "i-rice", name)).toBe(false);
});
