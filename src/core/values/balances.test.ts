import { expect, test } from "vitest";

import type { LedgerEntry, Party } from "../records/party.ts";
import {
  cashBalance,
  cashWithBalances,
  ledgerWithBalances,
  partyBalance,
  partyVolume,
  trustLevel,
} from "./balances.ts";

const line = (db: number, cr: number, d = ""): LedgerEntry => ({
  id: "e",
  d,
  t: "",
  db,
  cr,
  qi: 0,
  qo: 0,
  p: 0,
});
const party = (fields: Partial<Party>): Party => ({
  id: "c",
  name: "",
  cur: "EGP",
  e: [],
  ...fields,
});

test.each([
  {
    name: "binary errors do not add up",
    e: [line(0.1, 0), line(0.2, 0), line(0, 0.3)],
    balances: [0.1, 0.3, 0],
  },
  { name: "every line is rounded", e: [line(0.125, 0), line(0.125, 0)], balances: [0.13, 0.26] },
  { name: "an empty ledger", e: [], balances: [] },
])("balances: $name", ({ e, balances }) => {
  const owner = party({ e });
  expect(ledgerWithBalances(owner).map(({ bal }) => bal)).toEqual(balances);
  expect(partyBalance(owner)).toBe(balances.at(-1) ?? 0);
});

test("a cash box runs like a ledger", () => {
  const e = [0.1, 0.2, -0.3].map((sum) => ({
    id: "e",
    d: "",
    t: "",
    inn: Math.max(sum, 0),
    out: Math.max(-sum, 0),
  }));
  const box = { id: "k", name: "", cur: "EGP", e };
  expect(cashWithBalances(box).map(({ bal }) => bal)).toEqual([0.1, 0.3, 0]);
  expect(cashBalance(box)).toBe(0);
});

test("volume counts a customer's sales and a supplier's purchases", () => {
  const e = [line(100, 0, "1/1"), line(0, 40, "2/1"), line(50, 0, "")];
  expect(partyVolume(party({ e }))).toEqual({ v: 150, n: 2, last: "2/1" });
  expect(partyVolume(party({ e, k: "s" }))).toEqual({ v: 40, n: 1, last: "2/1" });
});

test.each<[Partial<Party>, string]>([
  [{ blk: true, trust: "w" }, "r"],
  [{ trust: "w", warn: "بيتأخر" }, "w"],
  [{ warn: "بيتأخر" }, "r"],
  [{ warn: "بيتأخر", wlv: "y" }, "y"],
  [{}, ""],
])("%o has the trust level %s", (fields, level) => {
  expect(trustLevel(party(fields))).toBe(level);
});
