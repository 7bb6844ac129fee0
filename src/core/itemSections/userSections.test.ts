/*
 * Checks how the user's own sections are read from storage, put in force and taken back. A map
 * stands in for the browser's storage, so a test can plant any text under the list's key or let
 * writes fail. Most checks then compare two things that must agree: what `readUserSections` finds
 * stored and what `liveSections` has in force.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import type { ItemSection } from "../records/catalogue.ts";
import { liveSections, setCatalogueSource } from "./liveSections.ts";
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
const general = [section("sugar", "سكر وعسل", "عسل نحل", "عسل أسود")];
const added = [section("v-leaf", "ورقيات", "جرجير", "خس")];

const stored = new Map<string, string>();
let isFull: boolean;

beforeEach(() => {
  stored.clear();
  isFull = false;
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    removeItem: (key: string) => stored.delete(key),
    setItem(key: string, text: string) {
      // Fails as a browser does when its storage is full.
      if (isFull) throw new DOMException("full", "QuotaExceededError");
      stored.set(key, text);
    },
  });
  // This also clears the list that an earlier test left in force.
  setCatalogueSource({ generalSections: () => general, businessTemplates: () => [] });
});
afterEach(() => vi.unstubAllGlobals());

// The third text is sound JSON but no array; in the last one each entry lacks an id or a name, so
// nothing remains and the result is null, not an empty list.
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

// An entry without a text as id and name is dropped, while a wrong `items` or a missing unit only
// becomes empty.
test("of a damaged list all that is sound comes into force", () => {
  const list = [null, section("a", "حبوب", "فول"), { id: "b", name: "زيوت", items: "زيت" }];
  stored.set("acct.secx.v1", JSON.stringify(list));
  applyBusinessTypeSections();
  expect(liveSections()).toEqual([
    section("a", "حبوب", "فول"),
    { id: "b", name: "زيوت", unit: "", items: [] },
  ]);
  expect(suggestCatalogItems("فول")).toHaveLength(1);
});

// With nothing stored, the first addition starts from a copy of the general sections, so they stay
// visible beside the new one.
test("sections added to the general ones are stored with them, and can be taken back", () => {
  expect(addUserSections(added)).toBe(true);
  expect(liveSections()).toEqual([...general, ...added]);
  expect(readUserSections()).toEqual(liveSections());
  removeUserSections();
  expect(readUserSections()).toBeNull();
  expect(liveSections()).toBe(general);
});

// Storing comes before putting in force, so a refused write leaves both as they were.
test("a full device changes neither the stored list nor the one in force", () => {
  isFull = true;
  expect(addUserSections(added)).toBe(false);
  expect(liveSections()).toBe(general);
  expect(readUserSections()).toBeNull();
});
