import { beforeEach, expect, test } from "vitest";

import { loggedInUser } from "../../core/access/currentUser.ts";
import { iconPaths } from "../../core/icons/iconPaths.ts";
import { canOpenSection, effectiveSection, openSections } from "../../core/navigation/sections.ts";
import { sectionTable } from "../../core/navigation/sectionTable.ts";
import type { UserRecord } from "../../core/records/access.ts";
import { hubTabs, isSideCurrent, isTabCurrent, sideGroups, tabBarEntries } from "./navRules.ts";

const staff = (...perms: string[]) =>
  loggedInUser.set({
    id: "u-1",
    name: "سمير",
    u: "samir",
    s: "",
    h: "",
    role: "staff",
    perms,
  } satisfies UserRecord);

beforeEach(() => loggedInUser.set(null));

const canOpen = (id: string) => canOpenSection(id, {});

test.each([
  { rights: ["pos"], asked: "dash", shown: "pos" },
  { rights: ["rep", "tre"], asked: "cash", shown: "dash" },
  { rights: ["inv"], asked: "set", shown: "inv" },
  { rights: ["inv"], asked: "wh", shown: "wh" },
  { rights: ["del"], asked: "dash", shown: "more" },
] as const)("a user with $rights who asks for $asked sees $shown", ({ rights, asked, shown }) => {
  staff(...rights);
  expect(effectiveSection(asked, canOpen)).toBe(shown);
});

test("a section opens to those who have its right, to everybody, or to the administrator alone", () => {
  staff("parties");
  expect(["stmt", "wh", "find", "usr"].map(canOpen)).toEqual([true, false, true, false]);
});

test("a feature that is off is closed, except what would lock the user out; what is no section never opens", () => {
  const off = { inv: true, set: true, dash: true, more: true };
  expect(["inv", "set", "dash", "more"].map((id) => canOpenSection(id, off))).toEqual([
    false,
    true,
    true,
    true,
  ]);
  expect(["br", "toString"].some(canOpen)).toBe(false);
});

test("every section is reached by the side navigation or through the stock", () => {
  const linked = sideGroups(openSections(canOpen, 0)).flatMap(({ sections }) =>
    sections.map(({ id }) => id),
  );
  expect(new Set([...linked, "wh", "csg", "pl", "lbl", "prod", "stmt", "more"])).toEqual(
    new Set(Object.keys(sectionTable)),
  );
  expect(linked).toHaveLength(new Set(linked).size);
  expect(isSideCurrent("inv", "pl") && isSideCurrent("ledger", "stmt")).toBe(true);
});

test("every section has an icon", () => {
  expect(Object.keys(sectionTable).filter((id) => !iconPaths[id])).toEqual([]);
});

test.each([
  {
    bar: undefined,
    rights: ["rep", "parties", "wgh", "cash"],
    tabs: ["dash", "home", "wgh", "cash", "more"],
  },
  { bar: ["inv"], rights: ["rep", "pos"], tabs: ["dash", "pos", "more"] },
  {
    bar: ["rep", "hr", "chq", "docs", "inv", "due"],
    rights: ["rep", "chq", "docs", "inv", "parties"],
    tabs: ["rep", "hr", "chq", "docs", "inv", "due"],
  },
])("a bar of $bar for rights $rights shows $tabs", ({ bar, rights, tabs }) => {
  staff(...rights);
  expect(tabBarEntries(bar, canOpen).map(({ id }) => id)).toEqual(tabs);
});

test("who may only open the safe reaches it by the cash tab", () => {
  staff("rep", "tre");
  const entries = tabBarEntries(undefined, canOpen);
  expect(entries.find(({ id }) => id === "cash")?.target).toBe("tre");
  expect(isTabCurrent("cash", "tre", entries)).toBe(true);
  expect([isTabCurrent("more", "set", entries), isTabCurrent("more", "dash", entries)]).toEqual([
    true,
    false,
  ]);
});

test("related sections share tabs only when there are two to choose from", () => {
  expect(hubTabs("mkt", openSections(canOpen, 0))?.tabs.map(({ label }) => label)).toEqual([
    "أسعار الصرف",
    "عملات ومعادن",
  ]);
  staff("wgh");
  expect(hubTabs("mkt", openSections(canOpen, 0))).toBeNull();
});
