import type { Due } from "../../core/records/due.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { formatDayMonthYear, recordDate } from "../../core/values/dates.ts";
import { daysUntilDue, dueOfLine } from "../../core/values/dues.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { dayNumber, ledgerDays } from "../../core/values/recordDays.ts";
import { remember, rememberLast } from "../../core/values/remember.ts";
import { dueTime } from "./dueBook.ts";

/** A due with what is left of its debt. */
export interface DueNow extends Due {
  /** What it asked for at first, where less is left. */
  asked?: number;
}

/**
 * The due book as the accounts stand. What an account's dues ask for beyond what it still owes came without the due
 * book, by a deposit, returned goods or vouchers: it is taken off the first of them.
 */
export function duesNow(
  dues: readonly Due[],
  partyOf: (id: string) => Party | undefined,
  now = new Date(),
): readonly DueNow[] {
  const today = dayNumber(now);
  const changed = accountsOf(dues).flatMap((own) => {
    const party = partyOf(own[0]!.party);
    return party ? paidDues(own, party, today) : [];
  });
  if (changed.length === 0) return dues;
  const byId = new Map(changed.map((due) => [due.id, due]));
  return dues.map((due) => byId.get(due.id) ?? due);
}

const accountsOf = remember((dues: readonly Due[]) =>
  [...groupBy(dues, ({ party, dir }) => `${dir} ${party}`).values()].map(([first, ...others]) =>
    sameDues(first!, ...others),
  ),
);

/** The same list until one of them changes, so that what happens in one account reads no other. */
const sameDues = rememberLast((first: Due, ...others: Due[]) => [first, ...others]);

/** Those of one account of which something was paid. */
const paidDues = rememberLast((dues: readonly Due[], party: Party, today: number) => {
  // One made by hand may be in no account, unless its payment was recorded there.
  const known = dues.filter(({ ref, plan, posted }) => ref || plan || posted);
  const open = known
    .filter(({ st, cur }) => st === "p" && cur === party.cur)
    .sort((a, b) => dueTime(a) - dueTime(b));
  let paid = sumOf(open) - owedNow(dues[0]!, party);
  // The account may never have held all that a plan asks for, but the price in cash: there only payments count.
  if (paid > 0 && open.some(({ plan }) => plan)) {
    paid = Math.min(paid, paidSince(Math.min(...open.map(dayMade)), known, party, today));
  }
  return open.flatMap((due): DueNow[] => {
    const part = Math.min(due.amt, round2(paid));
    paid -= part;
    return part > 0 ? [{ ...due, amt: round2(due.amt - part), asked: due.amt }] : [];
  });
});

/** What a customer paid after a day, beyond other goods and what the dues made since then and closed had asked for. */
function paidSince(day: number, dues: readonly Due[], party: Party, today: number): number {
  const made = dues.filter((due) => dayMade(due) >= day);
  const events = eventsAfter(day, party, today, made);
  const came = sumBy(events, ({ cr }) => cr);
  const sold = sumBy(events, ({ db }) => db);
  const closed = made.filter(({ st }) => st === "d");
  // Who owed nothing on that day got the goods of the plan itself later.
  const hadGoods = round2(partyBalance(party) + came - sold) > 0;
  const asked = sumOf(made.filter((due) => dayMade(due) > day));
  return came - sumOf(closed) - (hadGoods ? Math.max(0, sold - asked) : 0);
}

/** What came after a day, and by given dues: what is paid with new goods has their time, and pays no older due. */
function eventsAfter(day: number, party: Party, today: number, dues: readonly Due[] = []) {
  const days = ledgerDays(party, today);
  const after = party.e.filter((line, i) => {
    const due = dueOfLine(line.id);
    return due ? dues.some(({ id }) => id === due) : (days[i] ?? 0) > day;
  });
  return [...groupBy(after, (line) => line.ts || line).values()].map((lines) => {
    const debt = round2(sumBy(lines, ({ db, cr }) => db - cr));
    return { lines, db: Math.max(0, debt), cr: Math.max(0, -debt) };
  });
}

/**
 * The day on which the sum of a due was entered without the due book, by a voucher say: recorded with the due too, it
 * would count twice. "" if it was not.
 */
export function alreadyPaidOn(due: DueNow, party: Party, now = new Date()): string {
  const { asked = due.amt } = due;
  const [paid, owed] = due.dir === "in" ? (["cr", "db"] as const) : (["db", "cr"] as const);
  const today = dayNumber(now);
  const isOwed = Boolean(due.plan) || owedNow(due, party) >= due.amt;

  // What came on the day it was made is mostly the other half, unless it is closed that day or less is owed by now.
  const made = dayMade(due) - (isOwed && dayMade(due) < today ? 0 : 1);
  // The instalment before it may lie a week back, and is often paid late.
  const ownDay = today + Math.min(daysUntilDue(due, now) ?? 0, 0); // today, if it is closed before
  const since = Math.max(made, ownDay - (due.plan ? 5 : 7));

  // Where less is owed, new goods may be what was due: no instalment, but the next month of a subscription, say.
  const isRenewal = (line: LedgerEntry) => !isOwed && line[owed] === asked && line.ts! > due.ts;
  const payment = eventsAfter(since, party, today)
    .filter((event) => event[paid] === asked || (!event[owed] && event.lines.some(isRenewal)))
    .at(-1);
  const day = payment && recordDate(payment.lines[0]!, now);
  return day ? formatDayMonthYear(day) : "";
}

/** Whether a customer owes less by now than the due asks for. Who keeps only dues has no debts in his account. */
export const asksTooMuch = ({ dir, amt }: Due, party: Party) =>
  dir === "in" && partyBalance(party) < amt && party.e.some(({ db }) => db > 0);

const dayMade = ({ ts }: Due) => dayNumber(new Date(ts));

const sumOf = (dues: readonly Due[]) => sumBy(dues, ({ amt }) => amt);

const owedNow = ({ dir }: Due, party: Party) => partyBalance(party) * (dir === "in" ? 1 : -1);
