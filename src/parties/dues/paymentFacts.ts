import type { Due } from "../../core/records/due.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import {
  dayMs,
  daysBetween,
  formatDayMonthYear,
  recordDate,
  startOfDay,
} from "../../core/values/dates.ts";
import { formatSigned, sumBy } from "../../core/values/numbers.ts";
import { rememberLast } from "../../core/values/remember.ts";

/** How a party has paid so far, from its own ledger. Null where the ledger does not say. */
export interface PaymentFacts {
  invN: number;
  payN: number;
  /** Invoiced and paid, whole units. */
  tin: number;
  tpay: number;
  /** Paid of what was invoiced, per cent. */
  rate: number | null;
  /** Days between payments on average, since the last one, and since the first dealing. */
  avgGap: number | null;
  sinceLast: number | null;
  since: number | null;
}

export const paymentFacts = (party: Party, now = new Date()) =>
  factsOfDay(party, startOfDay(now).getTime());

const factsOfDay = rememberLast(({ e }: Party, day: number): PaymentFacts => {
  const today = new Date(day);
  const invoices = e.filter(({ db }) => db > 0);
  const payments = e.filter(({ cr }) => cr > 0);
  const invoiced = sumBy(invoices, ({ db }) => db);
  const paid = sumBy(payments, ({ cr }) => cr);
  const payDays = datesOf(payments, today);
  const firstPay = payDays[0];
  const lastPay = payDays.at(-1);
  const [first] = datesOf(e, today);
  return {
    invN: invoices.length,
    payN: payments.length,
    tin: Math.round(invoiced),
    tpay: Math.round(paid),
    rate: invoiced > 0 ? Math.round((paid / invoiced) * 100) : null,
    // The gaps add up to the whole stretch.
    avgGap:
      firstPay && lastPay && payDays.length > 1
        ? Math.round(daysBetween(firstPay, lastPay) / (payDays.length - 1))
        : null,
    sinceLast: lastPay ? daysBetween(lastPay, today) : null,
    since: first ? daysBetween(first, today) : null,
  };
});

const datesOf = (entries: readonly LedgerEntry[], today: Date) =>
  entries
    .filter(({ db, cr }) => db > 0 || cr > 0)
    .map((entry) => parseEntryDate(entry, today))
    .filter((date) => date !== null)
    .sort((a, b) => a.getTime() - b.getTime());

/** Reads a date with slashes at the start of the text, whatever follows it. */
export function parseEntryDate(entry: Partial<LedgerEntry>, today: Date): Date | null {
  const d = /^\s*\d{1,2}\/\d{1,2}(?:\/\d{2,4})?/.exec(entry.d ?? "")?.[0];
  // An entry of tomorrow may come from a device further east.
  return d ? recordDate({ ...entry, d }, new Date(today.getTime() + dayMs)) : null;
}

const task =
  "You estimate when this customer will probably pay, from payment behaviour only. Do NOT compute or change any amount or balance. Give a date in d/m/yyyy and one short Arabic reason (Egyptian dialect) that cites only the facts above. If the history is too thin, say so in the reason and use the agreed due date. Return ONLY JSON: " +
  '{"date":"d/m/yyyy","why":"..."}';

/** The question for the AI: how the party pays, without its name. */
export function estimatePrompt(party: Party, { due }: Due, now = new Date()): string {
  const facts = paymentFacts(party, now);
  const known = (value: number | null, unit = "") => (value === null ? "n/a" : `${value}${unit}`);
  return (
    `${task}\n\n` +
    `Customer ledger facts (real numbers from the books): invoices=${facts.invN}, payments=${facts.payN}, ` +
    `total invoiced=${facts.tin}, total paid=${facts.tpay}, paid ratio=${known(facts.rate, "%")}, ` +
    `average days between payments=${known(facts.avgGap)}, days since last payment=${known(facts.sinceLast)}, ` +
    `days since first dealing=${known(facts.since)}. ` +
    `Current balance=${formatSigned(partyBalance(party))} ${party.cur}. ` +
    `Due date agreed: ${due}. Today: ${formatDayMonthYear(now)}.`
  );
}

/** The estimate in the answer, or null for anything else. */
export function readEstimate(answer: unknown): { date: string; why: string } | null {
  const { date, why } = (answer ?? {}) as { date?: unknown; why?: unknown };
  if (typeof date !== "string" || typeof why !== "string") return null;
  return { date: date.slice(0, 12), why: why.slice(0, 220) };
}
