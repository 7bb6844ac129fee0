import { services } from "../../core/host/services.ts";
import type { RateRecord } from "../../core/records/money.ts";
import { formatDayDate, formatDayMonthYear } from "../../core/values/dates.ts";
import { entryOf } from "../../core/values/nameTable.ts";
import { round2 } from "../../core/values/numbers.ts";
import { fetchPrices } from "./priceSources.ts";

export interface UsdRates {
  /** Units of each currency for one US dollar. */
  rates: Readonly<Record<string, number>>;
  /** When the source last changed them, ms; 0 when it does not say. */
  updatedAt: number;
}

/** Asks the public service. Null when it cannot be reached in time or answers anything but rates with the pound. */
export const fetchUsdRates = async (timeoutMs: number): Promise<UsdRates | null> =>
  readUsdRates(await fetchPrices(`${services.usdRates}/v6/latest/USD`, timeoutMs));

function readUsdRates(reply: Record<string, unknown> | null): UsdRates | null {
  if (reply?.result !== "success" || !isRecord(reply.rates)) return null;
  const rates = Object.fromEntries(
    Object.entries(reply.rates).filter(
      (row): row is [string, number] => typeof row[1] === "number" && rounded(row[1], 5) > 0,
    ),
  );
  const seconds = reply.time_last_update_unix;
  const updatedAt = typeof seconds === "number" ? seconds * 1000 : 0;
  // A pound that is worth nothing would make every total 0.
  const isUsable = round2(rates.EGP ?? 0) > 0 && !Number.isNaN(new Date(updatedAt).getTime());
  return isUsable ? { rates, updatedAt } : null;
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null;

/** The fetched rates as a record. What the source does not carry stays as in the rate in force. */
export function adoptedRate(
  { rates, updatedAt }: UsdRates,
  current: RateRecord | null,
  codes: readonly string[],
  now: Date,
): RateRecord {
  const own = { ...current?.x };
  for (const code of codes) {
    const rate = entryOf(rates, code);
    if (rate) own[code] = rounded(rate, 5);
  }
  return {
    d: updatedAt ? formatDayMonthYear(new Date(updatedAt)) : formatDayDate(now.getTime()),
    EGP: rounded(rates.EGP ?? 0, 4),
    KWD: rates.KWD ? rounded(rates.KWD, 5) : (current?.KWD ?? 0),
    ...(Object.keys(own).length > 0 && { x: own }),
  };
}

const rounded = (rate: number, decimals: number) => Number(rate.toFixed(decimals));
