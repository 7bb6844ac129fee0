import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { parseDayMonth } from "../values/dates.ts";
import { type DateFormat, dateInputValue, pastValue, storedDateText } from "./dateTexts.ts";

beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 2, 1) }));
afterEach(() => vi.useRealTimers());

test.each<[stored: string, format: DateFormat, shown: string]>([
  ["5/11", "dmy", "2026-11-05"],
  [" ٥/٣/٢٠٢٥ ", "dmy", "2025-03-05"],
  ["2026-3-5", "dmy", "2026-03-05"],
  ["2026-3-5", "iso", "2026-03-05"],
  ["2026-3", "month", "2026-03"],
  ["2026-03-05", "month", "2026-03"],
  ["5/3/2026", "month", ""],
  ["بكرة", "dmy", ""],
  ["", "dmy", ""],
])("the stored text «%s» (%s) shows %s", (stored, format, shown) => {
  expect(dateInputValue(stored, format)).toBe(shown);
});

test("a ledger reads a date without year as the past", () => {
  expect(dateInputValue("5/11", "dmy", parseDayMonth)).toBe("2025-11-05");
});

test.each<[picked: string, format: DateFormat, stored: string]>([
  ["2026-03-05", "dmy", "5/3/2026"],
  ["2026-03-05", "iso", "2026-03-05"],
  ["0026-03-05", "dmy", "5/3/2026"],
  ["0026-03-05", "iso", "2026-03-05"],
  ["2026-03", "month", "2026-03"],
  ["", "dmy", ""],
])("picking %s (%s) stores %s", (picked, format, stored) => {
  expect(storedDateText(picked, format)).toBe(stored);
});

test.each([
  { typed: "2026-12-28", over: "2026-03-01", meant: "2025-12-28" },
  { typed: "2026-07-05", over: "2026-03-01", meant: "2025-07-05" },
  { typed: "2026-03-02", over: "2026-03-01", meant: "2026-03-02" }, // tomorrow's
  { typed: "2026-05-06", over: "2026-05-05", meant: "2026-05-06" }, // so was its year typed
  { typed: "2025-01-05", over: "2025-12-28", meant: "2026-01-05" },
  { typed: "2025-03-05", over: "2025-12-28", meant: "2025-03-05" }, // is still to come this year
  { typed: "2025-02-15", over: "2025-11-28", meant: "2025-02-15" }, // last year's papers
])("day and month of $typed, typed over $over in March 2026, mean $meant", (row) => {
  expect(pastValue(row.typed, row.over)).toBe(row.meant);
});

test("a day of last winter, typed in June over one of January, is none of next winter", () => {
  expect(pastValue("2026-12-20", "2026-01-15", new Date(2026, 5, 10))).toBe("2025-12-20");
});
