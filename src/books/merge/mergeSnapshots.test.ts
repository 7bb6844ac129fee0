import { expect, test } from "vitest";

import { defaultSettings, type Settings } from "../../core/records/settings.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import { rateName } from "./mergeRates.ts";
import { type MergeRules, mergeSnapshots } from "./mergeSnapshots.ts";
import type { SyncSnapshot } from "./syncSnapshot.ts";

const rules: MergeRules = {
  customers: { merge: "fields" },
  deals: { merge: "lists" },
  docs: { merge: "whole" },
  urs: { merge: "whole" },
  chat: { merge: "whole", newest: 2 },
  act: { merge: "whole", newest: 2 },
  rates: { merge: "dates" },
};

type Side = Partial<Omit<SyncSnapshot, "lists">> & { lists?: SyncSnapshot["lists"] };
const side = (fields: Side): SyncSnapshot => ({
  lists: {},
  tomb: {},
  mod: 0,
  set: defaultSettings,
  ...fields,
});
const merged = (ours: Side, theirs: Side) => mergeSnapshots(side(ours), side(theirs), rules);
const rate = (d: string, EGP: number) => ({ d, EGP, KWD: 0 });
const typedAt = (...rates: [StoredRecord, time: number][]) =>
  Object.fromEntries(rates.map(([record, time]) => [rateName(record), time]));

test.each<{ name: string; field: string; ours: Side; theirs: Side; gives: unknown }>([
  {
    name: "an account changed on both sides keeps the fields and lines of both",
    field: "customers",
    ours: {
      mod: 5,
      lists: { customers: [{ id: "c", name: "قديم", ph: "010", e: [{ id: "e1" }] }] },
    },
    theirs: { mod: 9, lists: { customers: [{ id: "c", name: "جديد", e: [{ id: "e2" }] }] } },
    gives: [{ id: "c", name: "جديد", ph: "010", e: [{ id: "e1" }, { id: "e2" }] }],
  },
  {
    name: "the record changed later counts, though its device was changed earlier",
    field: "docs",
    ours: { mod: 5, chg: { a: 4 }, lists: { docs: [{ id: "a", st: "new" }] } },
    theirs: { mod: 9, chg: { b: 9 }, lists: { docs: [{ id: "a", st: "done" }] } },
    gives: [{ id: "a", st: "new" }],
  },
  {
    name: "without times of records the device changed later counts",
    field: "docs",
    ours: { mod: 5, chg: { a: 4 }, lists: { docs: [{ id: "a", st: "new" }] } },
    theirs: { mod: 9, lists: { docs: [{ id: "a", st: "done" }] } },
    gives: [{ id: "a", st: "done" }],
  },
  {
    name: "a user whom only a merged file stopped goes on, one stopped by hand doesn't",
    field: "urs",
    ours: {
      chg: { a: 4, c: 6 },
      lists: { urs: [{ id: "a", off: true }, { id: "b" }, { id: "c", off: true }] },
    },
    theirs: {
      mod: 9,
      chg: { a: 4, c: 5 },
      lists: { urs: [{ id: "a" }, { id: "b", off: true }, { id: "c" }] },
    },
    gives: [{ id: "a" }, { id: "b" }, { id: "c", off: true }],
  },
  {
    name: "cost lines added to one deal on both sides both stay",
    field: "deals",
    ours: { lists: { deals: [{ id: "d", costs: [{ id: "x1" }] }] } },
    theirs: { lists: { deals: [{ id: "d", costs: [{ id: "x2" }] }] } },
    gives: [{ id: "d", costs: [{ id: "x1" }, { id: "x2" }] }],
  },
  {
    name: "a removed line goes on both sides, a line of a document that names a removed item stays",
    field: "docs",
    ours: { tomb: { i: 3, a: 3 }, lists: { docs: [{ id: "b", lines: [{ id: "i", n: "زيت" }] }] } },
    theirs: { lists: { docs: [{ id: "a" }, { id: "b", lines: [{ id: "i", n: "زيت" }] }] } },
    gives: [{ id: "b", lines: [{ id: "i", n: "زيت" }] }],
  },
  {
    name: "a removal of which only the mark was stored is made up for",
    field: "docs",
    ours: { tomb: { a: 3 }, lists: { docs: [{ id: "a" }, { id: "b" }] } },
    theirs: { tomb: { a: 3 }, lists: { docs: [{ id: "b" }] } },
    gives: [{ id: "b" }],
  },
  {
    name: "a record that came back after its removal stays",
    field: "docs",
    ours: { tomb: { a: 3 } },
    theirs: { tomb: { a: -4 }, lists: { docs: [{ id: "a" }] } },
    gives: [{ id: "a" }],
  },
  {
    name: "only the newest messages are kept, in order",
    field: "chat",
    ours: {
      lists: {
        chat: [
          { id: "a", t: 3 },
          { id: "b", t: 1 },
        ],
      },
    },
    theirs: { lists: { chat: [{ id: "c", t: 2 }] } },
    gives: [
      { id: "c", t: 2 },
      { id: "a", t: 3 },
    ],
  },
  {
    name: "the log keeps lines whose ids were removed",
    field: "act",
    ours: { tomb: { a: 3 } },
    theirs: { lists: { act: [{ id: "a", t: 1 }] } },
    gives: [{ id: "a", t: 1 }],
  },
  {
    name: "the newest rate stays the last",
    field: "rates",
    ours: { mod: 1, lists: { rates: [rate("1/1/2026", 50), rate("5/1/2026", 52)] } },
    theirs: { mod: 2, lists: { rates: [rate("1/1/2026", 49), rate("3/1/2026", 51)] } },
    gives: [rate("1/1/2026", 49), rate("3/1/2026", 51), rate("5/1/2026", 52)],
  },
  {
    name: "undated rates only meet their equals, and keep their places",
    field: "rates",
    ours: { lists: { rates: [rate("", 50), rate("", 52)] } },
    theirs: { lists: { rates: [rate("", 50), rate("", 51), rate("", 52)] } },
    gives: [rate("", 50), rate("", 51), rate("", 52)],
  },
  {
    name: "of rates typed on two devices the later one is the last",
    field: "rates",
    ours: { chg: typedAt([rate("", 50), 3]), lists: { rates: [rate("", 50)] } },
    theirs: {
      chg: typedAt([rate("", 50), 1], [rate("", 51), 2]),
      lists: { rates: [rate("", 50), rate("", 51)] },
    },
    gives: [rate("", 51), rate("", 50)],
  },
])("$name", ({ field, ours, theirs, gives }) => {
  expect(merged(ours, theirs).snapshot.lists[field]).toEqual(gives);
});

test.each([
  ["customers", { name: "قديم", ph: "010", e: [] }, { name: "جديد", nt: "9", e: [] }],
  ["deals", { t: "شاي", costs: [{ id: "z" }] }, { t: "بن", costs: [{ id: "b" }] }],
  ["docs", { no: "7" }, { no: "7", box: "k" }],
])("of two changes of one time in %s both devices keep the same", (field, one, other) => {
  const sideWith = (fields: object): Side => ({
    lists: { [field]: [{ id: "a", ...fields }] },
    chg: { a: 5 },
    mod: 9,
  });
  const here = merged(sideWith(one), sideWith(other)).snapshot;
  const there = merged(sideWith(other), here);
  expect(there.isNewToThem).toBe(false);
  expect(there.snapshot.lists[field]).toEqual(here.lists[field]);
});

test("equal books in another order are nothing new to anybody, and stay the same objects", () => {
  const customers = [
    {
      id: "a",
      e: [
        { id: "e1", db: 1 },
        { id: "e2", db: 2 },
      ],
    },
    { id: "b", e: [] },
  ];
  const other = [
    { e: [], id: "b" },
    {
      id: "a",
      e: [
        { id: "e2", db: 2 },
        { db: 1, id: "e1" },
      ],
    },
  ];
  const { snapshot, isNewToUs, isNewToThem } = merged(
    { lists: { customers } },
    { lists: { customers: other }, chg: {} },
  );
  expect([isNewToUs, isNewToThem]).toEqual([false, false]);
  expect(snapshot.lists.customers).toBe(customers);
});

test("rates that an older program put in another order are no news either", () => {
  const [slip, right] = [rate("", 500), rate("", 50)];
  const chg = typedAt([slip, 2], [right, 3]);
  const { snapshot, isNewToUs, isNewToThem } = merged(
    { chg, lists: { rates: [slip, right] } },
    { chg, lists: { rates: [right, slip] } },
  );
  expect([isNewToUs, isNewToThem]).toEqual([false, false]);
  expect(snapshot.lists.rates).toEqual([slip, right]);
});

test("settings of the later change keep the branches, projects and currencies of both sides", () => {
  const settings = (fields: object) => ({ ...defaultSettings, ...fields }) as Settings;
  const ours = settings({
    od: 10,
    br: [
      { id: "1", name: "المعادي" },
      { id: "2", name: "طنطا" },
    ],
    cur: { SAR: { n: "ريال" } },
  });
  const theirs = settings({
    od: 20,
    prj: [{ id: "1", name: "فيلا" }],
    cur: { AED: { n: "درهم" } },
    ct: { def: 45, per: { c: 7 }, ov: {} },
  });
  const { snapshot } = merged(
    { set: ours, mod: 9, chg: { set: 3 } },
    { set: theirs, mod: 5, chg: { set: 4 }, tomb: { "set:br:2": 4 } },
  );
  expect(snapshot.set).toEqual({
    ...theirs,
    br: [{ id: "1", name: "المعادي" }],
    cur: { SAR: { n: "ريال" }, AED: { n: "درهم" } },
  });
});

test.each([
  { what: "that nobody touched", chg: { "c-1": 9 }, name: "بقالة النيل" },
  { what: "that were emptied since", chg: { set: 9 }, name: "" },
])("of a newer device's empty settings only those $what give way", ({ chg, name }) => {
  const co = { ...defaultSettings.co, name: "بقالة النيل" };
  const typed = { mod: 5, chg: {}, set: { ...defaultSettings, co } };
  const empty = { mod: 9, chg };
  expect(merged(empty, typed).snapshot.set.co.name).toBe(name);
  expect(merged(typed, empty).snapshot.set.co.name).toBe(name);
});
