import { moneyText } from "../core/values/currencies.ts";
import { round2 } from "../core/values/numbers.ts";

/** One sum a currency, in the order in which they come up; "0" for an empty list. */
export function sumsText<Item>(
  items: readonly Item[],
  sumOf: (item: Item) => { cur: string; amount: number },
): string {
  const sums = new Map<string, number>();
  for (const item of items) {
    const { cur, amount } = sumOf(item);
    sums.set(cur, round2((sums.get(cur) ?? 0) + amount));
  }
  const texts = [...sums].map(([cur, sum]) => moneyText(sum, cur));
  return texts.join(" + ") || "0";
}
