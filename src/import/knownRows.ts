import type { CashBox } from "../core/records/cash.ts";
import type { ImportKind, ImportRow } from "../core/records/imports.ts";
import type { Party } from "../core/records/party.ts";
import { dayNumber, dayOfRecord } from "../core/values/recordDays.ts";
import { remember } from "../core/values/remember.ts";
import { normalizeArabicKey } from "../core/values/textKeys.ts";
import { withPlainSides } from "./plainSides.ts";
import { dateKey } from "./readers/cellDate.ts";

/** Where rows go: the ledger of a party, or a cash box. */
export type Account = Party | CashBox;

/** A row of a file or a stored line; the time at which that was made tells the year that it leaves out. */
type Line = Pick<ImportRow, "d" | "t" | "qi" | "qo" | "db" | "cr"> & { id?: string; ts?: number };

export const dayOf = (line = {}) => dayOfRecord(line, dayNumber(new Date())) ?? NaN;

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

const boxRows = ({ e }: CashBox): ImportRow[] =>
  e.map(({ inn, out, ...line }) => ({ ...line, qi: inn, qo: out, p: 0, db: 0, cr: 0 }));

export const boxKeys = remember<CashBox, KeyCounts>((box) => countKeys(boxRows(box).map(lineKeys)));

export const keysOf = (account: Account, kind: ImportKind) =>
  kind === "cash" ? boxKeys(account as CashBox) : accountKeys(account as Party);

/** The lines of an account as a file holds them. */
export const linesOf = (account: Account, kind: ImportKind): readonly ImportRow[] =>
  kind === "cash" ? boxRows(account as CashBox) : (account as Party).e;

/** What an account holds once these rows are in it too. */
export const withRows = (known: KeyCounts | undefined, rows: readonly ImportRow[]) =>
  countKeys(rows.map(rowKeys), known);

/** Whether an account has such a row, where the file leaves out the year in whichever. */
export function isHeld(row: ImportRow, known: KeyCounts): boolean {
  const { day, anyYear, hasYear } = rowKeys(row);
  return known.has(day) || (!hasYear && known.has(anyYear));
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
