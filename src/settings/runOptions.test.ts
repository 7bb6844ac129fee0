/*
 * Checks that stored run options fall back to defaults or minimums, and how day counts are rounded
 * and limited. A Map stands in for localStorage and is emptied before each test.
 */
import { beforeEach, expect, test, vi } from "vitest";

import { dayMs } from "../core/values/dates.ts";
import { daysSinceFileBackup } from "./backup/daysSinceFileBackup.ts";
import { binDaysLeft, loadRunOptions, runOptionDefaults, runOptionsKey } from "./runOptions.ts";

const stored = new Map<string, string>();
beforeEach(() => {
  stored.clear();
  vi.stubGlobal("localStorage", { getItem: (key: string) => stored.get(key) ?? null });
});

// The options name just what differs from the defaults. "abc" is no number and 0 is falsy, so both
// give way to the default, while a stored 1 is raised to the minimum of 5.
test.each([
  { name: "nothing", text: undefined, options: {} },
  { name: "a broken text", text: "{", options: {} },
  { name: "null", text: "null", options: {} },
  { name: "values too small", text: '{"binDays":30,"syncSec":1}', options: { syncSec: 5 } },
  {
    name: "no numbers",
    text: '{"syncSec":"abc","idleSec":0,"rateMin":"20"}',
    options: { rateMin: 20 },
  },
])("run options from $name", ({ text, options }) => {
  if (text) stored.set(runOptionsKey, text);
  expect(loadRunOptions()).toEqual({ ...runOptionDefaults, ...options });
});

test("days that a deleted record has left", () => {
  const at = Date.UTC(2026, 0, 1);
  // With 90 days of keeping, 89.5 days later leaves 0.5, rounded up to 1; 91 days later would give
  // -1 and is held at 0.
  const left = (daysLater: number) => binDaysLeft({ at }, at + daysLater * dayMs);
  expect([0, 89.5, 91].map(left)).toEqual([90, 1, 0]);
});

test("days since the last backup file", () => {
  const days = () => daysSinceFileBackup(10 * dayMs);
  expect(days()).toBe(999);
  stored.set("acct.bk.meta.v1", `{"file":${7.5 * dayMs}}`);
  // From 7.5 to 10 is 2.5 days, of which the whole ones count. A missing or unreadable entry gives
  // 999.
  expect(days()).toBe(2);
  stored.set("acct.bk.meta.v1", "[");
  expect(days()).toBe(999);
});
