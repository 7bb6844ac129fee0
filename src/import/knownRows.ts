import type { CashBox } from "../core/records/cash.ts";
import type { ImportKind, ImportRow } from "../core/records/imports.ts";
import type { Party } from "../core/records/party.ts";
import { formatMoney } from "../core/values/numbers.ts";
import { dayNumber, dayOfRecord } from "../core/values/recordDays.ts";
import { remember } from "../core/values/remember.ts";
import { normalizeArabicKey } from "../core/values/textKeys.ts";
import { netOf } from "./balanceCheck.ts";
import { withPlainSides } from "./plainSides.ts";
import { isBalance } from "./readers/balances.ts";
import { dateKey } from "./readers/cellDate.ts";
import type { Doubt } from "./readers/doubts.ts";
import { firstNames } from "./readingNotes.ts";

/** A row of a file or a stored line; the time at which that was made tells the year that it leaves out. */
type Line = Pick<ImportRow, "d" | "t" | "qi" | "qo" | "db" | "cr"> & { id?: string; ts?: number };

interface LineKeys {
  /** Equal for two lines that mean the same movement. */
  day: string;
  /** The same in whichever year. */
  anyYear: string;
  hasYear: boolean;
}

function lineKeys(line: Line): LineKeys {
  const { d, t, qi, qo, db, cr } = withPlainSides(line);
  const text = dateKey(d);
  const [, day, month, year] = /^(\d+)[/.-](\d+)(?:[/.-](\d+))?$/.exec(text) ?? [];
  const anyYear = day ? `${day}/${month}` : normalizeArabicKey(text);
  const meant = dayOfRecord({ ...line, d: text }, dayNumber(new Date())) ?? anyYear;
  const movement = [normalizeArabicKey(t), qi, qo, db, cr].join("|");
  return {
    day: `${meant}|${movement}`,
    anyYear: `${anyYear}|${movement}`,
    hasYear: year !== undefined,
  };
}

const rowKeys = remember<ImportRow, LineKeys>(lineKeys);

/** Equal for two rows of files that mean the same movement. */
export const rowKey = (row: ImportRow) => rowKeys(row).day;

/** How many lines an account has of each key. */
export type KeyCounts = ReadonlyMap<string, number>;

function countKeys(lines: readonly LineKeys[], before?: KeyCounts): KeyCounts {
  const counts = new Map(before);
  const add = (key: string) => counts.set(key, (counts.get(key) ?? 0) + 1);
  for (const { day, anyYear } of lines) {
    add(day);
    if (anyYear !== day) add(anyYear);
  }
  return counts;
}

export const accountKeys = remember<Party, KeyCounts>(({ e }) => countKeys(e.map(lineKeys)));

/** The lines of a cash box as a file holds them. */
const boxRows = ({ e }: CashBox): ImportRow[] =>
  e.map(({ inn, out, ...line }) => ({ ...line, qi: inn, qo: out, p: 0, db: 0, cr: 0 }));

export const boxKeys = remember<CashBox, KeyCounts>((box) => countKeys(boxRows(box).map(lineKeys)));

export const keysOf = (target: Party | CashBox, kind: ImportKind) =>
  kind === "cash" ? boxKeys(target as CashBox) : accountKeys(target as Party);

/** What an account holds once these rows are in it too. */
export const withRows = (known: KeyCounts | undefined, rows: readonly ImportRow[]) =>
  countKeys(rows.map(rowKeys), known);

/** Whether an account has such a row, where the file leaves out the year in whichever. */
export function isHeld(row: ImportRow, known: KeyCounts): boolean {
  const { day, anyYear, hasYear } = rowKeys(row);
  return known.has(day) || (!hasYear && known.has(anyYear));
}

/** Rows that may be last year's or this one's: they are left out, for a book that comes again would double. */
export function otherYearDoubt(rows: readonly ImportRow[], known: KeyCounts): Doubt | undefined {
  const found = rows.filter((row) => isHeld(row, known) && !known.has(rowKey(row)));
  return found.length > 0
    ? {
        text: "اتساب، لأن زيه موجود في سنة تانية. لو جديد اكتب السنة في الملف:",
        of: firstNames(found.map(({ t }) => t)),
      }
    : undefined;
}

/**
 * What was corrected in the file or in the account, or typed here too, would count twice: the account has a line that the
 * file lacks, and a new row is like it in two of day, text and sum. So would new rows from before the balance that the
 * account begins with.
 */
export function changedDoubt(
  rows: readonly ImportRow[],
  target: Party | CashBox,
  kind: ImportKind,
): Doubt | undefined {
  const today = dayNumber(new Date());
  const known = knownRows(rows, keysOf(target, kind));
  const knownDays = [...new Set(Array.from(known, (row) => dayOfRecord(row, today) ?? 0))];
  knownDays.sort((a, b) => a - b); // some files begin with the newest line
  const sumOf = (row: ImportRow) => netOf(row, kind) || row.qi - row.qo;
  const traits = (row: ImportRow) => {
    const day = dayOfRecord(row, today);
    if (day === undefined) return [];
    const text = normalizeArabicKey(row.t);
    const sum = sumOf(row);
    // Rents and fees come again: it is the same one only where no known day lies in between.
    const until = known.size > 0 ? knownDays.find((next) => next > day) : day;
    return [`${day} ${text} ${sum > 0}`, `${day} = ${sum}`, `${until} ${text} = ${sum}`];
  };
  const wanted = new Set(rows.filter((row) => !known.has(row)).flatMap(traits));
  const inFile = withRows(undefined, rows);
  const lines = kind === "cash" ? boxRows(target as CashBox) : (target as Party).e;
  // With its sum: a day has many entries that say no more than "goods".
  const nameOf = (row: ImportRow) => `${row.d} ${row.t} ${formatMoney(Math.abs(sumOf(row)))}`;
  // In a cash box the balance may stand under a later day. Only a file's ends tell: in between an old fee may be
  // charged late.
  const [begin, next = begin] = lines;
  const dayOf = (line?: ImportRow) => (line && dayOfRecord(line, today)) ?? NaN;
  const isOlder = (row?: ImportRow) =>
    row && !known.has(row) && dayOf(row) < dayOf(next) && !(dayOf(begin) <= dayOf(row));
  if (begin && isBalance(begin.t) && [rows[0], rows.at(-1)].some(isOlder))
    return {
      text: "في الملف حركات من قبل الرصيد ده، وممكن تكون محسوبة فيه:",
      of: nameOf(begin),
    };
  const changed = lines.filter(
    (line) =>
      line.t !== tillSale &&
      traits(line).some((trait) => wanted.has(trait)) &&
      !isHeld(line, inFile),
  );
  return changed.length > 0
    ? {
        text: "في الحساب حركة شبه اللي في الملف. لو هي نفسها، امسح واحدة منهم الأول:",
        of: firstNames(changed.map(nameOf)),
      }
    : undefined;
}

// No phrases: of a hundred sales a day one always has the sum of something else.
const tillSale = "كاشير - بيع نقدي";

/**
 * Rows without a date stand in a cash box under the day on which they came. A list that has grown since begins with the
 * same two, or ends with them. One alone may be the change in the drawer each morning.
 */
export function undatedDoubt(rows: readonly ImportRow[], box: CashBox): Doubt | undefined {
  const undated = rows.filter(({ d }) => !d);
  if (undated.length === 0) return undefined;
  const textOf = (lines: readonly ImportRow[]) =>
    lines.map((line) => lineKeys({ ...line, d: "" }).day).join("\n");
  const held = textOf(boxRows(box));
  return [undated.slice(0, 2), undated.slice(-2)].some((pair) => held.includes(textOf(pair)))
    ? { text: "الصفوف من غير تاريخ، وزيها في الخزينة. لو اتسجلت قبل كده، سيب الجديد بس في الملف." }
    : undefined;
}

/**
 * The rows that an account holds already: of equal ones as many as it has lines. A row without a year is looked for in
 * every year: a file that is brought again after New Year would otherwise count twice.
 */
export function knownRows(
  rows: readonly ImportRow[],
  known: KeyCounts | undefined,
): ReadonlySet<ImportRow> {
  const found = new Set<ImportRow>();
  if (!known || known.size === 0) return found;
  const met = new Map<string, number>();
  for (const row of rows) {
    const { day, anyYear, hasYear } = rowKeys(row);
    const key = hasYear ? day : anyYear;
    const count = (met.get(key) ?? 0) + 1;
    if (count > (known.get(key) ?? 0)) continue;
    met.set(key, count);
    found.add(row);
  }
  return found;
}

/** The rows that an account lacks. */
export function rowsBeyond(rows: readonly ImportRow[], held: KeyCounts | undefined): ImportRow[] {
  const known = knownRows(rows, held);
  return rows.filter((row) => !known.has(row));
}
