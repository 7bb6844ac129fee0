import type { Due } from "../../core/records/due.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { formatDayMonthYear, recordDate, shownDate } from "../../core/values/dates.ts";
import { daysUntilDue, dueOfLine } from "../../core/values/dues.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { dayNumber, dayOfRecord } from "../../core/values/recordDays.ts";
import { dueTime } from "./dueBook.ts";

/**
 * The day on which the sum of a due was entered without the due book, by a voucher say: recorded with the due too, it
 * would count twice. "" if it was not.
 */
export function alreadyPaidOn(due: Due, party: Party, now = new Date()): string {
  const paid = due.dir === "in" ? "cr" : "db";
  const today = dayNumber(now);

  // What came on the day it was made is mostly the other half, unless it is closed that day or less is owed by now.
  const made = dayNumber(new Date(due.ts));
  const isOtherHalf = made < today && owedNow(due, party) >= due.amt;
  // The instalment before it may lie a week back, and is often paid late.
  const ownDay = today + Math.min(daysUntilDue(due, now) ?? 0, 0); // today, if it is closed before
  const since = Math.max(isOtherHalf ? made : made - 1, ownDay - (due.plan ? 5 : 7));

  const payment = party.e
    .filter((line) => line[paid] === due.amt && !dueOfLine(line.id))
    .filter((line) => (dayOfRecord(line, today) ?? 0) > since && !isForNewDebt(line, party))
    .at(-1);
  const day = payment && recordDate(payment, now);
  return day ? formatDayMonthYear(day) : "";
}

/** Whether a customer owes less by now than the due asks for. Who keeps only dues has no debts in his account. */
export const asksTooMuch = ({ dir, amt }: Due, party: Party) =>
  dir === "in" && partyBalance(party) < amt && party.e.some(({ db }) => db > 0);

/** A due as it stands by now. */
export interface DueNow extends Due {
  /** What came of it without the due book. */
  off?: number;
  /** Where it asks for less than at first: the day by which its whole sum had come. What is left may be another debt. */
  paidOn?: string;
}

/**
 * Dues ask for what is left of their debts. What those of an account ask for and it no longer owes came without the due
 * book, by a deposit, returned goods or vouchers: it is taken off the first of them.
 */
export function duesNow(
  dues: readonly Due[],
  partyOf: (id: string) => Party | undefined,
  now = new Date(),
): readonly DueNow[] {
  const accounts = groupBy(dues, ({ party, dir }) => `${dir} ${party}`);
  const lowered = [...accounts.values()].flatMap((own) => {
    const party = partyOf(own[0]!.party);
    return party ? loweredDues(own, party, now) : [];
  });
  const byId = new Map(lowered.map((due) => [due.id, due]));
  return dues.map((due) => byId.get(due.id) ?? due);
}

/** Those of one account that ask for less than at first. */
function loweredDues(dues: readonly Due[], party: Party, now: Date): DueNow[] {
  // The debt of one made by hand may be in no account.
  const open = dues.filter(({ st, ref, plan }) => st === "p" && (ref !== undefined || plan));
  if (open.length === 0) return [];
  let paid = round2(sumOf(open) - owedNow(open[0]!, party));
  if (paid <= 0) return [];
  const inPlans = sumOf(open.filter(({ plan }) => plan));
  const inOrder = open.sort((a, b) => dueTime(a) - dueTime(b));
  // Who pays just the sum of one means that one.
  const meant = new Map<LedgerEntry, Due>();
  for (const due of inOrder.filter(({ amt }) => amt <= paid)) {
    const payments = paymentsFor(due, [], party, now);
    const line = payments.find((one) => one.db + one.cr === due.amt && !meant.has(one));
    if (line) meant.set(line, due);
  }
  const first = new Set(meant.values());
  return [...first, ...inOrder.filter((due) => !first.has(due))].flatMap((due) => {
    const before = dues.filter((other) => other.plan === due.plan && dueTime(other) < dueTime(due));
    const payments = paymentsFor(due, before, party, now).filter(
      (line) => (meant.get(line) ?? due).plan === due.plan,
    );
    const came = sumBy(payments, ({ db, cr }) => db + cr) - sumOf(before);
    // The account may never have held all that a plan asks for, but the price in cash: there only payments count.
    const most = due.plan ? came : first.has(due) ? paid : paid - inPlans;
    const part = round2(Math.min(due.amt, paid, most));
    if (part <= 0) return [];
    paid -= part;
    const rounding = due.amt / 10; // few pay to the piastre
    const isWhole = part > rounding && came > due.amt - rounding;
    const paidOn = isWhole ? shownDate(payments.at(-1)!, now) : alreadyPaidOn(due, party, now);
    return [{ ...due, amt: round2(due.amt - part), off: part, paidOn }];
  });
}

/** What came from the day after a due was made on, and what the due book brought for those before it. */
function paymentsFor({ ts, dir }: Due, before: readonly Due[], party: Party, now: Date) {
  const paid = dir === "in" ? "cr" : "db";
  const [made, today] = [dayNumber(new Date(ts)), dayNumber(now)];
  return party.e.filter((line) => {
    if (!(line[paid] > 0)) return false;
    const dueId = dueOfLine(line.id);
    if (dueId) return before.some(({ id }) => id === dueId);
    return (dayOfRecord(line, today) ?? 0) > made && !isForNewDebt(line, party);
  });
}

/** What is paid for new goods at once has their time. */
const isForNewDebt = ({ ts, cr }: LedgerEntry, { e }: Party) =>
  ts !== undefined && e.some((line) => line.ts === ts && line[cr > 0 ? "db" : "cr"] > 0);

const sumOf = (dues: readonly Due[]) => sumBy(dues, ({ amt }) => amt);

const owedNow = ({ dir }: Due, party: Party) =>
  dir === "in" ? partyBalance(party) : -partyBalance(party);
