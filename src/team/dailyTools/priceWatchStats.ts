import type { PriceReading, PriceWatchItem } from "../../core/records/dailyTools.ts";

export interface PriceWatchStats {
  last?: PriceReading | undefined;
  prev?: PriceReading | undefined;
  /** Percent by which the price fell between the two; negative when it rose. */
  drop: number;
  /** Price and shipping are within the budget. */
  hit: boolean;
  tot: number;
}

export function priceWatchStats({ h, tg }: Pick<PriceWatchItem, "h" | "tg">): PriceWatchStats {
  const [last, prev] = [...h].sort(byDay).slice(-2).reverse();
  if (!last) return { drop: 0, hit: false, tot: 0 };
  const tot = last.p + last.sh;
  const fall = prev && prev.p > 0 ? ((prev.p - last.p) / prev.p) * 100 : 0;
  return { last, prev, drop: Math.round(fall * 10) / 10 + 0, hit: tg > 0 && tot <= tg, tot };
}

function byDay(a: PriceReading, b: PriceReading): number {
  if (a.d === b.d) return 0;
  return a.d < b.d ? -1 : 1;
}
