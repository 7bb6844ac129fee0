import type { StockItem } from "../../core/records/stock.ts";
import { typedAmount, round2, sumBy } from "../../core/values/numbers.ts";
import { remember } from "../../core/values/remember.ts";
import { nameKey, nameMatcher, normalizeArabic } from "../../core/values/textKeys.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";

/** One line of a paper as read or typed: name, quantity, unit price, line total. */
export interface CaptureLine {
  n: string;
  q: string;
  p: string;
  t: string;
}

export const emptyLine: CaptureLine = { n: "", q: "", p: "", t: "" };

const numbersOf = ({ q, p, t }: CaptureLine) => ({
  quantity: typedAmount(q),
  price: typedAmount(p),
  total: typedAmount(t),
});

/** Empty lines stay on the form and count nowhere. */
export function isFilled(line: CaptureLine): boolean {
  const { quantity, price, total } = numbersOf(line);
  return line.n.trim() !== "" || quantity !== 0 || price !== 0 || total !== 0;
}

export function lineAmount(line: CaptureLine): number {
  const { quantity, price, total } = numbersOf(line);
  return total || round2(quantity * price);
}

export const linesSum = (lines: readonly CaptureLine[]) =>
  round2(sumBy(lines.filter(isFilled), lineAmount));

/** Quantity times price is not the total that stands beside them. */
export function isWronglyAdded(line: CaptureLine): boolean {
  const { quantity, price, total } = numbersOf(line);
  if (!(quantity > 0 && price > 0 && total > 0)) return false;
  return Math.abs(quantity * price - total) > Math.max(1, total * 0.01);
}

export const computedTotal = (line: CaptureLine) => {
  const { quantity, price } = numbersOf(line);
  return String(round2(quantity * price));
};

/** "1O0" would be posted as 1. */
export const hasUnclearNumber = ({ q, p, t }: CaptureLine) => [q, p, t].some(isUnclearNumber);

export interface StockMatch {
  item: StockItem;
  score: number;
}

const answersFor = remember<readonly StockItem[], Map<string, StockMatch | undefined>>(
  () => new Map(),
);

/** The stock item that a name means best: 100 is the name itself or its beginning. The first of equal ones. */
export function bestStockMatch(name: string, items: readonly StockItem[]): StockMatch | undefined {
  const wanted = normalizeArabic(name);
  if (!wanted) return undefined;
  const answers = answersFor(items);
  if (answers.has(wanted)) return answers.get(wanted);
  const scoreOf = nameMatcher(wanted);
  let best: StockMatch | undefined;
  for (const item of items) {
    const score = scoreOf(nameKey(item));
    if (score > (best?.score ?? 0)) best = { item, score };
    if (score === 100) break;
  }
  answers.set(wanted, best);
  return best;
}

export type NameClass = "matched" | "suggestion" | "new";

const similar = 36;

export function nameClass(name: string, match: StockMatch | undefined): NameClass {
  if (!match || match.score < similar) return "new";
  return nameKey(match.item) === normalizeArabic(name) ? "matched" : "suggestion";
}
