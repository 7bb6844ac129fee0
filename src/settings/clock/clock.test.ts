import { afterEach, expect, test, vi } from "vitest";

import { clockTimeZoneId, defaultClockSettings, readClockSettings } from "./clockSettings.ts";
import { formatWorkTime, readUsage } from "./workTime.ts";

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
