import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { entry, importRow, party } from "../../test/builders.ts";
import { accountKeys, knownRows } from "./knownRows.ts";

const newYearsEve = new Date(2026, 11, 31, 18);
beforeEach(() => vi.useFakeTimers({ now: newYearsEve }));
afterEach(() => vi.useRealTimers());

const madeOn = (date: Date) => `e-${date.getTime().toString(36)}0000`;

test.each([
  { why: "the same day", made: new Date(2026, 2, 5), d: "5/03", file: "5/3/2026", isKnown: true },
  { why: "another year", made: new Date(2025, 2, 5), d: "5/03", file: "5/3/2026", isKnown: false },
  { why: "another writing", made: newYearsEve, d: "5-3-2026", file: "05/03/26", isKnown: true },
  { why: "a file of 2025", made: new Date(2025, 6, 1), d: "5/3", file: "5/3", isKnown: true },
  { why: "an old New Year's Eve", made: newYearsEve, d: "1/1", file: "1/1", isKnown: true },
  { why: "no date", made: newYearsEve, d: "", file: "", isKnown: true },
])("$why: $file in a file, $d in the account", ({ made, d, file, isKnown }) => {
  const account = party({ e: [entry({ id: madeOn(made), d, db: 5 })] });
  const rows = [importRow({ d: file, db: 5 }), importRow({ d: file, db: 5 })];
  expect([...knownRows(rows, accountKeys(account))]).toEqual(isKnown ? [rows[0]] : []);
});
