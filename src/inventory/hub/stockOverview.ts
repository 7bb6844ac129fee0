import type { StockItem, StockMove } from "../../core/records/stock.ts";
import { sumByCurrency } from "../../core/values/currencies.ts";
import { remember } from "../../core/values/remember.ts";
import { isLowStock, itemStock } from "../../core/values/stock.ts";
import { lastCostMove } from "../stockItems.ts";

export const pricedMove = remember<StockItem, StockMove | undefined>((item) =>
  lastCostMove(item, ({ c, cc }) => Boolean(c && cc)),
);

export interface StockOverview {
  /** Nothing left, or less than nothing. */
  out: number;
  /** Under their level, with something left. */
  low: readonly StockItem[];
  /** At the last purchase price, by currency, first seen first. */
  value: ReadonlyMap<string, number>;
  /** Items in stock without a purchase price: the value leaves them out. */
  unpriced: number;
}

export const stockOverview = remember<readonly StockItem[], StockOverview>((items) => {
  const low: StockItem[] = [];
  const worth: { cur: string; amount: number }[] = [];
  let [out, unpriced] = [0, 0];
  for (const item of items) {
    const stock = itemStock(item);
    if (stock <= 0) {
      out++;
      continue;
    }
    if (isLowStock(item)) low.push(item);
    const { c, cc } = pricedMove(item) ?? {};
    if (c && cc) worth.push({ cur: cc, amount: stock * c });
    else unpriced++;
  }
  return { out, low, value: sumByCurrency(worth, (amount) => amount), unpriced };
});
