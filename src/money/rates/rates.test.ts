import { afterEach, expect, test, vi } from "vitest";

import { typedRate } from "./rateForm.ts";
import { adoptedRate, fetchUsdRates } from "./usdRates.ts";

const current = { d: "1/3", EGP: 50, KWD: 0.31, x: { SAR: 3.75 } };
const form = (rates: Record<string, string>) => ({ d: " 5/3/2026 ", rates });

test.each([
  [{ EGP: "٤٨٫٥" }, { EGP: 48.5, KWD: 0.31, x: { SAR: 3.75 } }],
  [
    { KWD: "0.3", SAR: "3.8" },
    { EGP: 50, KWD: 0.3, x: { SAR: 3.8 } },
  ],
  [
    { EGP: "-48", KWD: "0.3" },
    { EGP: 50, KWD: 0.3, x: { SAR: 3.75 } },
  ],
])("typed %o completes the rate in force", (typed, record) => {
  expect(typedRate(form(typed), current, ["SAR"])).toEqual({ d: "5/3/2026", ...record });
});

test("the first rate stands alone; one not above 0 is none, and an unclear one spoils the others", () => {
  expect(typedRate(form({ KWD: "0.3" }), null, [])).toEqual({ d: "5/3/2026", EGP: 0, KWD: 0.3 });
  expect(typedRate(form({ EGP: "-48", KWD: "0", SAR: "x" }), current, ["SAR"])).toBeNull();
  expect(typedRate(form({ EGP: "48", KWD: "O.3" }), current, [])).toBeNull();
});

const now = new Date(2026, 2, 5);

test("what the source does not carry stays as it was", () => {
  const fetched = { rates: { EGP: 50.123456, SAR: 3.7512345 }, updatedAt: +new Date(2026, 2, 4) };
  expect(adoptedRate(fetched, current, ["SAR", "LYD"], now)).toEqual({
    d: "4/3/2026",
    EGP: 50.1235,
    KWD: 0.31,
    x: { SAR: 3.75123 },
  });
  const undated = { rates: { EGP: 50, KWD: 0.3071234 }, updatedAt: 0 };
  expect(adoptedRate(undated, null, [], now)).toEqual({ d: "05/03/2026", EGP: 50, KWD: 0.30712 });
});

afterEach(() => vi.unstubAllGlobals());
const answerWith = (reply: (signal: AbortSignal) => Promise<unknown>) =>
  vi.stubGlobal("fetch", (_: string, { signal }: { signal: AbortSignal }) => reply(signal));

test("rates are read from a good reply", async () => {
  const reply = { result: "success", rates: { EGP: 50, KWD: "?" }, time_last_update_unix: 5 };
  answerWith(() => Promise.resolve(Response.json(reply)));
  expect(await fetchUsdRates(1000)).toEqual({ rates: { EGP: 50 }, updatedAt: 5000 });
});

test.each([
  ["no network", () => Promise.reject(new TypeError("offline"))],
  ["no JSON", () => Promise.resolve(new Response("<html>"))],
  ["an error reply", () => Promise.resolve(Response.json({ result: "error", rates: { EGP: 1 } }))],
  ["no pound", () => Promise.resolve(Response.json({ result: "success", rates: { EGP: 0 } }))],
  [
    "a pound worth nothing",
    () => Promise.resolve(Response.json({ result: "success", rates: { EGP: 0.00001 } })),
  ],
  [
    "a time that is no date",
    () =>
      Promise.resolve(
        Response.json({ result: "success", rates: { EGP: 50 }, time_last_update_unix: 1e300 }),
      ),
  ],
  [
    "silence",
    (signal: AbortSignal) =>
      new Promise((_, reject) =>
        signal.addEventListener("abort", () => reject(signal.reason as Error)),
      ),
  ],
])("%s gives no rates", async (_, reply) => {
  answerWith(reply);
  expect(await fetchUsdRates(20)).toBeNull();
});
