import type { Party } from "../core/records/party.ts";
import { partyBalance } from "../core/values/balances.ts";
import { startOfDay } from "../core/values/dates.ts";
import { round2, sumBy } from "../core/values/numbers.ts";
import { dayNumber, ledgerDays } from "../core/values/recordDays.ts";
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

/** What is left of an invoice, and how old it is; null without a date. */
export interface OpenInvoice {
  rest: number;
  days: number | null;
}

/**
 * What is left of each invoice when all payments settle the oldest first. An invoice without a date is settled at its
 * place in the list, or after all others.
 */
export function openInvoices(
  party: Party,
  isSupplierSide: boolean,
  day: number,
  isUndatedLast = false,
): readonly OpenInvoice[] {
  const [invoice, payment] = isSupplierSide ? (["cr", "db"] as const) : (["db", "cr"] as const);
  let owed = 0;
  let paid = 0;
  for (const entry of party.e) {
    if (entry[invoice] > 0) owed += entry[invoice];
    paid += entry[payment];
  }
  // Most accounts are settled: their dates need not be read.
  if (paid >= owed) return [];
  const today = dayNumber(new Date(day));
  const hasUndated = ledgerDays(party, today).includes(undefined);
  return unsettled(party, invoice, paid, today, isUndatedLast && hasUndated);
}

/** Kept for the screens that ask for the same debts: the dashboard, the customers, the receivables. */
const unsettled = rememberLast(
  (party: Party, invoice: "db" | "cr", paid: number, today: number, isUndatedLast: boolean) => {
    const days = ledgerDays(party, today);
    const lines = party.e
      .map((entry, i) => ({ amount: entry[invoice], made: days[i] ?? undated }))
      .filter(({ amount }) => amount > 0);
    const open: OpenInvoice[] = [];
    let left = paid;
    for (const { amount, made } of settlementOrder(lines, isUndatedLast)) {
      const settled = Math.min(left, amount);
      left -= settled;
      const rest = amount - settled;
      if (rest > settledRest) open.push({ rest, days: made === undated ? null : today - made });
    }
    return open;
  },
);

function settlementOrder<Line extends { made: number }>(
  lines: readonly Line[],
  isUndatedLast: boolean,
): Line[] {
  const byDate = [...lines].sort((a, b) => a.made - b.made);
  if (isUndatedLast) return byDate;
  let next = 0;
  return lines.map((line) => (line.made === undated ? line : byDate[next++]!));
}
