/*
 * Spreads what is still open in each party's ledger over four ages and adds it up by currency, for
 * customers or for suppliers. agingByCurrency picks the parties of one side and takes from
 * partyDebt a row and an advance, which it adds to the group of the party's currency. openInvoices
 * decides what is open; the age then decides the bucket. Sums are rounded to cents at each
 * addition.
 */
import type { Party } from "../../core/records/party.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import { startOfDay } from "../../core/values/dates.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { undatedDays } from "../../core/values/vocabulary.ts";
import { openInvoices } from "../ageing.ts";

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
  const groups = new Map<string, DebtGroup>();
  for (const party of parties) {
    if ((party.k === "s") !== isSupplierSide) continue;
    const { advance, ...row } = partyDebt(party, day);
    // Comes before the group is made, so a currency where all is settled gets no group.
    if (row.total <= 0 && advance <= 0) continue;
    let group = groups.get(party.cur);
    if (!group) {
      group = { cur: party.cur, buckets: [0, 0, 0, 0], total: 0, rows: [], advance: 0 };
      groups.set(party.cur, group);
    }
    group.advance = round2(group.advance + advance);
    // With nothing open but an advance, the party counts in the group's advance and gets no row:
    // 60 billed and 100 paid adds 40.
    if (row.total <= 0) continue;
    group.rows.push(row);
    group.total = round2(group.total + row.total);
    // Builds a new array, so the buckets of the row stay as they were.
    group.buckets = mapBuckets(group.buckets, (sum, i) => round2(sum + row.buckets[i]!));
  }
  for (const { rows } of groups.values()) rows.sort((a, b) => b.total - a.total);
  return [...groups.values()].sort(
    (a, b) =>
      Number(b.cur === baseCurrency) - Number(a.cur === baseCurrency) || a.cur.localeCompare(b.cur),
  );
}

const partyDebt = rememberLast((party: Party, day: number): DebtRow & { advance: number } => {
  const isSupplier = party.k === "s";
  const sums: DebtBuckets = [0, 0, 0, 0];
  let oldest = 0;
  for (const { rest, days } of openInvoices(party, isSupplier, day)) {
    // A date ahead gives negative days and counts as today: two days ahead is -2, made 0. An
    // undated amount takes undatedDays.
    const age = Math.max(0, days ?? undatedDays);
    sums[bucketOf(age)] += rest;
    oldest = Math.max(oldest, age);
  }
  // The total is summed from the rounded buckets, so it agrees with the parts shown beside it.
  const buckets = mapBuckets(sums, round2);
  // Debit less credit is negative when a customer has overpaid and positive when we have overpaid
  // a supplier, hence the changed sign below.
  const balance = sumBy(party.e, ({ db, cr }) => db - cr);
  return {
    party,
    buckets,
    total: round2(sumBy(buckets, (sum) => sum)),
    oldest,
    advance: Math.max(0, round2(isSupplier ? balance : -balance)),
  };
});

/**
 * Expects whole days from 0 up. The limits belong to the younger bucket: 30 gives 1, 31 gives 2,
 * 60 gives 2 and 61 gives 3.
 */
function bucketOf(days: number): 0 | 1 | 2 | 3 {
  if (days === 0) return 0;
  if (days <= 30) return 1;
  return days <= 60 ? 2 : 3;
}

const mapBuckets = (buckets: DebtBuckets, change: (sum: number, place: number) => number) =>
  buckets.map((sum, place) => change(sum, place)) as DebtBuckets;
