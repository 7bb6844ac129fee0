import type { Document } from "../../core/records/document.ts";
import type { Party } from "../../core/records/party.ts";
import { formatDayDate } from "../../core/values/dates.ts";
import { dateOfDay } from "../../core/values/dates.ts";
import { readTypedNumber, round2 } from "../../core/values/numbers.ts";
import { ledgerDays } from "../../core/values/recordDays.ts";
import type { PackScope } from "./pack.ts";

export interface CustomerSalesRow {
  c: Party;
  /** Invoices less returns in the period, and the number of its invoices. */
  sales: number;
  n: number;
  /** Day of the latest invoice of all time; undefined for who never bought. */
  last: number | undefined;
}

export interface ItemSales {
  name: string;
  qty: number;
  value: number;
}

/** Who bought how much, and which items sold for most. */
export function customerAnalysis(
  parties: readonly Party[],
  documents: readonly Document[],
  { code, first, last, today }: PackScope,
) {
  const days = ledgerDays({ e: documents }, today);
  const byParty = new Map<string, Omit<CustomerSalesRow, "c">>();
  const items = new Map<string, ItemSales>();
  documents.forEach(({ kind, cur, pid, total, lines }, i) => {
    if (cur !== code || (kind !== "inv" && kind !== "sret")) return;
    const day = days[i] ?? Number.NaN;
    const isInPeriod = day >= first && day <= last;
    const sign = kind === "inv" ? 1 : -1;
    const row = byParty.get(pid) ?? { sales: 0, n: 0, last: undefined };
    byParty.set(pid, {
      sales: row.sales + (isInPeriod ? sign * total : 0),
      n: row.n + (isInPeriod && kind === "inv" ? 1 : 0),
      last: kind === "inv" ? latest(row.last, days[i]) : row.last,
    });
    if (!isInPeriod) return;
    for (const { n: name, q, p } of lines) {
      const item = items.get(name) ?? { name, qty: 0, value: 0 };
      items.set(name, { name, qty: item.qty + sign * q, value: item.value + sign * q * p });
    }
  });
  const rows = parties
    .filter(({ cur, k }) => cur === code && k !== "s")
    .map((c): CustomerSalesRow => {
      const { sales, ...found } = byParty.get(c.id) ?? { sales: 0, n: 0, last: undefined };
      return { c, sales: round2(sales), ...found };
    });
  return {
    rows,
    top: rows
      .filter(({ sales }) => sales > 0)
      .sort((a, b) => b.sales - a.sales)
      .slice(0, 15),
    topItems: [...items.values()].sort((a, b) => b.value - a.value).slice(0, 10),
  };
}

const latest = (one: number | undefined, other: number | undefined) =>
  one === undefined || other === undefined ? (one ?? other) : Math.max(one, other);

/** The typed number of days, between one and two years; 30 for anything that is no number. */
export const daysWithoutPurchase = (text: string) =>
  Math.min(730, Math.max(1, Math.round(readTypedNumber(text, { isWholeText: true })) || 30));

/** Who has not bought for so long; who never bought comes first. */
export const inactiveCustomers = (
  rows: readonly CustomerSalesRow[],
  days: number,
  today: number,
): CustomerSalesRow[] =>
  rows
    .filter(({ last = -Infinity }) => today - last >= days)
    .sort((a, b) => (a.last ?? 0) - (b.last ?? 0));

/** 05/03/2026 */
export const purchaseDay = (last: number) => formatDayDate(dateOfDay(last)!.getTime());
