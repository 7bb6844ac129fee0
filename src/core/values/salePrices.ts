import type { StockItem } from "../records/stock.ts";
import { baseCurrency } from "./currencies.ts";
import { typedAmount } from "./numbers.ts";

// An item's sale price, and those of the price lists, are in the base currency.

/** What an item sells for in a currency; nothing in another than the base one, nor for an item whose price is 0. */
export const salePriceIn = ({ sp }: Pick<StockItem, "sp">, cur: string): number | undefined =>
  cur === baseCurrency && sp ? sp : undefined;

/**
 * A price in a form whose currency became another one: one that came from the item goes with its currency and comes
 * back with it, one that was typed stays.
 */
export function refilledPrice(text: string, own: number | undefined, cur: string): string {
  if (!own) return text;
  if (cur === baseCurrency) return text.trim() ? text : String(own);
  return typedAmount(text) === own ? "" : text;
}
