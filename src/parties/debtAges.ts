import type { Party } from "../core/records/party.ts";
import { partyBalance } from "../core/values/balances.ts";
import { baseCurrency } from "../core/values/currencies.ts";
import { startOfDay } from "../core/values/dates.ts";
import { groupBy } from "../core/values/groupBy.ts";
import { round2, sumBy } from "../core/values/numbers.ts";
import { dayNumber, ledgerDays } from "../core/values/recordDays.ts";
import { rememberLast } from "../core/values/remember.ts";
import { undatedDays } from "../core/values/vocabulary.ts";

// Two views of the same open invoices, with rules of their own for lines without a date. A customer's account tells
// them apart and pays them last (`debtAgeing`). The receivables, and what is overdue, settle them at their place in the
// account and count what is left among the oldest (`agingByCurrency`, `partyAging`).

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

/** The open debts of each currency by age. */
export function customerDebtAges(
  customers: readonly Party[],
  now = new Date(),
): ReadonlyMap<string, AgeingBuckets> {
  const sums = new Map<string, AgeingBuckets>();
  for (const customer of customers) {
    const ageing = debtAgeing(customer, now);
    if (!ageing) continue;
    const sum = sums.get(customer.cur) ?? { b0: 0, b1: 0, b2: 0, und: 0 };
    sums.set(customer.cur, {
      b0: sum.b0 + ageing.b0,
      b1: sum.b1 + ageing.b1,
      b2: sum.b2 + ageing.b2,
      und: sum.und + ageing.und,
    });
  }
  return sums;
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

/** Open amounts of today, of 1 to 30 days, of 31 to 60 days, and older or undated ones. */
export type DebtBuckets = [number, number, number, number];

export interface DebtRow {
  party: Party;
  buckets: DebtBuckets;
  total: number;
  /** Age of the oldest open amount in days, 999 without a date. */
  oldest: number;
}

/** The open debts in one currency. */
export interface DebtGroup {
  cur: string;
  buckets: DebtBuckets;
  total: number;
  /** The largest first. */
  rows: DebtRow[];
  /** Paid, and not used by any invoice. */
  advance: number;
}

/** What customers owe us, or what we owe suppliers; the base currency first. */
export function agingByCurrency(
  parties: readonly Party[],
  isSupplierSide: boolean,
  now = new Date(),
): DebtGroup[] {
  const day = startOfDay(now).getTime();
  const debts = parties
    .filter(({ k }) => (k === "s") === isSupplierSide)
    .map((party) => partyDebt(party, day))
    .filter(({ total, advance }) => total > 0 || advance > 0);
  return [...groupBy(debts, ({ party }) => party.cur)]
    .map(([cur, group]) => debtGroup(cur, group))
    .sort(
      (a, b) =>
        Number(b.cur === baseCurrency) - Number(a.cur === baseCurrency) ||
        a.cur.localeCompare(b.cur),
    );
}

function debtGroup(cur: string, debts: readonly PartyDebt[]): DebtGroup {
  const rows = debts.filter(({ total }) => total > 0).sort((a, b) => b.total - a.total);
  return {
    cur,
    buckets: mapBuckets([0, 0, 0, 0], (_, i) => round2(sumBy(rows, ({ buckets }) => buckets[i]!))),
    total: round2(sumBy(rows, ({ total }) => total)),
    rows,
    advance: round2(sumBy(debts, ({ advance }) => advance)),
  };
}

interface PartyDebt extends DebtRow {
  advance: number;
}

export const partyDebt = rememberLast((party: Party, day: number): PartyDebt => {
  const isSupplier = party.k === "s";
  const sums: DebtBuckets = [0, 0, 0, 0];
  let oldest = 0;
  for (const { rest, days } of openInvoices(party, isSupplier, day)) {
    const age = Math.max(0, days ?? undatedDays);
    sums[ageGroupOf(age)] += rest;
    oldest = Math.max(oldest, age);
  }
  const buckets = mapBuckets(sums, round2);
  const balance = sumBy(party.e, ({ db, cr }) => db - cr);
  return {
    party,
    buckets,
    total: round2(sumBy(buckets, (sum) => sum)),
    oldest,
    advance: Math.max(0, round2(isSupplier ? balance : -balance)),
  };
});

function ageGroupOf(days: number): 0 | 1 | 2 | 3 {
  if (days === 0) return 0;
  if (days <= 30) return 1;
  return days <= 60 ? 2 : 3;
}

const mapBuckets = (buckets: DebtBuckets, change: (sum: number, place: number) => number) =>
  buckets.map((sum, place) => change(sum, place)) as DebtBuckets;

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
