import type { RateRecord } from "../../core/records/money.ts";
import type { Deal, Shipment } from "../../core/records/trade.ts";
import { convertOrSame } from "../../core/values/currencies.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { remember } from "../../core/values/remember.ts";
import { dealBuyTotal, dealSellTotal } from "./dealTotals.ts";

/** All amounts in the currency of the deal. */
export interface DealProfit {
  buy: number;
  sell: number;
  /** Its own costs, and its part of the costs of its shipment. */
  own: number;
  share: number;
  net: number;
  /** An amount had no exchange rate and counted as 0. */
  miss: boolean;
}

/** What a deal leaves. A shipment's costs are spread over its deals by what their goods cost. */
export function dealProfit(
  deal: Deal,
  deals: readonly Deal[],
  shipments: readonly Pick<Shipment, "id" | "costs">[],
  rate: RateRecord | null,
): DealProfit {
  let miss = false;
  const convert = (amount: number, currency: string) => {
    const converted = convertOrSame(amount, currency, deal.cur, rate);
    if (converted === null) miss = true;
    return converted ?? 0;
  };
  const sumOfCosts = (costs: Deal["costs"]) => sumBy(costs, ({ amt, cur }) => convert(amt, cur));

  const buy = dealBuyTotal(deal);
  const sell = dealSellTotal(deal);
  const own = sumOfCosts(deal.costs);
  let share = 0;
  const shipment = deal.ship && shipments.find(({ id }) => id === deal.ship);
  if (shipment) {
    const linked = dealsByShipment(deals).get(shipment.id) ?? [];
    const costs = sumOfCosts(shipment.costs);
    const weight = sumBy(linked, (other) => convert(dealBuyTotal(other), other.cur));
    if (weight > 0) share = (costs * buy) / weight;
    else if (linked.length > 0) share = costs / linked.length;
  }
  const net = round2(sell - buy - own - share);
  return { buy, sell, own: round2(own), share: round2(share), net, miss };
}

export const dealsByShipment = remember<readonly Deal[], ReadonlyMap<string, Deal[]>>((deals) =>
  groupBy(deals, ({ ship }) => ship),
);
