import { expect, test } from "vitest";

import type { Party } from "../../core/records/party.ts";
import { trustLevel } from "../../core/values/balances.ts";
import {
  countLevels,
  emptyIncidentForm,
  findTrusted,
  readIncident,
  withTrustLevel,
} from "./trust.ts";

const now = new Date(2026, 2, 5);
const party = (fields: Partial<Party>): Party => ({
  id: "c-1",
  name: "أحمد",
  cur: "EGP",
  e: [],
  ...fields,
});

test.each([
  { from: { blk: true, trust: "r", wdt: "1/01" }, to: "w", level: "w", wdt: "1/01" },
  { from: { blk: true }, to: "r", level: "r", wdt: "5/03" },
  { from: { trust: "w", wdt: "1/01" }, to: "", level: "", wdt: "" },
  { from: { warn: "نصاب", trust: "y" }, to: "", level: "r", wdt: "" },
] as const)("from $from to «$to»", ({ from, to, level, wdt }) => {
  const moved = withTrustLevel(party(from), to, now);
  expect([trustLevel(moved), moved.wdt, moved.blk]).toEqual([
    level,
    wdt,
    to === "r" && "blk" in from,
  ]);
});

const parties = [
  party({ id: "1", name: "هدى", ph: "٠١٠٠-١٢٣ ٤٥٦٧", trust: "w" }),
  party({ id: "2", name: "أحمد 12", blk: true }),
  party({ id: "3", name: "باسم", ph: "0111", warn: "حذر", wlv: "y" }),
];
test.each([
  { search: "", found: ["2"] },
  { search: "احمد", found: ["2"] },
  { search: "12", found: ["2"] },
  { search: "123", found: ["1"] },
  { search: "١١١", found: ["3"] },
])("the red list searched for «$search»", ({ search, found }) => {
  expect(findTrusted(parties, "r", search).map(({ id }) => id)).toEqual(found);
});

test("every party stands on one list", () => {
  expect(countLevels(parties)).toEqual({ r: 1, y: 1, w: 1, "": 0 });
});

test("an incident needs more than its kind", () => {
  const read = (fields: object) =>
    readIncident({ ...emptyIncidentForm, ...fields }, () => "i-1", now);
  expect(read({ date: "1/1/2026", source: " " })).toBeNull();
  expect(read({ amount: "500" })).toEqual({
    id: "i-1",
    k: "late",
    d: "5/03",
    a: 500,
    s: "",
    n: "",
  });
});
