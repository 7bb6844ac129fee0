/*
 * Checks that ids made within one millisecond differ and give back their time.
 */
import { expect, test, vi } from "vitest";

import { newId, timeInId } from "./ids.ts";

test("ids of one moment are all different and tell their time", () => {
  const now = Date.UTC(2026, 2, 5);
  // With the clock frozen only four random characters differ: 20,000 draws from 36 ** 4 would
  // repeat without the set of used ones.
  vi.useFakeTimers({ now });
  const ids = Array.from({ length: 20_000 }, () => newId("e"));
  vi.useRealTimers();
  expect(new Set(ids).size).toBe(ids.length);
  expect(ids.filter((id) => !/^e-[0-9a-z]{12}$/.test(id))).toEqual([]);
  expect(timeInId(ids[0])).toBe(now);
  expect(timeInId(`asg-v-${ids[0]}`)).toBe(now);
});

test.each(["e-seed-0", "wtransit", "main", "", undefined])("%s tells no time", (id) => {
  expect(timeInId(id)).toBeUndefined();
});
