import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { dayNumber, dayOfText } from "../../core/values/recordDays.ts";
import { remember } from "../../core/values/remember.ts";
import { netOf } from "../balanceCheck.ts";
import type { ReadTable } from "../readers/ledgerRows.ts";

type Table = ReadTable & { kind: ImportKind };

const endOf = remember(({ kind, rows, opening }: Table) =>
  round2(sumBy(opening ? [opening, ...rows] : rows, (row) => netOf(row, kind))),
);

/**
 * A sheet or file a month: the next one begins with exactly what is left in this one, and not before its last day.
 * Nothing where days are missing.
 */
export function goesOn(last: Table, next: Table): boolean | undefined {
  const { kind, rows } = last;
  if (next.kind !== kind || !next.opening || netOf(next.opening, kind) !== endOf(last))
    return false;
  const today = dayNumber(new Date());
  const dayOf = (row?: ImportRow) => dayOfText(row?.d, () => today) ?? NaN;
  const wait = dayOf(next.rows[0]) - dayOf(rows.at(-1));
  return Number.isNaN(wait) ? undefined : wait >= 0;
}
