import type { Party } from "../core/records/party.ts";
import { partyBalance } from "../core/values/balances.ts";
import { daysBetween, recordDate, startOfDay } from "../core/values/dates.ts";
import { round2, sumBy } from "../core/values/numbers.ts";
import { rememberLast } from "../core/values/remember.ts";
import { undatedDays } from "../core/values/vocabulary.ts";

/** A customer's open debt by age: up to 30 days, 31 to 60, older, and without a date. */
export interface AgeingBuckets {
  b0: number;
  b1: number;
  b2: number;
  und: number;
}

/** Null for who owes nothing. */
export const debtAgeing = (party: Party, now = new Date()) =>
  ageingOfDay(party, startOfDay(now).getTime());

const ageingOfDay = rememberLast((party: Party, day: number): AgeingBuckets | null => {
  if (partyBalance(party) <= settledRest) return null;
  const buckets = { b0: 0, b1: 0, b2: 0, und: 0 };
  const invoices = openInvoices(party, false, day, true);
  for (const { rest, days } of invoices) buckets[bucketOf(days)] += rest;
  const { b0, b1, b2, und } = buckets;
  return { b0: round2(b0), b1: round2(b1), b2: round2(b2), und: round2(und) };
});

function bucketOf(days: number | null): keyof AgeingBuckets {
  if (days === null) return "und";
  if (days <= 30) return "b0";
  return days <= 60 ? "b1" : "b2";
}

/** Unpaid invoices, and what of them is older than the given days. */
export interface AgingTotals {
  open: number;
  over: number;
}

/** For a supplier the invoices are credits. */
export const partyAging = (
  party: Party,
  isSupplierSide: boolean,
  overdueDays: number,
  now = new Date(),
) => agingTotals(party, isSupplierSide, overdueDays, startOfDay(now).getTime());

function agingTotals(
  party: Party,
  isSupplierSide: boolean,
  overdueDays: number,
  day: number,
): AgingTotals {
  const invoices = openInvoices(party, isSupplierSide, day);
  const overdue = invoices.filter(({ days }) => (days ?? undatedDays) > overdueDays);
  return {
    open: round2(sumBy(invoices, ({ rest }) => rest)),
    over: round2(sumBy(overdue, ({ rest }) => rest)),
  };
}

const rememberedTotals = rememberLast(agingTotals);

/** `partyAging` for lists of all parties: worked out once a record, limit and day. */
export const cachedPartyAging = (
  party: Party,
  isSupplierSide: boolean,
  overdueDays: number,
  now = new Date(),
) => rememberedTotals(party, isSupplierSide, overdueDays, startOfDay(now).getTime());

/** Less than half a cent is settled. */
const settledRest = 0.004;
const undated = Number.MAX_VALUE;

/**
 * What is left of each invoice when all payments settle the oldest first. An invoice without a date is settled at its
 * place in the list, or after all others.
 */
export function openInvoices(
  { e }: Party,
  isSupplierSide: boolean,
  day: number,
  isUndatedLast = false,
): { rest: number; days: number | null }[] {
  const [invoice, payment] = isSupplierSide ? (["cr", "db"] as const) : (["db", "cr"] as const);
  const invoices = e.filter((entry) => entry[invoice] > 0);
  let paid = sumBy(e, (entry) => entry[payment]);
  // Most accounts are settled: their dates need not be read.
  if (paid >= sumBy(invoices, (entry) => entry[invoice])) return [];

  const today = new Date(day);
  const lines = invoices.map((entry) => ({
    amount: entry[invoice],
    time: recordDate(entry, today)?.getTime() ?? undated,
  }));
  return settlementOrder(lines, isUndatedLast)
    .map(({ amount, time }) => {
      const settled = Math.min(paid, amount);
      paid -= settled;
      return { rest: amount - settled, time };
    })
    .filter(({ rest }) => rest > settledRest)
    .map(({ rest, time }) => ({
      rest,
      days: time === undated ? null : daysBetween(new Date(time), today),
    }));
}

function settlementOrder<Line extends { time: number }>(
  lines: readonly Line[],
  isUndatedLast: boolean,
): Line[] {
  const byDate = [...lines].sort((a, b) => a.time - b.time);
  if (isUndatedLast) return byDate;
  let next = 0;
  return lines.map((line) => (line.time === undated ? line : byDate[next++]!));
}
