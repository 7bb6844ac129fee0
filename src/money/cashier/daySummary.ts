import type { PosLogEntry } from "../../core/records/posSale.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { formatDayDate } from "../../core/values/dates.ts";
import { formatMoney, round2, sumBy } from "../../core/values/numbers.ts";

export interface CurrencyDay {
  cur: string;
  name: string;
  symbol: string;
  sales: number;
  collected: number;
  owed: number;
  discounts: number;
  vat: number;
}

/** The sales of the same calendar day, newest first. */
export function salesOfDay(log: readonly PosLogEntry[], now: Date): PosLogEntry[] {
  const day = now.toDateString();
  return log.filter(({ at }) => new Date(at).toDateString() === day);
}

/** One sum a currency, in the order in which they come up. */
export function dayByCurrency(sales: readonly PosLogEntry[]): CurrencyDay[] {
  return [...new Set(sales.map(({ cur }) => cur))].map((cur) => {
    const own = sales.filter((sale) => sale.cur === cur);
    const sum = (value: (sale: PosLogEntry) => number) => round2(sumBy(own, value));
    return {
      cur,
      name: currencyName(cur),
      symbol: currencySymbol(cur),
      sales: sum(({ total }) => total),
      collected: sum(({ paid }) => paid),
      owed: sum(({ total, paid }) => total - paid),
      discounts: sum(({ disc }) => disc),
      vat: sum(({ vat }) => vat),
    };
  });
}

// No phrases: the text leaves the page as it is.
export function daySummaryText(title: string, sales: readonly PosLogEntry[], now: Date): string {
  const line = ({ name, symbol, ...day }: CurrencyDay) =>
    `${name}: مبيعات ${formatMoney(day.sales)} ${symbol} | محصّل ${formatMoney(day.collected)}` +
    ` | على الحساب ${formatMoney(day.owed)} | خصومات ${formatMoney(day.discounts)} | ضريبة ${formatMoney(day.vat)}`;
  return [
    `ملخص ${title} ${formatDayDate(now.getTime())}`,
    `عدد الفواتير: ${sales.length}`,
    ...dayByCurrency(sales).map(line),
  ].join("\n");
}
