import type { StockItem, StockMove } from "../core/records/stock.ts";
import { sumBy } from "../core/values/numbers.ts";

/** Goods that came in with a price, and what all of them cost. */
export interface CostedReceipt {
  move: StockMove;
  /** Its place among the item's moves. */
  at: number;
  qty: number;
  cost: number;
}

/**
 * The priced receipts of an item. `unitCost` gives a price in the currency that counts, null for one that takes no part:
 * then neither its cost nor its quantity enters an average.
 */
export function costedReceipts(
  { m }: StockItem,
  unitCost: (price: number, currency: string | undefined) => number | null,
): CostedReceipt[] {
  const receipts: CostedReceipt[] = [];
  m.forEach((move, at) => {
    const { qi: qty, c, cc } = move;
    const price = qty > 0 && c ? unitCost(c, cc) : null;
    if (price !== null) receipts.push({ move, at, qty, cost: qty * price });
  });
  return receipts;
}

/** Weighted by quantity; undefined when nothing came in with a price. */
export function averageCost(receipts: readonly CostedReceipt[]): number | undefined {
  const qty = sumBy(receipts, (receipt) => receipt.qty);
  return qty > 0 ? sumBy(receipts, ({ cost }) => cost) / qty : undefined;
}
