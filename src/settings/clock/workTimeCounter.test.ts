import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { readUsage } from "./workTime.ts";
import { startWorkTimeCounter } from "./workTimeCounter.ts";

const texts = new Map<string, string>();
let isFull = false;
const page = Object.assign(new EventTarget(), { visibilityState: "visible" });

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 23, 59, 40) });
  texts.clear();
  isFull = false;
  page.visibilityState = "visible";
  vi.stubGlobal("window", new EventTarget());
  vi.stubGlobal("document", page);
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => texts.get(key) ?? null,
    setItem: (key: string, text: string) => {
      if (isFull) throw new Error("full");
      texts.set(key, text);
    },
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});
const pass = (seconds: number) => vi.advanceTimersByTime(seconds * 1000);
const counted = () => readUsage().d;

test("only time at work counts, for the day on which it is kept", () => {
  const stop = startWorkTimeCounter();
  pass(25);
  expect(counted()).toEqual({});
  pass(5); // past midnight
  expect(counted()).toEqual({ "2026-03-06": 30 });
  pass(300); // nobody there: it stops after a minute without a touch
  window.dispatchEvent(new Event("pagehide"));
  expect(counted()).toEqual({ "2026-03-06": 55 });
  window.dispatchEvent(new Event("keydown"));
  pass(10);
  page.visibilityState = "hidden";
  page.dispatchEvent(new Event("visibilitychange"));
  expect(counted()).toEqual({ "2026-03-06": 65 });
  pass(30);
  stop();
  expect(counted()).toEqual({ "2026-03-06": 65 });
});

test("a switched-off counter adds nothing, and what a full device refuses waits", () => {
  texts.set("acct.clk.v1", '{"usgOn":false}');
  const stop = startWorkTimeCounter();
  pass(40);
  texts.delete("acct.clk.v1");
  window.dispatchEvent(new Event("keydown"));
  isFull = true;
  pass(30);
  expect(counted()).toEqual({});
  isFull = false;
  pass(5);
  expect(counted()).toEqual({ "2026-03-06": 35 });
  stop();
});
