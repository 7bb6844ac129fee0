/*
 * Checks the section lists from merging to searching, on a small catalogue of two general sections
 * and one trade. The list in force is module state that outlives a test: `setLiveSections` changes
 * it, and the index of names, the pool and the test for own names all read it. Setting the
 * catalogue source before each test also drops an installed list, so no test inherits one.
 */
import { beforeEach, describe, expect, test } from "vitest";

import type { ItemSection } from "../records/catalogue.ts";
import { type DrugIndex, searchDrugIndex } from "./drugIndex.ts";
import { isOwnSection } from "./isOwnSection.ts";
import {
  copyDefaultSections,
  liveSections,
  setCatalogueSource,
  setLiveSections,
} from "./liveSections.ts";
import { mergeSections } from "./mergeSections.ts";
import { buildSectionPool } from "./sectionPool.ts";
import { suggestCatalogItems } from "./suggestCatalogItems.ts";

const section = (id: string, name: string, items: string[], unit = ""): ItemSection => ({
  id,
  name,
  unit,
  items,
});

const general = [
  section("dairy", "ألبان", ["زبادي بالعسل 70 جم", "قشطة"], "علبة"),
  section("sugar", "سكر وعسل", [
    "امتنان عسل نحل برسيم 250 جم",
    "عسل نحل برسيم 250 جم",
    "عسل نحل 1 كجم",
    "أرز مصري 1 كجم",
  ]),
];
const trades = [{ k: "t", n: "تجارة", secs: [section("v-leaf", "ورقيات", ["خس", "جرجير"])] }];

beforeEach(() => {
  setCatalogueSource({ generalSections: () => general, businessTemplates: () => trades });
});

// «ألبان» is built in through the live list, «ورقيات» through a trade although it is not live.
// «عهدة كريم» is in no list at all and so counts as the user's own, as does a section whose id
// begins with "sec-".
test("a section of the user's own keeps its name in every language", () => {
  setLiveSections([...general, section("sec-1", "الموردين", [])]);
  const names = ["الموردين", "عهدة كريم", "ألبان", "ورقيات", "بدون قسم"];
  expect(names.filter(isOwnSection)).toEqual(["الموردين", "عهدة كريم"]);
  setLiveSections();
});

// Hamza, vowel marks and the final ه or ة make no difference, and words may stand in any order. An
// Arabic digit does not find the Latin one here, so «١ كجم» gives nothing although a name holds "1
// كجم".
test.each([
  // Begins with the query, then a word that does, then the query inside a word; shorter names first.
  [
    "عسل",
    ["عسل نحل 1 كجم", "عسل نحل برسيم 250 جم", "امتنان عسل نحل برسيم 250 جم", "زبادي بالعسل 70 جم"],
  ],
  ["ارز", ["أرز مصري 1 كجم"]],
  ["قَشطه", ["قشطة"]],
  ["جم برسيم", ["عسل نحل برسيم 250 جم", "امتنان عسل نحل برسيم 250 جم"]],
  ["١ كجم", []],
  ["  ", []],
])("typing «%s» suggests the names that hold it, best first", (query, expected) => {
  expect(suggestCatalogItems(query).map(({ n }) => n)).toEqual(expected);
});

// The user's list is taken as it is, with its order, its double item and its empty section. The
// general sections are not searched beside it.
test("a list of one's own takes the place of the general sections until it is empty", () => {
  const own = [section("b", "ب", ["لبن", "لبن"]), section("a", "ا", [])];
  setLiveSections(own);
  expect(liveSections()).toEqual(own);
  expect(suggestCatalogItems("عسل")).toEqual([]);
  setLiveSections([]);
  // The suggestion carries the section object itself, not a copy.
  expect(suggestCatalogItems("عسل", 1)[0]?.sec).toBe(general[1]);
  expect(copyDefaultSections()).toEqual(general);
});

describe("merging sections", () => {
  test.each([
    ["a name is compared without its outer blanks", [" زيت "], ["زيت", "سمن"], [" زيت ", "سمن"]],
    ["a name that the new section holds twice comes twice", [], ["سمن", "سمن"], ["سمن", "سمن"]],
  ])("%s", (_, base, extra, expected) => {
    // The added section has no name but the same id, so it joins by id, and the name and unit of
    // the section already there stay. Only names held before the merge are left out, which is why
    // a double within the new items survives.
    const merged = mergeSections([section("o", "زيوت", base, "كرتونة")], [section("o", "", extra)]);
    expect(merged).toEqual([section("o", "زيوت", expected, "كرتونة")]);
  });

  // «زيوت» joins by name although the ids differ, and keeps the id "mine". The third section finds
  // "n" by id, because the second was already put into the result.
  test("a section joins one of its name, or the one that came just before", () => {
    const base = [section("mine", "زيوت", [])];
    const extra = [
      section("o", "زيوت", ["زيت"]),
      section("n", "جديد", []),
      section("n", "", ["س"]),
    ];
    expect(mergeSections(base, extra)).toEqual([
      section("mine", "زيوت", ["زيت"]),
      section("n", "جديد", ["س"]),
    ]);
    // The match is replaced by a new object, so the caller's section is still empty.
    expect(base[0]!.items).toEqual([]);
  });
});

// Both sections carry the id "v-leaf" under different names. The live one comes first and keeps
// it; the trade's becomes "v-leaf+", so a choice by id stays unambiguous.
test("a renamed section and the trade's own section of its id can both be chosen", () => {
  setLiveSections([section("v-leaf", "خضرة", ["شبت"], "حزمة")]);
  const pool = buildSectionPool();
  expect(pool.map(({ name }) => name).slice(0, 2)).toEqual(["خضرة", "ورقيات"]);
  expect(new Set(pool.map(({ id }) => id)).size).toBe(pool.length);
});

// The live section comes before the trade's of the same name, so its id and unit win; the trade
// adds only «جرجير», since «خس» is there already.
test("the pool joins sections by name, sorts their items and ends with the medicines", () => {
  setLiveSections([section("x", "ورقيات", ["شبت", "خس"], "ربطة")]);
  const pool = buildSectionPool();
  expect(pool[0]).toEqual(section("x", "ورقيات", ["جرجير", "خس", "شبت"], "ربطة"));
  expect(pool.map(({ id }) => id)).toEqual(["x", "ph-db"]);
  // The pool is kept as long as the live list is the same object, so a second call gives the same
  // array.
  expect(buildSectionPool()).toBe(pool);
});

describe("searching medicines", () => {
  // The keys are written by hand because the search reads only `k` to find rows; `loadDrugIndex`
  // would have added them.
  const index: DrugIndex = {
    v: "2026-06",
    src: "",
    c: ["ANALGESIC", ""],
    r: [
      ["COLD MIX", "", "Paracetamol", 0],
      ["PARACETAMOL 500", "", "", 1],
      ["LONG", "", "X".repeat(80), 0],
    ],
    k: ["cold mix paracetamol", "paracetamol 500", "long xxxx"],
  };

  // "PARACETAMOL 500" comes before "COLD MIX", which stands earlier in the list, because its key
  // begins with the word. Categories are shown but are not part of a key, so "analgesic" finds
  // nothing. Ingredient and category together are cut at 70 characters.
  test.each([
    ["PARACETAMOL", ["PARACETAMOL 500: ", "COLD MIX: paracetamol · analgesic"]],
    ["mix para", ["COLD MIX: paracetamol · analgesic"]],
    ["٥٠٠", ["PARACETAMOL 500: "]],
    ["long", [`LONG: ${"x".repeat(70)}`]],
    ["analgesic", []],
    [" ", []],
  ])("«%s»", (query, expected) => {
    expect(searchDrugIndex(index, query).map(({ n, info }) => `${n}: ${info}`)).toEqual(expected);
  });

  test("an index that has not been read finds nothing", () => {
    expect(searchDrugIndex(null, "para")).toEqual([]);
  });
});
