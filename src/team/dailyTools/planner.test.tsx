/*
 * Drives the real screen in a browser with a clock that the test sets, and compares what the page
 * shows with what the store holds. The store is shared by the tests, so it is reset before each
 * one.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { dailyToolsKey, defaultDailyTools } from "../../core/records/dailyTools.ts";
import { openStore } from "../../core/storage/storedState.ts";
import { draw } from "../../kit/testPage.tsx";
import { DailyToolsScreen } from "./DailyToolsScreen.tsx";

const store = openStore(dailyToolsKey, defaultDailyTools);
const ai = { gem: { k: "", m: "" }, ok: false, setOk: () => {} };
const planner = <DailyToolsScreen ai={ai} setGem={() => {}} mode="tk" />;

beforeEach(() => {
  // Only these two are faked, so timeouts still run for whatever waits on the page. Months count
  // from 0: 3 is April.
  vi.useFakeTimers({ toFake: ["Date", "setInterval"], now: new Date(2026, 3, 23, 23, 50) });
  store.set(defaultDailyTools);
});
afterEach(() => vi.useRealTimers());

async function add(text: string) {
  await page.getByLabelText("إيه هو؟").fill(text);
  await page.getByText("ضيف", { exact: true }).click();
}

test("a planner that lies open over midnight goes on with the new day", async () => {
  draw(planner);
  await add("أقفل الخزينة");
  // The clock goes forward in this night.
  vi.setSystemTime(new Date(2026, 3, 24, 8));
  // Setting the time fires no timer by itself; this minute lets the intervals run and the screen
  // notice the new day.
  vi.advanceTimersByTime(60_000);
  await expect.element(page.getByText("خطة النهارده (24/4/2026)")).toBeVisible();
  await expect.element(page.getByText("متأخرة من قبل كده")).toBeVisible();
  await add("أفتح المحل");
  expect(store.get().tk.map(({ d }) => d)).toEqual(["2026-04-23", "2026-04-24"]);

  vi.spyOn(window, "confirm").mockReturnValue(true);
  await page.getByText("آخر اليوم: انقل المتبقي لبكرة").click();
  await expect.element(page.getByText("اتنقلت 2 مهمة ليوم بكرة.")).toBeVisible();
  // The late task and today's both move to the 25th, not one day on from their own dates.
  expect(store.get().tk.map(({ d }) => d)).toEqual(["2026-04-25", "2026-04-25"]);
});

test("an empty task is refused where the user looks, and changes nothing", async () => {
  draw(planner);
  await add(" ");
  await expect.element(page.getByRole("alert")).toHaveTextContent("اكتب المهمة أو الموعد.");
  expect(store.get().tk).toEqual([]);
});
