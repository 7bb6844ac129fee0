import { services } from "../../core/host/services.ts";
import { fetchPrices } from "../rates/priceSources.ts";
import { fetchUsdRates } from "../rates/usdRates.ts";
import { marketCoins, marketMetals } from "./marketTables.ts";

/** Times in ms; `src` is when the source last changed the price, 0 when it does not say. */
interface Fetched {
  t: number;
  src: number;
}
/** One troy ounce in US dollars. */
export interface MetalQuote extends Fetched {
  p: number;
}
export interface CoinQuote extends Fetched {
  usd: number;
  egp: number;
}

/** The last prices that came, each with its own time. They stay on this device. */
export interface MarketCache {
  /** Units of each currency for one US dollar. */
  fx: Readonly<Record<string, number>> | null;
  fxT: number;
  fxSrc: number;
  met: Readonly<Record<string, MetalQuote>>;
  cr: Readonly<Record<string, CoinQuote>>;
}

export const marketCacheKey = "acct.mkt.v1";
export const emptyMarket: MarketCache = { fx: null, fxT: 0, fxSrc: 0, met: {}, cr: {} };

/** Asking all services: rates, each metal, all coins. */
const allAnswers = 1 + marketMetals.length + 1;

export interface MarketAnswer {
  /** Only what came now. */
  fresh: MarketCache;
  outcome: "all" | "part" | "none";
}

/** Asks every service; one that fails stops no other. */
export async function fetchMarket(timeoutMs = 12_000): Promise<MarketAnswer> {
  const rates = await fetchUsdRates(timeoutMs);
  const fxT = Date.now();
  const metals = await Promise.all(marketMetals.map(([symbol]) => fetchMetal(symbol, timeoutMs)));
  const cr = await fetchCoins(timeoutMs);

  const met = Object.fromEntries(
    marketMetals.flatMap(([symbol], i) => (metals[i] ? [[symbol, metals[i]]] : [])),
  );
  const answers =
    Number(rates !== null) + Object.keys(met).length + Number(Object.keys(cr).length > 0);
  return {
    fresh: {
      ...(rates ? { fx: rates.rates, fxT, fxSrc: rates.updatedAt } : emptyMarket),
      met,
      cr,
    },
    outcome: answers === allAnswers ? "all" : answers > 0 ? "part" : "none",
  };
}

async function fetchMetal(symbol: string, timeoutMs: number): Promise<MetalQuote | undefined> {
  const reply = await fetchPrices(`${services.metals}/price/${symbol}`, timeoutMs);
  if (!isPrice(reply?.price)) return undefined;
  const { updatedAt } = reply;
  const src = typeof updatedAt === "string" ? Date.parse(updatedAt) : 0;
  return { p: reply.price, t: Date.now(), src: src || 0 };
}

async function fetchCoins(timeoutMs: number): Promise<Record<string, CoinQuote>> {
  const query = new URLSearchParams({
    ids: marketCoins.map(([id]) => id).join(","),
    vs_currencies: "usd,egp",
    include_last_updated_at: "true",
  });
  const reply = await fetchPrices(`${services.coins}/api/v3/simple/price?${query}`, timeoutMs);
  const t = Date.now();
  return Object.fromEntries(
    marketCoins.flatMap(([id]) => {
      const coin = reply?.[id];
      if (!isRecord(coin) || !isPrice(coin.usd) || !isPrice(coin.egp)) return [];
      const src = time(Number(coin.last_updated_at) * 1000);
      return [[id, { usd: coin.usd, egp: coin.egp, t, src }]];
    }),
  );
}

/** Of each price the newer one: refreshes may overlap, and the slow one must not bring back what it began with. */
export function mergeMarket(known: MarketCache, fresh: MarketCache): MarketCache {
  const { fx, fxT, fxSrc } = fresh.fx && fresh.fxT >= known.fxT ? fresh : known;
  return { fx, fxT, fxSrc, met: newer(known.met, fresh.met), cr: newer(known.cr, fresh.cr) };
}

function newer<Quote extends Fetched>(
  known: Readonly<Record<string, Quote>>,
  fresh: Readonly<Record<string, Quote>>,
): Record<string, Quote> {
  const all = { ...known };
  for (const [id, quote] of Object.entries(fresh))
    if (!(all[id] && all[id].t > quote.t)) all[id] = quote;
  return all;
}

/** The stored prices, without whatever is none. */
export function readMarket(stored: unknown): MarketCache {
  if (!isRecord(stored)) return emptyMarket;
  const fx = readAll(stored.fx, (rate) => (isPrice(rate) ? rate : undefined));
  return {
    ...(fx.EGP ? { fx, fxT: time(stored.fxT), fxSrc: time(stored.fxSrc) } : emptyMarket),
    met: readAll(stored.met, (quote) =>
      isRecord(quote) && isPrice(quote.p)
        ? { p: quote.p, t: time(quote.t), src: time(quote.src) }
        : undefined,
    ),
    cr: readAll(stored.cr, (quote) =>
      isRecord(quote) && isPrice(quote.usd) && isPrice(quote.egp)
        ? { usd: quote.usd, egp: quote.egp, t: time(quote.t), src: time(quote.src) }
        : undefined,
    ),
  };
}

function readAll<Value>(
  values: unknown,
  read: (value: unknown) => Value | undefined,
): Record<string, Value> {
  const found = Object.entries(isRecord(values) ? values : {}).flatMap(([id, value]) => {
    const known = read(value);
    return known === undefined ? [] : [[id, known] as const];
  });
  return Object.fromEntries(found);
}

const time = (value: unknown) => (isPrice(value) && value <= lastDate ? value : 0);
const lastDate = 8.64e15; // a later time is no date

const isPrice = (value: unknown): value is number =>
  typeof value === "number" && value > 0 && Number.isFinite(value);

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null;

const hourMs = 3_600_000;

export interface MarketAges {
  /** Of the newest price, ms; 0 for none. */
  last: number;
  /** Which prices are older than they should be. */
  isOld: { fx: boolean; metals: boolean; coins: boolean };
}

export function marketAges({ fx, fxT, met, cr }: MarketCache, now: number): MarketAges {
  const times = (quotes: Readonly<Record<string, Fetched>>) =>
    Object.values(quotes).map(({ t }) => t);
  const [metals, coins] = [times(met), times(cr)];
  const isOver = (all: readonly number[], hours: number) =>
    all.some((t) => now - t > hours * hourMs);
  return {
    last: Math.max(fxT, ...metals, ...coins),
    isOld: {
      fx: fx !== null && isOver([fxT], 26),
      metals: isOver(metals, 3),
      coins: isOver(coins, 1),
    },
  };
}

const gramsInOunce = 31.1035;

/** A gram of gold by carat, worked out from the ounce; in pounds too when there is a rate. */
export const goldGrams = (ounce: number, pounds: number | undefined) =>
  [24, 21, 18].map((carat) => {
    const usd = ((ounce / gramsInOunce) * carat) / 24;
    return { carat, usd, egp: pounds && usd * pounds };
  });
