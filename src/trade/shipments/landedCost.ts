import type { RateRecord } from "../../core/records/money.ts";
import type { CostLine, Deal, Shipment } from "../../core/records/trade.ts";
import { convertOrSame } from "../../core/values/currencies.ts";
import { sumBy } from "../../core/values/numbers.ts";
import { dealBuyTotal, dealQtyTotal, dealSellTotal } from "../deals/dealTotals.ts";

/** What the goods of a shipment cost once they are here. All amounts in `cur`. */
export interface LandedCost {
  cur: string;
  /** The shipment's own costs, and those with the costs of its deals. */
  shipment: number;
  costs: number;
  goods: number;
  landed: number;
  quantity: number;
  sales: number;
  margin: number;
  /** Each deal with its part of the shipment's costs, spread by what its goods cost. */
  deals: { deal: Deal; goods: number; share: number }[];
  /** An amount had no exchange rate and counted as 0. */
  miss: boolean;
}

export function landedCost(
  { costs }: Pick<Shipment, "costs">,
  linked: readonly Deal[],
  rate: RateRecord | null,
): LandedCost {
  const cur = linked[0]?.cur ?? costs[0]?.cur ?? "USD";
  let miss = false;
  const convert = (amount: number, from: string) => {
    const converted = convertOrSame(amount, from, cur, rate);
    if (converted === null) miss = true;
    return converted ?? 0;
  };
  const sumOfCosts = (lines: readonly CostLine[]) =>
    sumBy(lines, (cost) => convert(cost.amt, cost.cur));

  const shipment = sumOfCosts(costs);
  const weights = linked.map((deal) => convert(dealBuyTotal(deal), deal.cur));
  const goods = sumBy(weights, (weight) => weight);
  const sales = sumBy(linked, (deal) => convert(dealSellTotal(deal), deal.cur));
  const allCosts = shipment + sumBy(linked, (deal) => sumOfCosts(deal.costs));
  const landed = goods + allCosts;
  const shareOf = (weight: number) =>
    goods > 0 ? (shipment * weight) / goods : shipment / linked.length;
  return {
    cur,
    shipment,
    costs: allCosts,
    goods,
    landed,
    quantity: sumBy(linked, dealQtyTotal),
    sales,
    margin: sales - landed,
    deals: linked.map((deal, i) => ({
      deal,
      goods: weights[i] ?? 0,
      share: shareOf(weights[i] ?? 0),
    })),
    miss,
  };
}
