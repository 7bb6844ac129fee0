import { type LostSale, lostSaleReasons } from "../../core/records/followUp.ts";
import { typedAmount, round6 } from "../../core/values/numbers.ts";
import { dayMs } from "../../core/values/recordDays.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { mostRecords } from "../withNewest.ts";

export interface LostSaleForm {
  item: string;
  qty: string;
  why: LostSale["why"];
  note: string;
}

export const emptyLostSaleForm: LostSaleForm = {
  item: "",
  qty: "1",
  why: lostSaleReasons[0],
  note: "",
};

export type LostSalePeriod = "7" | "30" | "90" | "all";

export const canSaveLostSale = ({ item, qty }: LostSaleForm) =>
  item.trim() !== "" && !isUnclearNumber(qty);

/** Asked for at least one: less, or nothing readable, counts as 1. */
export function lostSaleOf(form: LostSaleForm, id: string, at: number): LostSale {
  const note = form.note.trim();
  return {
    id,
    at,
    item: form.item.trim(),
    qty: Math.max(1, typedAmount(form.qty)),
    why: form.why,
    ...(note && { note }),
  };
}

export const withLostSale = (sales: readonly LostSale[], sale: LostSale): LostSale[] =>
  [sale, ...sales].slice(0, mostRecords);

const topItems = 10;

/** The sales lost in the last days, how often for which reason, and the goods that were missed most. */
export function lostSaleSummary(sales: readonly LostSale[], period: LostSalePeriod, now: number) {
  const start = period === "all" ? -Infinity : now - Number(period) * dayMs;
  const found = sales.filter(({ at }) => at >= start);
  const reasons = new Map<string, number>();
  const items = new Map<string, number>();
  for (const { why, item, qty } of found) {
    reasons.set(why, (reasons.get(why) ?? 0) + 1);
    items.set(item, round6((items.get(item) ?? 0) + qty));
  }
  return { found, reasons: mostFirst(reasons), items: mostFirst(items).slice(0, topItems) };
}

/** Equal ones stay in the order in which they came up. */
const mostFirst = (counts: ReadonlyMap<string, number>) =>
  [...counts].sort(([, a], [, b]) => b - a);
