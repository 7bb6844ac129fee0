import type { PriceList, PriceLists } from "../../core/records/priceLists.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { round2 } from "../../core/values/numbers.ts";

export const withList = ({ lists, px }: PriceLists, list: PriceList): PriceLists => ({
  lists: [...lists, list],
  px,
});

/** Removes a list with its prices. */
export function withoutList({ lists, px }: PriceLists, listId: string): PriceLists {
  const { [listId]: _, ...kept } = px;
  return { lists: lists.filter(({ id }) => id !== listId), px: kept };
}

/** Sets the price of an item in a list; without one the item sells at its own. */
export function withPrice(
  { lists, px }: PriceLists,
  listId: string,
  itemId: string,
  price: number | undefined,
): PriceLists {
  const { [itemId]: _, ...others } = px[listId] ?? {};
  const prices = price === undefined ? others : { ...others, [itemId]: price };
  return { lists, px: { ...px, [listId]: prices } };
}

export const isFillPercent = (percent: number) => percent !== 0 && percent >= -90 && percent <= 500;

/** The items that have a sale price of their own get it in the list too, so many percent higher or lower. */
export function filledByPercent(
  { lists, px }: PriceLists,
  listId: string,
  items: readonly StockItem[],
  percent: number,
): PriceLists {
  const priced = items.flatMap(({ id, sp = 0 }) =>
    sp > 0 ? [[id, round2(sp * (1 + percent / 100))] as const] : [],
  );
  const prices = { ...px[listId], ...Object.fromEntries(priced) };
  return { lists, px: { ...px, [listId]: prices } };
}
