/*
 * Checks the archive of old years on one small ledger: which year an entry belongs to, which year
 * is offered, and that taking entries out and putting them back moves no balance. Most tests call
 * archRun and hand its text, parsed again, to archUndo, so the JSON form is tested along with the
 * entries. The shop list is shared, and later expectations compare against it, so nothing may
 * change it in place.
 */
import { expect, test } from "vitest";

import { entry, party } from "../../../test/builders.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import {
  archBal,
  archBlocks,
  type ArchivedEntries,
  archRun,
  archUndo,
  entriesWithoutYear,
  entryYear,
} from "./yearArchive.ts";

/**
 * Built in local time, because entryYear reads the year of a time with getFullYear; month 2 is
 * March.
 */
const march2021 = new Date(2021, 2, 5).getTime();

// Only two-digit years get 2000 added, so "123" stays the year 123. A date without a year falls
// back to the time, and without one to null.
test.each([
  [{ d: "1/2/24" }, 2024],
  [{ d: "01-02-2019" }, 2019],
  [{ d: " 3.4.123 " }, 123],
  [{ d: "3/4", ts: march2021 }, 2021],
  [{ d: "3/4" }, null],
])("%o belongs to %s", (fields, year) => {
  expect(entryYear(fields)).toBe(year);
});

const dated = (id: string, d: string, fields: Partial<LedgerEntry> = {}) =>
  entry({ id, d, db: 100, ...fields });

/**
 * The year 2021 holds three entries in two accounts: e-2 by its date, e-3 by its time and e-6 by
 * its two-digit year. e-4 names no year at all.
 */
const shop = [
  party({
    e: [
      dated("e-1", "1/2/2022"),
      dated("e-2", "1/2/2021"),
      dated("e-3", "5/3", { cr: 30, ts: march2021 }),
      dated("e-4", "5/3"),
    ],
  }),
  party({ id: "c-2", e: [dated("e-5", "1/1/2023")] }),
  party({ id: "c-3", e: [dated("e-6", "31/12/21", { db: 0, cr: 40.5, qi: 2.125 })] }),
];

test("only the oldest year is offered, once it lies four years back", () => {
  // 2024 - 2021 is 3, one short of the limit; in 2025 the difference is 4.
  expect(archBlocks(shop, 2024)).toEqual([]);
  expect(archBlocks(shop, 2025)).toEqual([{ from: 2021, to: 2021, n: 3, accs: 2 }]);
  expect(entriesWithoutYear(shop)).toBe(1);
});

test("a year goes and comes back, and no balance moves", () => {
  const result = archRun(shop, 2021, 2021, "ar-1", 9);
  expect(result?.block).toEqual({
    id: "ar-1",
    from: 2021,
    to: 2021,
    at: 9,
    n: 3,
    accs: 2,
    bl: 1,
    tot: { db: 200, cr: 70.5, qi: 2.125, qo: 0 },
  });
  const { next, text, block } = result!;
  // The carried entry stands first and takes the sums of e-2 and e-3: 100 + 100 against 30.
  expect(next[0]?.e[0]).toEqual({
    id: "e-arch-ar-1-c-1",
    d: "31/12/2021",
    t: "رصيد مرحّل 2021 (2 حركة في الأرشيف)",
    db: 200,
    cr: 30,
    qi: 0,
    qo: 0,
    p: 0,
    ts: 9,
  });
  // An account without entries of that year must come back as the same object, not as a copy.
  expect(next[1]).toBe(shop[1]);
  expect(next.map(partyBalance)).toEqual(shop.map(partyBalance));
  // The next year is offered afterwards, and the carried entry stays where it is.
  expect(archBlocks(next, 2026)).toEqual([{ from: 2022, to: 2022, n: 1, accs: 1 }]);
  expect(archUndo(next, block, JSON.parse(text) as ArchivedEntries)).toEqual(shop);
});

test("what a project links stays in its account, and does not stop the next year", () => {
  // With e-2 kept, only e-3 and e-6 move, and e-2 holds its place among the entries that stay.
  const { next, block } = archRun(shop, 2021, 2021, "ar-1", 9, new Set(["e-2"]))!;
  expect([block.n, next[0]?.e.map(({ id }) => id)]).toEqual([
    2,
    ["e-arch-ar-1-c-1", "e-1", "e-2", "e-4"],
  ]);
  // Here all of 2021 has to stay, so the offer passes on to 2022.
  const linked = new Set(["e-2", "e-3", "e-6"]);
  expect(archBlocks(shop, 2026, linked)).toEqual([{ from: 2022, to: 2022, n: 1, accs: 1 }]);
});

test("an undo after the carried entry was changed shows in the balances", () => {
  const { next, text, block } = archRun(shop, 2021, 2021, "ar-1", 9)!;
  // Drops the first entry of each account, which is the carried one in c-1 and c-3. The undo then
  // adds the old entries with nothing to take away for them.
  const changed = next.map((account) => ({ ...account, e: account.e.slice(1) }));
  const undone = archUndo(changed, block, JSON.parse(text) as ArchivedEntries);
  expect(archBal(undone)).not.toBe(archBal(changed));
});

// Dinars have three decimals, and a screen rounds after every line.
test("an account whose cents would move stays whole, and does not stop the year after it", () => {
  // Rounded line by line, three times 0.004 shows 0, while one carried entry of 0.012 would show
  // 0.01.
  const thousandths = [1, 2, 3].map((i) => dated(`e-k${i}`, "1/1/2021", { db: 0.004 }));
  const dinars = party({ id: "c-k", cur: "KWD", e: thousandths });
  expect(archRun([dinars], 2021, 2021, "ar-1", 9)).toBeNull();
  expect(archRun([...shop, dinars], 2021, 2021, "ar-1", 9)?.next[3]).toBe(dinars);
  expect(archBlocks([dinars, shop[1]!], 2027)).toEqual([{ from: 2023, to: 2023, n: 1, accs: 1 }]);
});

test("many accounts in thousandths keep their balances through an archive and its undo", () => {
  // A fixed seed gives the same numbers on each run, so a failure can be repeated.
  let seed = 7;
  const random = (below: number) => (seed = (seed * 16807) % 2147483647) % below;
  const accounts = Array.from({ length: 400 }, (_, i) =>
    party({
      id: `c-${i}`,
      e: Array.from({ length: 1 + random(12) }, (__, j) =>
        dated(`e-${i}-${j}`, `1/1/${2020 + random(5)}`, {
          db: random(900_000) / 1000,
          cr: random(900_000) / 1000,
        }),
      ),
    }),
  );
  const result = archRun(accounts, 2020, 2021, "ar-1", 9);
  expect(result?.next.map(partyBalance)).toEqual(accounts.map(partyBalance));
  const back = archUndo(result!.next, result!.block, JSON.parse(result!.text) as ArchivedEntries);
  expect(back).toEqual(accounts);
});
