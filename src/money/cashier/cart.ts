import type { StockItem } from "../../core/records/stock.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import { typedAmount, round6 } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { refilledPrice, salePriceIn } from "../../core/values/salePrices.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";

/** One line of the open cart, with its numbers as typed. It stays on the device. */
export interface CartLine {
  /** Id of the stock item; absent on a line typed by hand. */
  id?: string;
  name: string;
  qty: string;
  price: string;
  /** The price came from a price list and says nothing about the item's own. */
  fromList?: true;
  /** The price that came with the item. Its own may have become another one while the cart waited. */
  own?: string;
}

/** A cart put aside until its customer comes back. */
export interface HeldCart {
  /** Starts "h-". */
  id: string;
  at: number;
  cart: CartLine[];
  /** Customer id, "" for a cash sale. */
  cust: string;
  /** Currency of a cash sale; earlier versions kept none. */
  cur?: string;
  /** Discount as typed, and whether it is an amount or a percent. */
  disc: string;
  dtype: DiscountType;
  /** Paid amount as typed, its box, the currency of the prices and the id of who held it; earlier versions kept none. */
  paid?: string;
  box?: string;
  priced?: string;
  by?: string | undefined;
  /** Only of a cart that waits because another cashier came: the till has her VAT meanwhile. */
  vat?: "y" | "n";
}

export type DiscountType = "a" | "p";

export const keptCarts = 20;

const quantityOf = ({ qty }: CartLine) => typedAmount(qty);

/** What an item costs here: its price in the list in force, 0 included, else its own. */
export const posPrice = (item: StockItem, listPrices?: Record<string, number>) =>
  listPrices?.[item.id] ?? item.sp ?? 0;

/** One more of an item. A line that stands keeps its price; in another currency than the base one it has none yet. */
export function addItem(
  cart: readonly CartLine[],
  item: StockItem,
  listPrices?: Record<string, number>,
  cur = baseCurrency,
): CartLine[] {
  const place = cart.findIndex(({ id }) => id === item.id);
  if (place >= 0) return changeLine(cart, place, { qty: oneMore(cart[place]!) });
  const price = `${salePriceIn({ sp: posPrice(item, listPrices) }, cur) ?? ""}`;
  const line: CartLine = { id: item.id, name: item.name, qty: "1", price, own: price };
  if (cur === baseCurrency && listPrices?.[item.id] !== undefined) line.fromList = true;
  return [...cart, line];
}

/** The cart of a sale whose currency became another one. */
export const cartInCurrency = (
  cart: readonly CartLine[],
  items: readonly StockItem[],
  cur: string,
  listPrices?: Record<string, number>,
): CartLine[] =>
  cart.map((line) => {
    const item = findRecord(items, line.id);
    const own = typedAmount(line.own ?? "") || (item && posPrice(item, listPrices));
    const price = refilledPrice(line.price, own, cur);
    return price === line.price ? line : { ...line, price, own: price };
  });

export const changeLine = (
  cart: readonly CartLine[],
  place: number,
  fields: Partial<CartLine>,
): CartLine[] => cart.map((line, i) => (i === place ? { ...line, ...fields } : line));

export const removeLine = (cart: readonly CartLine[], place: number) =>
  cart.filter((_, i) => i !== place);

/** An unclear quantity stays as it is typed: who counts on from it loses what was meant. */
const oneMore = (line: CartLine) =>
  isUnclearNumber(line.qty) ? line.qty : `${round6(quantityOf(line) + 1)}`;

export const addOne = (cart: readonly CartLine[], place: number) =>
  changeLine(cart, place, { qty: oneMore(cart[place]!) });

/** One less; lines without a quantity then leave the cart. */
export function takeOne(cart: readonly CartLine[], place: number): CartLine[] {
  const { qty } = cart[place]!;
  const next = isUnclearNumber(qty) ? qty : `${Math.max(0, round6(typedAmount(qty) - 1))}`;
  return changeLine(cart, place, { qty: next }).filter(
    (line) => isUnclearNumber(line.qty) || quantityOf(line) > 0,
  );
}

/** Item id → its quantity in the cart. */
export function cartQuantities(cart: readonly CartLine[]): ReadonlyMap<string, number> {
  const sums = new Map<string, number>();
  for (const line of cart)
    if (line.id) sums.set(line.id, round6((sums.get(line.id) ?? 0) + quantityOf(line)));
  return sums;
}
