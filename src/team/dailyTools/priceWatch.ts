import type { PriceReading, PriceWatchItem } from "../../core/records/dailyTools.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import type { Question } from "./useAskForText.ts";

export interface ProductForm {
  n: string;
  cur: string;
  tg: string;
  link: string;
}

export const newProduct = ({ n, cur, tg, link }: ProductForm, id: string): PriceWatchItem => ({
  id,
  n: n.trim(),
  cur,
  tg: typedAmount(tg),
  link,
  note: "",
  h: [],
});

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
  const [last, prev] = newestReadings(h);
  if (!last) return { drop: 0, hit: false, tot: 0 };
  const tot = last.p + last.sh;
  const fall = prev && prev.p > 0 ? ((prev.p - last.p) / prev.p) * 100 : 0;
  return { last, prev, drop: Math.round(fall * 10) / 10 + 0, hit: tg > 0 && tot <= tg, tot };
}

/** The price fell by a tenth or more, or the budget is reached. */
export const isGoodNews = ({ drop, hit }: PriceWatchStats) => hit || drop >= 10;

/** Of one day, the reading that was entered later comes first. */
export const newestReadings = (readings: readonly PriceReading[]) =>
  [...readings].sort(byDay).reverse();

function byDay(a: PriceReading, b: PriceReading): number {
  if (a.d === b.d) return 0;
  return a.d < b.d ? -1 : 1;
}

const pageLength = 4000;

export const priceQuestion = (page: string): Question => [
  "Find the current selling price in this pasted product page or advert. Answer with one number only, without currency and without shipping. If no price is clearly found, answer an empty string. Never guess.",
  `TEXT:\n${page.slice(0, pageLength)}`,
];
