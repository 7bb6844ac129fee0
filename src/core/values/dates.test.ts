import { describe, expect, test } from "vitest";

import {
  addDays,
  daysBetween,
  daysFromToday,
  formatClockTime,
  formatDayDate,
  formatDayMonthYear,
  isoDate,
  normalizeDigits,
  parseDateThisYear,
  parseDayMonth,
  parseIsoDate,
  recordDate,
  startOfDay,
  todayShort,
} from "./dates.ts";
import { addDaysIso, isoToDmy, weekStartIso } from "./isoDates.ts";

const at = (text: string) => new Date(text);
const dayOf = (date: Date | null | undefined) => date && isoDate(date);

describe("texts", () => {
  const fifth = at("2026-03-05T09:05");
  test.each([
    [todayShort(fifth), "5/03"],
    [todayShort(at("2026-11-15")), "15/11"],
    [formatDayMonthYear(fifth), "5/3/2026"],
    [formatDayDate(fifth.getTime()), "05/03/2026"],
    [formatClockTime(fifth.getTime()), "09:05"],
    [isoDate(fifth), "2026-03-05"],
    [normalizeDigits("١٥/٣/۲۰۲۴ ١٬٢٥٠٫٥"), "15/3/2024 1,250.5"],
  ])("%s", (text, expected) => {
    expect(text).toBe(expected);
  });
});

test.each([
  ["5/11", "2026-03-01", "2025-11-05"],
  ["5/11", "2026-11-20", "2026-11-05"],
  ["5/11", "2026-11-05T00:00", "2026-11-05"],
  ["31/12", "2026-01-01T00:10", "2025-12-31"],
  [" 5.11.24 ", "2026-03-01", "2024-11-05"],
  ["31/2/2026", "2026-03-01", "2026-03-03"],
  // The clocks go forward at midnight of this day: it begins at one.
  ["24/4", "2026-04-24T01:00", "2026-04-24"],
  ["5 / 11", "2026-03-01", null],
  ["٥/١١", "2026-03-01", null],
  [undefined, "2026-03-01", null],
])("%s, read at %s, is %s", (text, now, day) => {
  expect(dayOf(parseDayMonth(text, at(now)))).toBe(day);
});

const idOf = (time: string) => `e-${at(time).getTime().toString(36)}ab12`;

test.each([
  {
    name: "the year of its id",
    record: { id: idOf("2025-03-05T10:00"), d: "5/03" },
    day: "2025-03-05",
  },
  {
    name: "the year before its id",
    record: { id: idOf("2025-01-02"), d: "31/12" },
    day: "2024-12-31",
  },
  {
    name: "its id before its stamp",
    record: { id: idOf("2024-06-01"), d: "1/6", ts: at("2026-06-02").getTime() },
    day: "2024-06-01",
  },
  {
    name: "its stamp when its id has no time",
    record: { id: "e-seed-0", d: "1/6", ts: at("2024-06-02").getTime() },
    day: "2024-06-01",
  },
  {
    name: "today when nothing tells its age",
    record: { id: "e-seed-0", d: "1/6" },
    day: "2026-06-01",
  },
  {
    name: "the year as typed",
    record: { id: idOf("2026-01-01"), d: "1/6/2023" },
    day: "2023-06-01",
  },
  {
    name: "its day on a device further east",
    record: { id: idOf("2025-03-04T23:30"), d: "5/03" },
    day: "2025-03-05",
  },
  { name: "nothing without a date", record: { id: idOf("2025-03-04"), d: "" }, day: null },
])("a stored line has $name", ({ record, day }) => {
  expect(dayOf(recordDate(record, at("2026-07-01")))).toBe(day);
});

test.each([
  ["5/3", "2026-03-05"],
  ["١٥/٣/٢٠٢٤", "2024-03-15"],
  ["استحقاق 1-7-25", "2025-07-01"],
  ["12.10.2023 بعد الظهر", "2023-10-12"],
  ["5 / 11", "2026-11-05"],
  ["5/3/7", "2026-03-05"],
  ["2026-03-05", "2026-03-05"],
  ["31/4", "2026-05-01"],
  ["10.30", "2028-06-10"],
  ["بدون", null],
  [undefined, null],
])("%s ahead is %s", (text, day) => {
  expect(dayOf(parseDateThisYear(text, at("2026-12-31T23:59")))).toBe(day);
});

// Cairo: 24 April 2026 has 23 hours, 29 October has 25.
test.each([
  ["2026-04-23T23:59", "2026-04-25T01:00", 2],
  ["2026-10-29T00:00", "2026-10-30T00:00", 1],
  ["2026-04-09", "2026-05-10", 31],
  ["2026-10-01", "2026-11-01", 31],
  ["2025-12-31T23:59", "2026-01-01T00:00", 1],
  ["2026-03-05T23:00", "2026-03-05T01:00", 0],
  ["2026-03-05", "2026-03-04", -1],
])("from %s to %s are %d days", (from, to, days) => {
  expect(
    daysBetween(
      at(`${from}${from.includes("T") ? "" : "T12:00"}`),
      at(`${to}${to.includes("T") ? "" : "T12:00"}`),
    ),
  ).toBe(days);
});

test("days from today", () => {
  const now = at("2026-04-23T22:00");
  expect(["23/4", "25/4", "1/1", ""].map((text) => daysFromToday(text, now))).toEqual([
    0,
    2,
    -112,
    null,
  ]);
});

test("a day begins at its first moment, also where the clocks change", () => {
  const changed = at("2026-04-24T15:00");
  expect(startOfDay(changed)).toEqual(new Date(2026, 3, 24));
  expect(startOfDay(at("2026-04-28T15:00"))).toEqual(at("2026-04-28T00:00"));
  expect(parseIsoDate("2026-04-28")).toEqual(at("2026-04-28T00:00"));
  expect(addDays(changed, -1)).toEqual(at("2026-04-23T00:00"));
  expect(isoDate(startOfDay(parseIsoDate("0050-03-05")!))).toBe("0050-03-05");
});

test.each([
  ["2026-03-05", "5/3/2026"],
  ["2026-3-5", ""],
  [undefined, ""],
])("%s for display is %s", (iso, text) => {
  expect(isoToDmy(iso)).toBe(text);
});

test.each([
  [addDaysIso("2026-01-30", 2), "2026-02-01"],
  [addDaysIso("2026-03-01", -1), "2026-02-28"],
  [addDaysIso("2026-12-31", 1), "2027-01-01"],
  [addDaysIso("", 1), ""],
  [weekStartIso("2026-03-07"), "2026-03-07"],
  [weekStartIso("2026-03-06"), "2026-02-28"],
  [weekStartIso("2026-03-08"), "2026-03-07"],
])("calendar steps: %s", (iso, expected) => {
  expect(iso).toBe(expected);
});

test("an ISO date needs two digits for month and day", () => {
  expect(parseIsoDate("2026-5-01")).toBeUndefined();
  expect(dayOf(parseIsoDate("2026-02-30"))).toBe("2026-03-02");
});
