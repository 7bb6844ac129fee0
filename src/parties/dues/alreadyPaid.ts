import type { Due } from "../../core/records/due.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { formatDayMonthYear, recordDate } from "../../core/values/dates.ts";
import { daysUntilDue, dueOfLine } from "../../core/values/dues.ts";
import { dayNumber, dayOfRecord } from "../../core/values/recordDays.ts";

/**
 * The day on which the sum of a due was entered without the due book, by a voucher say: recorded with the due too, it
 * would count twice. "" if it was not.
 */
export function alreadyPaidOn(due: Due, party: Party, now = new Date()): string {
  const { e } = party;
  const [paid, owed] = due.dir === "in" ? (["cr", "db"] as const) : (["db", "cr"] as const);
  const today = dayNumber(now);

  // What came on the day it was made is mostly the other half, unless it is closed that day or less is owed by now.
  const made = dayNumber(new Date(due.ts));
  const isOtherHalf = made < today && owedNow(due, party) >= due.amt;
  // The instalment before it may lie a week back, and is often paid late.
  const ownDay = today + Math.min(daysUntilDue(due, now) ?? 0, 0); // today, if it is closed before
  const since = Math.max(isOtherHalf ? made : made - 1, ownDay - (due.plan ? 5 : 7));
  const isForNewDebt = ({ ts }: LedgerEntry) =>
    ts !== undefined && e.some((line) => line.ts === ts && line[owed] > 0);

  const payment = e
    .filter((line) => line[paid] === due.amt && !dueOfLine(line.id))
    .filter((line) => (dayOfRecord(line, today) ?? 0) > since && !isForNewDebt(line))
    .at(-1);
  const day = payment && recordDate(payment, now);
  return day ? formatDayMonthYear(day) : "";
}

/** Whether a customer owes less by now than the due asks for. Who keeps only dues has no debts in his account. */
export const asksTooMuch = ({ dir, amt }: Due, party: Party) =>
  dir === "in" && partyBalance(party) < amt && party.e.some(({ db }) => db > 0);

/** Whether less is left of the debt that a due came with: goods were returned, or vouchers paid a part. */
export const isPartSettled = (due: Due, party: Party) =>
  due.ref !== undefined && owedNow(due, party) < due.amt;

const owedNow = ({ dir }: Due, party: Party) =>
  dir === "in" ? partyBalance(party) : -partyBalance(party);
