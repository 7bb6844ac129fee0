import { expect, test } from "vitest";

import { newScanFilter } from "./scanFilter.ts";

test.each([
  {
    seen: [
      ["A", 0],
      ["A", 1000],
      ["A", 2500],
    ],
    taken: [true, false, false],
  },
  {
    seen: [
      ["A", 0],
      ["A", 1900],
    ],
    taken: [true, true],
  },
  {
    seen: [
      ["A", 0],
      ["B", 50],
      ["A", 100],
    ],
    taken: [true, true, true],
  },
] as { seen: [string, number][]; taken: boolean[] }[])("$seen", ({ seen, taken }) => {
  const counts = newScanFilter();
  expect(seen.map(([code, time]) => counts(code, time))).toEqual(taken);
});
