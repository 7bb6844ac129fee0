import type { ProductionOrder } from "../../core/records/production.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { normalizeDigits } from "../../core/values/dates.ts";
import { parseAmount, sumBy } from "../../core/values/numbers.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { lastCostMove } from "../stockItems.ts";

/** Other costs that most runs have; the text becomes the line's label. */
export const productionCostSuggestions = [
  "عمالة وأجور",
  "كهربا",
  "إهلاك ماكينات",
  "تعبئة وتغليف",
  "نقل",
  "مصروف تاني",
] as const;

type CostedFields = Pick<ProductionOrder, "qty" | "raws" | "ex">;

/** An order that was carried out may hold "2,5": it stays at what was posted of it. */
export const orderFigure = (text: string) => parseAmount(normalizeDigits(text));

/**
 * What a run costs: materials, other costs, their total, and that of each unit of the quantity produced. Not rounded. It is
 * only a part where a material has no cost yet: one that costs nothing has a 0.
 */
export function productionCost({ qty, raws, ex }: CostedFields) {
  const mat = sumBy(raws, ({ q, c }) => orderFigure(q) * orderFigure(c));
  const others = sumBy(ex, ({ a }) => orderFigure(a));
  const tot = mat + others;
  const q = orderFigure(qty);
  const isPart = tot > 0 && raws.some((raw) => orderFigure(raw.q) > 0 && !raw.c.trim());
  return { mat, ex: others, tot, unit: q > 0 ? tot / q : 0, q, isPart };
}

/** An order is kept as it is typed, but not carried out with "1O0" or "2,5" in it. */
export const hasUnreadableFigures = ({ qty, raws, ex }: CostedFields) =>
  [qty, ...raws.flatMap(({ q, c }) => [q, c]), ...ex.map(({ a }) => a)].some(isUnclearNumber);

/** Unit cost of the item's latest purchase in this currency; 0 without one. Old costs that name none are dollars. */
export function lastPurchaseCost(item: StockItem | undefined, cur: string): number {
  const isPurchase = ({ c = 0, cc, qi }: StockItem["m"][number]) =>
    c > 0 && qi > 0 && (cc || "USD") === cur;
  return (item && lastCostMove(item, isPurchase)?.c) ?? 0;
}

export const newProductionOrder = (
  orders: readonly ProductionOrder[],
  id: string,
  at: number,
): ProductionOrder => ({
  id,
  no: 1 + Math.max(0, ...orders.map(({ no }) => no)),
  at,
  fin: "",
  qty: "",
  cur: "EGP",
  raws: [],
  ex: [],
  done: false,
  note: "",
});
