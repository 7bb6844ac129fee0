import { afterEach, beforeEach, expect, test, vi } from "vitest";

import type { ItemSection } from "../records/catalogue.ts";
import { type DrugIndex, searchDrugIndex } from "./drugIndex.ts";
import { copyDefaultSections, liveSections, setCatalogueSource } from "./liveSections.ts";
import { mergeSections } from "./mergeSections.ts";
import { buildSectionPool } from "./sectionPool.ts";
import { suggestCatalogItems } from "./suggestCatalogItems.ts";
import {
  addUserSections,
  applyBusinessTypeSections,
  readUserSections,
  removeUserSections,
} from "./userSections.ts";

const section = (id: string, name: string, ...items: string[]): ItemSection => ({
  id,
  name,
  unit: "كيلو",
  items,
});
const general = [
  section("dairy", "ألبان", "زبادي بالعسل 70 جم", "قشطة"),
  section("sugar", "سكر وعسل", "امتنان عسل نحل 250 جم", "عسل نحل 250 جم", "عسل أسود"),
];
const trade = { k: "fv", n: "فواكه وخضروات", secs: [section("v-leaf", "ورقيات", "جرجير", "خس")] };

const stored = new Map<string, string>();
let isFull: boolean;

beforeEach(() => {
  stored.clear();
  isFull = false;
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    removeItem: (key: string) => stored.delete(key),
    setItem(key: string, text: string) {
      if (isFull) throw new DOMException("full", "QuotaExceededError");
      stored.set(key, text);
    },
  });
  setCatalogueSource({ generalSections: () => general, businessTemplates: [trade] });
});
afterEach(() => {
  vi.unstubAllGlobals();
  setCatalogueSource({ generalSections: () => [], businessTemplates: [] });
});

test.each([
  ["nothing stored", undefined],
  ["a damaged text", "[{"],
  ["no list", '{"id":"a"}'],
  ["an empty list", "[]"],
  ["nothing sound in it", '[null, 7, {"id":"a"}, {"name":"b"}]'],
])("with %s the general sections stay in force", (_, text) => {
  if (text) stored.set("acct.secx.v1", text);
  applyBusinessTypeSections();
  expect(readUserSections()).toBeNull();
  expect(liveSections()).toBe(general);
});

test("of a damaged list all that is sound comes into force", () => {
  const list = [null, section("a", "حبوب", "فول"), { id: "b", name: "زيوت", items: "زيت" }];
  stored.set("acct.secx.v1", JSON.stringify(list));
  applyBusinessTypeSections();
  expect(liveSections()).toEqual([
    section("a", "حبوب", "فول"),
    { id: "b", name: "زيوت", unit: "", items: [] },
  ]);
  expect(suggestCatalogItems("فول")).toHaveLength(1);
  expect(suggestCatalogItems("عسل")).toEqual([]);
});

test("sections added to the general ones are stored with them, and can be taken back", () => {
  expect(addUserSections(trade.secs)).toBe(true);
  expect(liveSections()).toEqual([...general, ...trade.secs]);
  expect(readUserSections()).toEqual(liveSections());
  removeUserSections();
  expect(readUserSections()).toBeNull();
  expect(liveSections()).toBe(general);
});

test("a full device changes neither the stored list nor the one in force", () => {
  isFull = true;
  expect(addUserSections(trade.secs)).toBe(false);
  expect(liveSections()).toBe(general);
  expect(readUserSections()).toBeNull();
});

test("a copy of the general sections can be changed without them", () => {
  const copy = copyDefaultSections();
  copy[0]!.name = "";
  copy.pop();
  expect(copyDefaultSections()).toEqual(general);
});

test.each([
  {
    title: "the same id adds what is missing, trimmed names counting as the same",
    base: section("a", "زيوت", " زيت "),
    extra: [section("a", "اسم تاني", "زيت", "سمن")],
    merged: [section("a", "زيوت", " زيت ", "سمن")],
  },
  {
    title: "the same name joins, and its own id is dropped",
    base: section("a", "زيوت", "زيت"),
    extra: [section("b", "زيوت", "سمن")],
    merged: [section("a", "زيوت", "زيت", "سمن")],
  },
  {
    title: "two new ones with one id become one",
    base: section("a", "زيوت", "زيت"),
    extra: [section("b", "حبوب", "فول"), section("b", "بقول", "عدس")],
    merged: [section("a", "زيوت", "زيت"), section("b", "حبوب", "فول", "عدس")],
  },
  {
    title: "a name written twice comes twice",
    base: section("a", "زيوت"),
    extra: [section("a", "زيوت", "سمن", "سمن")],
    merged: [section("a", "زيوت", "سمن", "سمن")],
  },
])("merging: $title", ({ base, extra, merged }) => {
  expect(mergeSections([base], extra)).toEqual(merged);
});

test("a renamed section and the trade's own one with its id can both be chosen", () => {
  addUserSections([{ ...trade.secs[0]!, name: "خضرة" }]);
  const pool = buildSectionPool();
  expect(new Set(pool.map(({ id }) => id)).size).toBe(pool.length);
  expect(pool.map(({ name }) => name)).toEqual(expect.arrayContaining(["خضرة", "ورقيات"]));
});

test.each([
  ["عسل", ["عسل أسود", "عسل نحل 250 جم", "امتنان عسل نحل 250 جم", "زبادي بالعسل 70 جم"]],
  ["نحل عسل", ["عسل نحل 250 جم", "امتنان عسل نحل 250 جم"]],
  ["قَشطه", ["قشطة"]],
  ["٢٥٠", []],
  ["  ", []],
])("«%s» suggests the best names first", (query, names) => {
  expect(suggestCatalogItems(query).map(({ n }) => n)).toEqual(names);
});

test("suggestions are cut at the limit", () => {
  expect(suggestCatalogItems("عسل", 2)).toHaveLength(2);
});

const drugs: DrugIndex = {
  v: "2026-06",
  src: "",
  c: ["ANALGESIC", ""],
  r: [
    ["COLD TABS", "", "PARACETAMOL", 0],
    ["PARACETAMOL 500", "باراسيتامول", "", 1],
    ["LONG", "", "A".repeat(80), 9],
  ],
  k: ["cold tabs paracetamol", "paracetamol 500 باراسيتامول", `long ${"a".repeat(80)}`],
};

test.each([
  ["Paracetamol", ["PARACETAMOL 500", "COLD TABS"]],
  ["paracetamol tabs", ["COLD TABS"]],
  ["باراسيتامول ٥٠٠", ["PARACETAMOL 500"]],
  ["analgesic", []],
  [" ", []],
])("«%s» finds medicines by name and ingredient, not by category", (query, names) => {
  expect(searchDrugIndex(drugs, query).map(({ n }) => n)).toEqual(names);
});

test("a medicine tells its ingredient and category as far as it has them", () => {
  const info = (query: string) => searchDrugIndex(drugs, query)[0]?.info;
  expect(info("cold")).toBe("paracetamol · analgesic");
  expect(info("500")).toBe("");
  expect(info("long")).toBe("a".repeat(70));
  expect(searchDrugIndex(null, "cold")).toEqual([]);
});
