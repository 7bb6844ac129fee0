import { createServer, type RequestListener, type Server } from "node:http";
import type { AddressInfo } from "node:net";

import { afterEach, beforeEach, expect, test, vi } from "vitest";

import {
  emptyMarket,
  fetchMarket,
  goldGrams,
  marketAges,
  type MarketCache,
  mergeMarket,
  readMarket,
} from "./marketPrices.ts";
import { formatMarketTime } from "./marketTables.ts";

let server: Server;
let answer: RequestListener;

beforeEach(async () => {
  server = createServer((request, response) => answer(request, response));
  await new Promise<void>((done) => server.listen(0, "127.0.0.1", done));
  const { port } = server.address() as AddressInfo;
  const realFetch = fetch;
  vi.stubGlobal("fetch", (address: string, options: RequestInit) => {
    const { pathname, search } = new URL(address);
    return realFetch(`http://127.0.0.1:${port}${pathname}${search}`, options);
  });
});
afterEach(() => {
  vi.unstubAllGlobals();
  server.closeAllConnections();
  server.close();
});

const replies =
  (table: Record<string, unknown>): RequestListener =>
  (request, response) => {
    const path = request.url?.split("?")[0] ?? "";
    if (!(path in table)) return; // never answers
    response.end(JSON.stringify(table[path]));
  };
const rates = { result: "success", rates: { EGP: 50, EUR: 0.9 }, time_last_update_unix: 5 };
const metal = { price: 2000, updatedAt: "2026-03-05T09:00:00Z" };
const coin = { usd: 10, egp: 500, last_updated_at: 7 };

test("every service answers", async () => {
  answer = replies({
    "/v6/latest/USD": rates,
    ...Object.fromEntries(["XAU", "XAG", "XPT", "XPD"].map((id) => [`/price/${id}`, metal])),
    "/api/v3/simple/price": { bitcoin: coin, tether: { usd: 1 } },
  });
  const { fresh, outcome } = await fetchMarket();
  expect(outcome).toBe("all");
  expect(fresh).toMatchObject({
    fx: rates.rates,
    fxSrc: 5000,
    met: { XPD: { p: 2000, src: Date.UTC(2026, 2, 5, 9) } },
    cr: { bitcoin: { usd: 10, egp: 500, src: 7000 } },
  });
  expect(Object.keys(fresh.cr)).toEqual(["bitcoin"]);
});

test("one that is silent or answers nonsense keeps back no other", async () => {
  answer = replies({
    "/price/XAU": metal,
    "/price/XAG": { price: "30" },
    "/price/XPT": { price: -4 },
    "/price/XPD": null,
    "/api/v3/simple/price": { bitcoin: null, ethereum: { usd: "1", egp: 2 } },
  });
  const { fresh, outcome } = await fetchMarket(1000);
  expect([outcome, fresh.fx, Object.keys(fresh.met), fresh.cr]).toEqual([
    "part",
    null,
    ["XAU"],
    {},
  ]);
  server.close();
  server.closeAllConnections();
  expect(await fetchMarket(1000)).toEqual({ fresh: emptyMarket, outcome: "none" });
});

const cache = (t: number, p: number): MarketCache => ({
  fx: { EGP: p },
  fxT: t,
  fxSrc: 0,
  met: { XAU: { p, t, src: 0 } },
  cr: {},
});

test("a slow refresh puts no old price over a newer one", () => {
  expect(mergeMarket(cache(9, 90), cache(5, 50))).toEqual(cache(9, 90));
  expect(mergeMarket(cache(5, 50), cache(9, 90))).toEqual(cache(9, 90));
  const onlySilver = { ...emptyMarket, met: { XAG: { p: 3, t: 9, src: 0 } } };
  expect(mergeMarket(cache(5, 50), onlySilver)).toMatchObject({
    fx: { EGP: 50 },
    fxT: 5,
    met: { XAU: { p: 50 }, XAG: { p: 3 } },
  });
});

test("what is stored may be anything", () => {
  for (const nonsense of [null, 5, "x", [], { fx: 3, met: null, cr: { bitcoin: null } }])
    expect(readMarket(nonsense)).toEqual(emptyMarket);
  expect(readMarket(cache(9, 90))).toEqual(cache(9, 90));
  expect(readMarket({ ...cache(1e300, 5), met: { XAU: { p: -1, t: 5 }, XAG: { p: 2 } } })).toEqual({
    ...cache(0, 5),
    met: { XAG: { p: 2, t: 0, src: 0 } },
  });
});

test("each kind of price grows old at its own pace", () => {
  const hour = 3_600_000;
  const now = 100 * hour;
  const quote = (hours: number) => ({ t: now - hours * hour, src: 0, p: 1, usd: 1, egp: 1 });
  const ages = (fx: number, metal: number, coin: number) =>
    marketAges(
      { fx: {}, fxT: now - fx * hour, fxSrc: 0, met: { a: quote(metal) }, cr: { a: quote(coin) } },
      now,
    );
  expect(ages(27, 2, 1.02)).toEqual({
    last: now - 1.02 * hour,
    isOld: { fx: true, metals: false, coins: true },
  });
  expect(ages(26, 3.1, 1).isOld).toEqual({ fx: false, metals: true, coins: false });
});

test("a gram of gold follows from the ounce", () => {
  const grams = goldGrams(311.035, 50).map(({ usd, egp }) => [usd.toFixed(2), egp?.toFixed(2)]);
  expect(grams).toEqual([
    ["10.00", "500.00"],
    ["8.75", "437.50"],
    ["7.50", "375.00"],
  ]);
});

test.each([
  [new Date(2025, 2, 5, 14, 7), "2025/3/5 الساعة 2:07 م"],
  [new Date(2025, 10, 15, 0, 30), "2025/11/15 الساعة 12:30 ص"],
  [new Date(2025, 2, 5, 12, 0), "2025/3/5 الساعة 12:00 م"],
  [new Date(2025, 2, 5, 11, 59), "2025/3/5 الساعة 11:59 ص"],
])("%s is told as %s", (date, text) => {
  expect(formatMarketTime(date.getTime())).toBe(text);
});
