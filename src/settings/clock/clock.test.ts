import { afterEach, expect, test, vi } from "vitest";

import { isoDate } from "../../core/values/dates.ts";
import {
  type ClockSettings,
  clockTimeZoneId,
  defaultClockSettings,
  readClockSettings,
} from "./clockSettings.ts";
import { clockDate, clockTexts, clockTime, hijriDate, offsetParts } from "./clockTexts.ts";
import {
  formatWorkTime,
  readUsage,
  type UsageRecord,
  usageTotals,
  withWorkTime,
} from "./workTime.ts";

afterEach(() => vi.unstubAllGlobals());
const stored = (text: string) => vi.stubGlobal("localStorage", { getItem: () => text });

test("a stored clock lies over the usual one, whatever it holds", () => {
  stored('{"tz":"dev","sec":"x","wks":null}');
  expect(readClockSettings()).toEqual({ ...defaultClockSettings, tz: "dev" });
  expect(clockTimeZoneId(readClockSettings())).toBeUndefined();
  expect(clockTimeZoneId(defaultClockSettings)).toBe("Africa/Cairo");
  for (const text of ["[", "null", "3"]) {
    stored(text);
    expect(readClockSettings()).toEqual(defaultClockSettings);
  }
});

test("working time is read whole or not at all", () => {
  stored('{"t":5}');
  expect(readUsage()).toEqual({ t: 0, d: {} });
  stored('{"t":"x","d":{"2026-03-05":60}}');
  expect(readUsage()).toEqual({ t: 0, d: { "2026-03-05": 60 } });
  expect([59, 3660, 7200].map(formatWorkTime)).toEqual(["0 د", "1 س 1 د", "2 س 0 د"]);
});

const noon = Date.UTC(2026, 11, 23, 10, 9, 6); // 12:09:06 in Cairo
const clock = (fields: Partial<ClockSettings>) => ({ ...defaultClockSettings, ...fields });

test.each([
  [noon, {}, "12:09 06 م"],
  [noon - 12 * 3_600_000, {}, "12:09 06 ص"],
  [noon - 12 * 3_600_000, { h24: true, sec: false }, "00:09"],
  [noon, { tz: "Asia/Dubai", nu: "arab" }, "٢:٠٩ ٠٦ م"],
  [noon, { tz: "Moon/Crater" }, "12:00 00 ص"],
] as const)("the time %i of a clock %j reads %s", (time, fields, shown) => {
  const { time: digits, seconds, half } = clockTexts(clockTime(time, clock(fields)), clock(fields));
  expect([digits, seconds, half].filter(Boolean).join(" ")).toBe(shown);
});

test("the date follows its form, its digits and its zone", () => {
  const dates = (fields: Partial<ClockSettings>) => clockDate(noon + 12 * 3_600_000, clock(fields));
  expect(dates({ df: "dmy" })).toBe("24/12/2026");
  expect(dates({ df: "iso", tz: "America/New_York" })).toBe("2026-12-23");
  expect(dates({ df: "dmy", nu: "arab" })).toBe("٢٤/١٢/٢٠٢٦");
  expect(dates({ tz: "Moon/Crater" })).toBe("");
  expect(hijriDate(noon, clock({}))).toContain("14 رجب 1448");
  expect([offsetParts(5_400_000), offsetParts(-7_200_000)]).toEqual([
    { sign: 1, hours: 1, minutes: 30 },
    { sign: -1, hours: 2, minutes: 0 },
  ]);
});

test("the week begins on its own day, and old days go on counting in the total", () => {
  const days = { "2026-12-18": 1, "2026-12-19": 10, "2026-12-25": 100, "2026-11-30": 1000 };
  const usage = { t: 5, d: days };
  const friday = new Date(2026, 11, 25);
  expect(usageTotals(usage, friday)).toEqual({ day: 100, wk: 110, mo: 111, all: 1116 });
  expect(usageTotals(usage, friday, 5).wk).toBe(100);

  let kept: UsageRecord = { t: 0, d: {} };
  for (let day = 0; day < 402; day++)
    kept = withWorkTime(kept, isoDate(new Date(2025, 0, 1 + day)), 30);
  expect([kept.t, Object.keys(kept.d).length, usageTotals(kept, friday).all]).toEqual([
    60,
    400,
    402 * 30,
  ]);
});
