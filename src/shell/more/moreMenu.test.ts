import { expect, test } from "vitest";

import { openSections, type Section } from "../../core/navigation/sections.ts";
import { menuGroups, otherTiles } from "./moreMenu.ts";

const open = (...closed: string[]) => openSections((id) => !closed.includes(id), 0);

test("a hub's tile opens the first of its sections that may be opened", () => {
  const collection = (...closed: string[]) =>
    menuGroups(open(...closed), [])
      .flatMap(({ tiles }) => tiles)
      .find(({ title }) => title === "التحصيل")?.id;
  expect([collection(), collection("coll"), collection("coll", "dst", "due")]).toEqual([
    "coll",
    "dst",
    undefined,
  ]);
});

test("a hub of which one section may be opened is called by that section", () => {
  const titles = (...closed: string[]) =>
    menuGroups(open(...closed), []).flatMap(({ tiles }) =>
      tiles.filter(({ id }) => id === "rep" || id === "prj").map(({ title }) => title),
    );
  expect([titles(), titles("rep")]).toEqual([["التقارير"], ["المشاريع والتكاليف"]]);
});

test("what stands on the bottom bar is not offered again, and what left it comes last", () => {
  const bar = ["dash", "home", "wgh", "docs", "more"];
  expect(otherTiles(open(), bar)).toEqual([{ id: "pos", title: "الكاشير" }]);
  const [daily] = menuGroups(open(), bar);
  expect(daily?.tiles.map(({ id }) => id)).not.toContain("docs");
});

test("every section has a tile of its own or behind a hub's, but for four", () => {
  const tilesOf = (section: Section) => [
    ...menuGroups([section], []).flatMap(({ tiles }) => tiles),
    ...otherTiles([section], []),
  ];
  const without = open().filter((section) => tilesOf(section).length === 0);
  // The daily tools have a notice above the groups; the others open with the tasks, the dues and the safe.
  expect(without.map(({ id }) => id)).toEqual(["dtk", "cash", "rcv", "note"]);
});
