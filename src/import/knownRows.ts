import type { CashBox } from "../core/records/cash.ts";
import type { ImportRow } from "../core/records/imports.ts";
import type { Party } from "../core/records/party.ts";
import { remember } from "../core/values/remember.ts";
import { normalizeArabicKey } from "../core/values/textKeys.ts";
import { withPlainSides } from "./plainSides.ts";
import { dateKey } from "./readers/cellDate.ts";

type Line = Pick<ImportRow, "d" | "t" | "qi" | "qo" | "db" | "cr">;

/** Equal for a row and a line of an account that mean the same movement. */
export function entryDupKey(line: Line): string {
  const { d, t, qi, qo, db, cr } = withPlainSides(line);
  return [normalizeArabicKey(dateKey(d)), normalizeArabicKey(t), qi, qo, db, cr].join("|");
}

export const rowKey = remember<ImportRow, string>(entryDupKey);

/** How many lines an account has of each key. */
export type KeyCounts = ReadonlyMap<string, number>;

function countKeys(keys: Iterable<string>): KeyCounts {
  const counts = new Map<string, number>();
  for (const key of keys) counts.set(key, (counts.get(key) ?? 0) + 1);
  return counts;
}

export const accountKeys = remember<Party, KeyCounts>(({ e }) => countKeys(e.map(entryDupKey)));

export const boxKeys = remember<CashBox, KeyCounts>(({ e }) =>
  countKeys(e.map(({ d, t, inn, out }) => entryDupKey({ d, t, qi: inn, qo: out, db: 0, cr: 0 }))),
);

/** The rows that an account holds already: of equal ones as many as it has lines. */
export function knownRows(
  rows: readonly ImportRow[],
  known: KeyCounts | undefined,
): ReadonlySet<ImportRow> {
  const found = new Set<ImportRow>();
  if (!known || known.size === 0) return found;
  const met = new Map<string, number>();
  for (const row of rows) {
    const key = rowKey(row);
    const count = (met.get(key) ?? 0) + 1;
    if (count > (known.get(key) ?? 0)) continue;
    met.set(key, count);
    found.add(row);
  }
  return found;
}
