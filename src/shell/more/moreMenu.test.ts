import { expect, test } from "vitest";

import { type Section } from "../../core/navigation/sections.ts";
import { type SectionId, sectionTitles } from "../../core/navigation/sectionTitles.ts";
import { menuGroups, otherTiles } from "./moreMenu.ts";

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
