import { timeInId } from "./ids.ts";

// Whole days as numbers: a start reads the dates of all ledgers, and a Date for each of them takes most of that time.

export const dayMs = 86_400_000;

/** Years below 100 are read as 19xx; the calendar repeats after 400 years. */
const dayOf = (year: number, month: number, day: number) =>
  Date.UTC(year + 400, month - 1, day) / dayMs - 146_097;

/** Calendar days since 1970. Egypt changes its clocks: hours would count some days short. */
export const dayNumber = (date: Date) =>
  dayOf(date.getFullYear(), date.getMonth() + 1, date.getDate());

/** Reads "5/3" or "5/3/26" as the latest such day up to `latest`. */
export function dayOfText(text: string | null | undefined, latest: () => number) {
  const parts = /^\s*(\d{1,2})[/.-](\d{1,2})(?:[/.-](\d{2,4}))?\s*$/.exec(text ?? "");
  if (!parts) return undefined;
  const [, day, month, year] = parts;
  if (year) return dayOf(Number(year) + (year.length === 2 ? 2000 : 0), Number(month), Number(day));
  const last = latest();
  const lastYear = new Date(last * dayMs).getUTCFullYear();
  const found = dayOf(lastYear, Number(month), Number(day));
  return found > last ? dayOf(lastYear - 1, Number(month), Number(day)) : found;
}

interface DatedLine {
  id?: string;
  d?: string;
  ts?: number;
}

/**
 * The day that a stored line means, as `dayNumber` counts; undefined when its date cannot be read. A missing year comes
 * from the time the line was made, not from today: otherwise last year's debt would turn young again on every birthday.
 */
export function dayOfRecord({ id, d, ts }: DatedLine, today: number): number | undefined {
  return dayOfText(d, () => {
    const made = timeInId(id) ?? ts;
    // A device further east may have made it tomorrow, as this one counts.
    return made === undefined ? today : dayNumber(new Date(made + dayMs));
  });
}

/** By the first line of a ledger: its next version begins with the same one. */
const knownDays = new WeakMap<
  DatedLine,
  { e: readonly DatedLine[]; today: number; days: readonly (number | undefined)[] }
>();

/** The same for all lines of an account or a cash box. After an entry only the new line is read. */
export function ledgerDays({ e }: { e: readonly DatedLine[] }, today: number) {
  const [first] = e;
  if (!first) return [];
  const found = knownDays.get(first);
  const known = found?.today === today ? found : undefined;
  if (known?.e === e) return known.days;
  const days = e.map((line, i) =>
    known && line === known.e[i] ? known.days[i] : dayOfRecord(line, today),
  );
  knownDays.set(first, { e, today, days });
  return days;
}
