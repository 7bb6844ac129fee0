import { moneyText, sumByCurrency } from "../core/values/currencies.ts";

/** One sum a currency: "1,250 ج + 30 $"; "0" for an empty list. */
export const sumsText = <Item>(
  items: readonly Item[],
  sumOf: (item: Item) => { cur: string; amount: number },
): string =>
  [...sumByCurrency(items, sumOf)].map(([cur, sum]) => moneyText(sum, cur)).join(" + ") || "0";
