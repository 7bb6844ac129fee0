import { afterAll, beforeAll, expect, test, vi } from "vitest";

import { stores } from "./books.ts";
import { migrateDailyToolsProjects } from "./migrateProjects.ts";

const toolsKey = "acct.dtk.v1";
const texts = new Map<string, string>();
let isFull = false;

beforeAll(() => {
  vi.useFakeTimers({ now: new Date(2026, 2, 5) });
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => texts.get(key) ?? null,
    setItem: (key: string, text: string) => {
      if (isFull) throw new Error("full");
      texts.set(key, text);
    },
    removeItem: (key: string) => texts.delete(key),
  });
});
afterAll(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("projects of the old tools move once, and are never let go while the device refuses them", () => {
  const old = { id: 7, n: "", bud: "500", ts: [{ id: "t-1", t: "سباكة", dn: 1 }, {}] };
  texts.set(toolsKey, JSON.stringify({ sk: "ملاحظة", pj: [old] }));
  const oldTools = () => JSON.parse(texts.get(toolsKey) ?? "") as { sk: string; pj: unknown[] };

  isFull = true;
  migrateDailyToolsProjects();
  migrateDailyToolsProjects();
  expect(oldTools().pj).toHaveLength(1);

  isFull = false;
  stores.settings.set((settings) => ({ ...settings, vat: 5 }));
  migrateDailyToolsProjects();
  expect(oldTools()).toEqual({ sk: "ملاحظة", pj: [] });
  const task = { id: "t-1", t: "سباكة", own: "", due: "", pr: 0, dn: true, u: 0 };
  expect(stores.settings.get().prj).toMatchObject([
    { id: "7", name: "مشروع", cur: "EGP", budget: 500, d: "5/03", items: [], ts: [task] },
  ]);
});
