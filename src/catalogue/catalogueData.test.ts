import { expect, test } from "vitest";

import type { ItemSection } from "../core/records/catalogue.ts";
import { businessTemplates } from "./businessTemplates.ts";
import { baseSections } from "./general/baseSections.ts";
import { buildSections, generalSections } from "./general/generalSections.ts";
import { grocerySections } from "./general/grocerySections.ts";
import { herbNames } from "./general/herbNames.ts";
import { peanutNames } from "./general/peanutNames.ts";
import { spiceNames } from "./general/spiceNames.ts";
import { roasterDriedFruitItems } from "./roaster/driedFruitItems.ts";
import { roasterCoffeeItems, roasterHerbItems, roasterTeaItems } from "./roaster/drinkItems.ts";
import { roasterLegumeItems, roasterSeedItems } from "./roaster/grainItems.ts";
import { roasterGroceryItems } from "./roaster/groceryItems.ts";
import { roasterNutItems, roasterPeanutItems } from "./roaster/nutItems.ts";
import { roasterSpiceItems, roasterSpiceMixItems } from "./roaster/spiceItems.ts";
import { roasterSnackItems, roasterSweetItems } from "./roaster/sweetItems.ts";

const repeated = (names: readonly string[]) => names.filter((name, i) => names.indexOf(name) !== i);
const template = (key: string) => businessTemplates().find(({ k }) => k === key)!;
const section = (sections: readonly ItemSection[], id: string) =>
  sections.find((each) => each.id === id)!.items;

test.each([
  ["dairy", 404],
  ["oils", 506],
  ["staples", 675],
  ["sugar", 380],
])("the section %s is written with %i names", (id, count) => {
  const names = section(grocerySections(), id);
  expect(names).toHaveLength(count);
  expect(repeated(names)).toEqual([]);
});

test.each([
  [spiceNames(), 162, ["قرنفل زنجبار"]],
  [herbNames(), 102, ["حلبة مجفف"]],
  [peanutNames(), 182, []],
])("the long lists of spices, herbs and peanuts are complete", (names, count, twice) => {
  expect(names).toHaveLength(count);
  expect(repeated(names)).toEqual(twice);
});

test("no name stands in two general sections", () => {
  const written = [...baseSections(), ...grocerySections()].flatMap(({ items }) => items);
  expect(repeated(written)).toEqual(["قرنفل زنجبار", "حلبة مجفف"]);
  expect(generalSections().flatMap(({ items }) => items)).toHaveLength(written.length - 2);
});

test("a section whose id is there already is left out, and so is a name that stood before", () => {
  const built = buildSections([
    { id: "a", name: "ب", unit: "", items: ["زيت 10", " سمن", "زيت 2"] },
    { id: "a", name: "ج", unit: "", items: ["عسل"] },
    { id: "b", name: "ا", unit: "", items: ["سمن", "", "عسل"] },
  ]);
  expect(built.map(({ id, items }) => [id, ...items])).toEqual([
    ["b", "عسل"],
    ["a", " سمن", "زيت 2", "زيت 10"],
  ]);
});

test.each([
  ["fv", [12, 24, 28, 7, 7]],
  ["furn", [8, 10, 6, 5, 7, 7, 8, 4]],
  ["re", [12, 10, 9, 9, 7, 8, 6]],
  ["adm", [13, 8, 5, 6, 7]],
  ["mlm", [8, 4, 6, 5, 4]],
  ["ph", [9, 7, 6, 5, 10, 7, 4, 6]],
  ["hos", [8, 6, 8, 4, 5, 7, 6, 7]],
  ["lab", [6, 6, 6, 5, 6, 6]],
])("the trade %s has its sections whole", (key, counts) => {
  expect(template(key).secs.map(({ items }) => items.length)).toEqual(counts);
});

test("every trade has keys, ids and names of its own", () => {
  const sections = businessTemplates().flatMap(({ secs }) => secs);
  expect(repeated(businessTemplates().map(({ k }) => k))).toEqual([]);
  expect(repeated([...sections, ...generalSections()].map(({ id }) => id))).toEqual([]);
  for (const { id, items } of sections) expect([id, ...repeated(items)]).toEqual([id]);
});

test.each([
  {
    items: roasterPeanutItems,
    count: 110,
    places: {
      1: "فول سوداني بالقشر مقاس 6/8",
      37: "فول سوداني بالقشر صيني",
      110: "زيت فول سوداني",
    },
  },
  {
    items: roasterNutItems,
    count: 133,
    places: { 2: "لوز نونباريل كاليفورنيا مقشر", 3: "لوز كارمل بالقشر" },
  },
  { items: roasterLegumeItems, count: 139 },
  { items: roasterSeedItems, count: 61 },
  { items: roasterSpiceItems, count: 164 },
  { items: roasterSpiceMixItems, count: 39 },
  {
    items: roasterCoffeeItems,
    count: 114,
    places: { 1: "بن برازيلي تحميص فاتح", 55: "بن برازيلي", 73: "بن أخضر أرابيكا" },
  },
  { items: roasterTeaItems, count: 58 },
  { items: roasterHerbItems, count: 62, places: { 1: "كركديه مجفف" } },
  { items: roasterDriedFruitItems, count: 159, places: { 32: "مشمش مجفف" } },
  {
    items: roasterGroceryItems,
    count: 548,
    places: { 65: "أرز بسمتي مطبوخ كيس 1 كيلو", 66: "زيت عباد الشمس عبوة 500 مل" },
  },
  { items: roasterSweetItems, count: 368, places: { 262: "مربى جزر" } },
])("the roasters' list $items.name has $count names in their order", ({ items, count, places }) => {
  const names = items();
  expect(names).toHaveLength(count);
  for (const [place, expected] of Object.entries(places ?? {}))
    expect(names[Number(place) - 1]).toBe(expected);
});

test("the roasters' snacks end with crisps, popcorn, water and drinks", () => {
  expect(roasterSnackItems().slice(-33, -20)).toContain("فشار ملح");
});

test("peanuts and nuts come third and fourth at the roasters, and again behind the shop's own nuts", () => {
  const { secs } = template("rst");
  expect(secs.map(({ id }) => id).slice(0, 5)).toEqual([
    "rs-leg",
    "rs-nut",
    "rs-peanut",
    "rs-nuts2",
    "rs-roast",
  ]);
  const nuts = section(secs, "rs-nut");
  expect(nuts.slice(-243)).toEqual([...roasterNutItems(), ...roasterPeanutItems()]);
});

test.each([
  ["نشا ذرة", "rs-spice", "rs-groc"],
  ["ملح هيمالايا", "rs-spice", "rs-groc"],
  ["مرق دجاج مكعبات", "rs-mix", "rs-groc"],
  ["زعتر مجفف", "rs-spice", "rs-herb"],
  ["فول سوداني بالعسل", "rs-peanut", "rs-sweet"],
  ["سحلب", "rs-dry", "rs-sweet"],
])("%s is sold in two sections of the roasters", (name, first, second) => {
  const { secs } = template("rst");
  expect(section(secs, first)).toContain(name);
  expect(section(secs, second)).toContain(name);
});
