import type { RateRecord } from "../../core/records/money.ts";
import type { Deal, Shipment } from "../../core/records/trade.ts";
import { baseCurrency, convertOrSame } from "../../core/values/currencies.ts";
import { round2 } from "../../core/values/numbers.ts";
import { type DealProfit, dealProfit } from "./dealProfit.ts";

export interface DealsProfit {
  byId: ReadonlyMap<string, DealProfit>;
  /** In the base currency. */
  total: number;
  /** Some amount had no exchange rate and counted as 0. */
  miss: boolean;
}

/** What every deal leaves, and all of them together. */
export function profitOfDeals(
  deals: readonly Deal[],
  shipments: readonly Shipment[],
  rate: RateRecord | null,
): DealsProfit {
  const byId = new Map<string, DealProfit>();
  let total = 0;
  let miss = false;
  for (const deal of deals) {
    const profit = dealProfit(deal, deals, shipments, rate);
    const net = convertOrSame(profit.net, deal.cur, baseCurrency, rate);
    byId.set(deal.id, profit);
    total += net ?? 0;
    miss ||= profit.miss || net === null;
  }
  return { byId, total: round2(total), miss };
}

/** Percent of the sales, one decimal. */
export const dealMargin = ({ net, sell }: DealProfit) =>
  sell ? Math.round((net / sell) * 1000) / 10 : 0;
