import { timeInId } from "./ids.ts";

// Whole days as numbers: a start reads the dates of all ledgers, and a Date for each of them takes most of that time.

export const dayMs = 86_400_000;

/** Years below 100 are read as 19xx; the calendar repeats after 400 years. */
const dayOf = (year: number, month: number, day: number) =>
  Date.UTC(year + 400, month - 1, day) / dayMs - 146_097;

/** Calendar days since 1970. Egypt changes its clocks: hours would count some days short. */
export const dayNumber = (date: Date) =>
  dayOf(date.getFullYear(), date.getMonth() + 1, date.getDate());

interface WrittenDay {
  day: number;
  month: number;
  /** The day itself, where its year is written. */
  whole: number | undefined;
}

// Hundreds of thousands of lines repeat the same few hundred texts.
const knownTexts = new Map<string, WrittenDay | undefined>();
const mostTexts = 5000;

function writtenDay(text: string): WrittenDay | undefined {
  if (knownTexts.has(text)) return knownTexts.get(text);
  const parts = /^\s*(\d{1,2})[/.-](\d{1,2})(?:[/.-](\d{2,4}))?\s*$/.exec(text);
  const [day, month, year] = parts?.slice(1).map(Number) ?? [];
  const written = parts && {
    day: day!,
    month: month!,
    whole: parts[3] ? dayOf(year! + (parts[3].length === 2 ? 2000 : 0), month!, day!) : undefined,
  };
  if (knownTexts.size < mostTexts) knownTexts.set(text, written ?? undefined);
  return written ?? undefined;
}

// Neighbours in a ledger mostly lie in one year.
let lastYear = { first: 0, next: 0, year: 0 };

function yearOfDay(day: number): number {
  if (!(day >= lastYear.first && day < lastYear.next)) {
    const year = new Date(day * dayMs).getUTCFullYear();
    lastYear = { first: dayOf(year, 1, 1), next: dayOf(year + 1, 1, 1), year };
  }
  return lastYear.year;
}

/** Reads "5/3" or "5/3/26" as the latest such day up to `latest`. */
export function dayOfText(text: string | null | undefined, latest: () => number) {
  const written = writtenDay(text ?? "");
  if (!written) return undefined;
  const { day, month, whole } = written;
  if (whole !== undefined) return whole;
  const last = latest();
  const year = yearOfDay(last);
  const found = dayOf(year, month, day);
  return found > last ? dayOf(year - 1, month, day) : found;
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
