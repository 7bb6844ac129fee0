import { expect, test } from "vitest";

import { entry, item, party } from "../../../test/builders.ts";
import { type Section } from "../../core/navigation/sections.ts";
import { type SectionId, sectionTitles } from "../../core/navigation/sectionTitles.ts";
import { menuGroups, otherTiles, searchItems, searchParties, searchSections } from "./moreMenu.ts";

const open = (...closed: SectionId[]): Section[] =>
  Object.entries(sectionTitles)
    .map(([id, title]) => ({ id: id as SectionId, title }))
    .filter(({ id }) => !closed.includes(id));

test("a hub's tile opens the first of its sections that may be opened", () => {
  const collection = (...closed: SectionId[]) =>
    menuGroups(open(...closed), [])
      .flatMap(({ tiles }) => tiles)
      .find(({ title }) => title === "التحصيل")?.id;
  expect([collection(), collection("coll"), collection("coll", "dst", "due")]).toEqual([
    "coll",
    "dst",
    undefined,
  ]);
});

test("what stands on the bottom bar is not offered again, and what left it comes last", () => {
  const bar = ["dash", "home", "wgh", "docs", "more"];
  expect(otherTiles(open(), bar)).toEqual([{ id: "pos", title: "الكاشير" }]);
  const [daily] = menuGroups(open(), bar);
  expect(daily?.tiles.map(({ id }) => id)).not.toContain("docs");
});

test.each([
  { query: "خزينة", first: "الخزينة والبنوك", score: 0 },
  { query: "زباين", first: "العملاء", score: 1 },
  { query: "أزرار الرئيسية", first: "أزرار الصفحة الرئيسية", score: 1 },
  { query: "باسورد حماية", first: "حماية البرنامج والمستخدمين", score: 1 },
  { query: "zoom", first: "تكبير الشاشة", score: 2 },
  { query: "  ", first: undefined, score: undefined },
])("a search for '$query' begins with $first", ({ query, first, score }) => {
  const [best] = searchSections(query, open());
  expect([best?.title, best?.score]).toEqual([first, score]);
});

test("places of a closed section are not found", () => {
  expect(searchSections("اللغة", open("set"))).toEqual([]);
});

test("names that begin with the query come before sections, with the balance and the stock", () => {
  const debtor = party({ e: [entry({ db: 1250 })] });
  expect(searchParties("أحم", [debtor])).toMatchObject([
    { title: "أحمد", place: "عميل · 1,250 ج", score: 0.5 },
  ]);
  expect(searchItems("سك", [item()])).toMatchObject([
    { title: "سكر", place: "صنف · الرصيد 0 كيلو", score: 0.6 },
  ]);
});
