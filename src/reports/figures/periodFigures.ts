import type { Document } from "../../core/records/document.ts";
import { startOfDay } from "../../core/values/dates.ts";
import { keptFilter } from "../../core/values/longLists.ts";
import { type Span, spanStart } from "../../core/values/periods.ts";
import { rememberLast } from "../../core/values/remember.ts";
import type { CurrencyTable } from "./dashboardFigures.ts";

// A hundred thousand documents repeat the same few hundred dates.
const knownTimes = new Map<string, number | undefined>();

/** The day of a document; only a text with a full year counts. */
function documentTime({ d }: Document): number | undefined {
  if (knownTimes.has(d)) return knownTimes.get(d);
  const parts = /^\s*(\d{1,2})[/.-](\d{1,2})[/.-](\d{4})\s*$/.exec(d);
  const time =
    parts && new Date(Number(parts[3]), Number(parts[2]) - 1, Number(parts[1])).getTime();
  if (knownTimes.size < 5000) knownTimes.set(d, time ?? undefined);
  return time ?? undefined;
}

const isSince = (document: Document, start: number | undefined) =>
  start === undefined || (documentTime(document) ?? -Infinity) >= start;

const documentsSince = keptFilter(isSince);
const salesSince = keptFilter(
  (document: Document, start: number | undefined) =>
    document.kind === "inv" && isSince(document, start),
);

export interface Seller {
  name: string;
  cur: string;
  value: number;
}

export interface PeriodFigures {
  sales: CurrencyTable;
  invoices: number;
  purchases: CurrencyTable;
  receipts: CurrencyTable;
  payments: CurrencyTable;
  /** The five items that sold for most. */
  best: Seller[];
}

export const periodFigures = (documents: readonly Document[], span: Span, now = new Date()) =>
  figuresSince(documents, spanStart(span, now)?.getTime());

const figuresSince = rememberLast((documents: readonly Document[], start?: number) => {
  const sums = { sales: {}, purchases: {}, receipts: {}, payments: {} } as Record<
    "sales" | "purchases" | "receipts" | "payments",
    Record<string, number>
  >;
  const add = (table: Record<string, number>, cur: string, amount = 0) =>
    (table[cur] = (table[cur] ?? 0) + amount);
  const sellers = new Map<string, Seller>();
  let invoices = 0;
  for (const document of documentsSince(documents, start)) {
    const { kind, cur, total, paid } = document;
    if (kind === "rcpt") add(sums.receipts, cur, total);
    else if (kind === "pay") add(sums.payments, cur, total);
    else if (kind === "pinv") {
      add(sums.purchases, cur, total);
      if (paid) add(sums.payments, cur, paid);
    } else if (kind === "inv") {
      invoices++;
      add(sums.sales, cur, total);
      if (paid) add(sums.receipts, cur, paid);
      for (const { n: name, q, p } of document.lines) {
        const key = `${cur}|${name}`;
        const seller = sellers.get(key) ?? { name, cur, value: 0 };
        sellers.set(key, { ...seller, value: seller.value + (q || 0) * (p || 0) });
      }
    }
  }
  const best = [...sellers.values()].sort((a, b) => b.value - a.value).slice(0, 5);
  return { ...sums, invoices, best } satisfies PeriodFigures;
});

export interface DayBar {
  day: number;
  value: number;
}

/** Sales of the last seven days, in the currency that sold most in them; none without a sale. */
export const weekBars = (documents: readonly Document[], now = new Date()) =>
  barsUntil(documents, startOfDay(now).getTime());

const barsUntil = rememberLast((documents: readonly Document[], day: number) => {
  const today = new Date(day);
  const start = spanStart("w", today)?.getTime();
  const recent = salesSince(documents, start);
  const sums = new Map<string, number>();
  for (const { cur, total } of recent) sums.set(cur, (sums.get(cur) ?? 0) + (total || 0));
  const [best] = [...sums].sort((a, b) => b[1] - a[1]);
  if (!best) return undefined;
  const bars: DayBar[] = Array.from({ length: 7 }, (_, i) => {
    const date = new Date(today.getFullYear(), today.getMonth(), today.getDate() - 6 + i);
    const sales = recent.filter(
      (document) => document.cur === best[0] && documentTime(document) === date.getTime(),
    );
    return { day: date.getDate(), value: sales.reduce((sum, { total }) => sum + (total || 0), 0) };
  });
  return { cur: best[0], bars };
});

/** Height of a bar in pixels; a small sale still shows. */
export function barHeight(value: number, bars: readonly DayBar[]): number {
  const highest = Math.max(1, ...bars.map((bar) => bar.value));
  return value > 0 ? Math.max(4, (value / highest) * 70) : 1;
}
