import { afterEach, expect, test, vi } from "vitest";

import { restoreAreas } from "./restoreAreas.ts";

afterEach(() => vi.unstubAllGlobals());

test.each([
  ["the longer of each day", 0, { "2026-03-02": 9, "2026-03-01": 5 }, 0],
  // Older days lie in the total already.
  ["no day that the total has taken in", 700, { "2026-03-02": 9 }, 700],
])("a restored working time brings %s", (_what, t, d, total) => {
  const texts = new Map([["acct.usg.v1", JSON.stringify({ t, d: { "2026-03-02": 4 } })]]);
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => texts.get(key) ?? null,
    setItem: (key: string, text: string) => texts.set(key, text),
    removeItem: (key: string) => texts.delete(key),
  });
  restoreAreas({ usg: { t: 0, d: { "2026-03-01": 5, "2026-03-02": 9 } } });
  expect(JSON.parse(texts.get("acct.usg.v1")!)).toEqual({ t: total, d });
});
