import type { ActivityEntry } from "../../core/records/access.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { Cheque } from "../../core/records/money.ts";
import type { Party } from "../../core/records/party.ts";
import type { CompanyInfo } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatDayDate, parseIsoDate, startOfDay } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { dayNumber } from "../../core/values/recordDays.ts";

/** The books as the accountant's pack reads them. */
export interface PackData {
  parties: readonly Party[];
  docs: readonly Document[];
  cash: readonly CashBox[];
  inv: readonly StockItem[];
  chqs: readonly Cheque[];
  co: CompanyInfo;
  /** The activity log; undefined while it loads. */
  acts: readonly ActivityEntry[] | undefined;
}

/** A period of whole days, in one currency. */
export interface PackScope {
  /** 2026-03-05 */
  start: string;
  end: string;
  /** Its days as `dayNumber` counts; no day lies in a period that is not valid. */
  first: number;
  last: number;
  isValid: boolean;
  /** "من 01/01/2026 إلى 05/03/2026" */
  text: string;
  /** 05/03/2026 */
  endText: string;
  code: string;
  /** Day number and midnight of today. */
  today: number;
}

export function packScope(start: string, end: string, code: string, now = new Date()): PackScope {
  const [from, to] = [parseIsoDate(start), parseIsoDate(end)];
  const isValid = Boolean(from && to && from <= to);
  const dayText = (date: Date | undefined) => (date ? formatDayDate(date.getTime()) : "…");
  return {
    start,
    end,
    first: from && isValid ? dayNumber(from) : Number.NaN,
    last: to && isValid ? dayNumber(to) : Number.NaN,
    isValid,
    text: `من ${dayText(from)} إلى ${dayText(to)}`,
    endText: dayText(to),
    code,
    today: dayNumber(startOfDay(now)),
  };
}

/** Every currency with an account, a box or a document, by code. */
export const packCurrencies = ({
  parties,
  cash,
  docs,
}: Pick<PackData, "parties" | "cash" | "docs">): string[] => {
  const codes = new Set<string>();
  for (const records of [parties, cash, docs]) for (const { cur } of records) codes.add(cur);
  return [...codes].sort();
};

export const currencyInForce = (currencies: readonly string[], chosen: string) =>
  currencies.includes(chosen) ? chosen : (currencies[0] ?? "EGP");

/** A party's balance: without a mark it is owed to us. */
export const creditMarked = (balance: number) =>
  formatMoney(balance) + (balance < 0 ? " (دائن)" : "");
