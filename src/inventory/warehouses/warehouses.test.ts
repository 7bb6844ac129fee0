/*
 * Checks the sums, lists and section rows of warehouses against three shared items. Rice lies in
 * two warehouses at two prices, tea came and went again, and salt has stock but no price. Most
 * tests read these same items, so another movement in one of them shifts the expected figures of
 * several tests. Only the last test fills the catalogue of sections, which is emptied again after
 * each test.
 */
import { afterEach, expect, test } from "vitest";

import { item, stockMove } from "../../../test/builders.ts";
import { setCatalogueSource } from "../../core/itemSections/liveSections.ts";
import { sectionNames } from "../items/sectionNames.ts";
import { searchSectionRows, sectionRows } from "./sectionRows.ts";
import { allWarehouseItems, warehouseItems } from "./warehouseRows.ts";
import {
  fullestWarehouse,
  isWarehouseInUse,
  warehouseSummary,
  withLostWarehouses,
} from "./warehouseSummary.ts";

const whs = ["main", "w-2", "w-3"].map((id) => ({ id, name: id }));
/**
 * Main holds 10 - 3 = 7 and w-2 holds 4; the USD price is the later of the two.
 */
const rice = item({
  id: "i-rice",
  name: "أرز",
  sec: "بقالة",
  m: [
    stockMove({ qi: 10, c: 5, cc: "EGP" }),
    stockMove({ qi: 4, c: 2, cc: "USD", w: "w-2", ts: Date.UTC(2026, 0, 2) }),
    stockMove({ qo: 3 }),
  ],
});
/**
 * 2 in and 2 out leave nothing in w-2, yet the movements remain.
 */
const tea = item({
  id: "i-tea",
  name: "شاي",
  m: [
    stockMove({ d: "1/03/2025", qi: 2, c: 7, w: "w-2" }),
    stockMove({ id: "mv-doc-mjh1q8zkabcd-0", qo: 2, w: "w-2" }),
  ],
});
const salt = item({ id: "i-salt", name: "ملح", m: [stockMove({ qi: 6, w: "w-2" })] });
const items = [rice, tea, salt];

test("a warehouse counts what lies there, at the last price of each item", () => {
  // One latest price holds for an item everywhere: 7 × 2 USD, although main's own goods came at 5
  // EGP.
  expect(warehouseSummary(items, "main")).toMatchObject({
    count: 1,
    value: new Map([["USD", 14]]),
  });
  // Rice gives 4 × 2 = 8; salt counts as an item but adds no value, and tea with its stock of 0
  // does neither.
  expect(warehouseSummary(items, "w-2")).toMatchObject({ count: 2, value: new Map([["USD", 8]]) });
  expect(warehouseSummary(items, "w-3")).toEqual({ count: 0, value: new Map(), last: 0 });
});

test("the last movement of a warehouse may be a posting, which writes no time stamp", () => {
  // The time is read from the middle part of the movement's id, in base 36.
  expect(warehouseSummary([tea], "w-2").last).toBe(Number.parseInt("mjh1q8zk", 36));
});

test("a warehouse with movements that come to nothing is still in use", () => {
  expect(["main", "w-2", "w-3"].map((id) => isWarehouseInUse([tea], id))).toEqual([
    false,
    true,
    false,
  ]);
});

test("goods in a warehouse that the settings lost are still told", () => {
  const ids = (kept: typeof whs) => withLostWarehouses(kept, items).map(({ id }) => id);
  expect(ids(whs)).toEqual(["main", "w-2", "w-3"]);
  // Rice and salt still lie in w-2, so it is added behind the known ones; w-3 holds nothing and
  // stays away.
  expect(ids(whs.slice(0, 1))).toEqual(["main", "w-2"]);
});

test("a transfer starts where most of the item lies, on a tie at the earlier one", () => {
  // An item without movements ties at 0 everywhere, which leaves the first warehouse.
  expect([rice, salt, item()].map((each) => fullestWarehouse(each, whs).id)).toEqual([
    "main",
    "w-2",
    "main",
  ]);
});

test("lists leave out what is not there, unless asked, and never show what never was", () => {
  const names = (list: readonly { name: string }[]) => list.map(({ name }) => name);
  expect(names(warehouseItems(items, "w-2", "", false))).toEqual(["أرز", "ملح"]);
  expect(names(warehouseItems(items, "w-2", "", true))).toEqual(["أرز", "شاي", "ملح"]);
  // Tea and salt never moved in main, so even asking for empty ones doesn't bring them.
  expect(names(warehouseItems(items, "main", "", true))).toEqual(["أرز"]);
  // The search finds the section of rice although its last letter is written differently.
  expect(names(allWarehouseItems(items, whs, "بقاله", false))).toEqual(["أرز"]);
});

const section = (name: string, names: string[]) => ({ id: name, name, unit: "كيس", items: names });
// The source outlives a test, so it is reset for the next one.
afterEach(() => setCatalogueSource({ generalSections: () => [], businessTemplates: () => [] }));

test("sections show their items, and suggest only names that are none yet", () => {
  // "ارز" is the item "أرز" in another spelling and isn't suggested; "سكّر" and "سكر" are
  // suggested once.
  const general = [section("بقالة", ["ارز", "سكر"])];
  const secs = [section("بقالة", ["سكّر", "عدس"]), section("أدوية", ["مسكن"])];
  setCatalogueSource({
    generalSections: () => general,
    businessTemplates: () => [{ k: "rst", n: "", secs }],
  });

  const rows = sectionRows(items);
  expect(rows.map(({ name, isOwn, suggested }) => [name, isOwn, suggested])).toEqual([
    ["بقالة", true, ["سكر", "عدس"]],
    ["أدوية", false, ["مسكن"]],
  ]);
  expect(searchSectionRows(rows, "أرز").map(({ name }) => name)).toEqual(["بقالة"]);
  expect(sectionNames(items).all).toEqual(["أدوية", "بقالة"]);
});
