import type { ImportKind, ImportRow } from "../core/records/imports.ts";
import { round2 } from "../core/values/numbers.ts";

/** What a row adds to what is owed, in a cash book to the money in it. */
export const netOf = ({ db, cr, qi, qo }: ImportRow, kind: ImportKind) =>
  kind === "cash" ? qi - qo : db - cr;

/** Some write their balances and totals in whole pounds. */
export const isNear = (one: number, other: number) => Math.abs(one - other) <= 0.5;

/**
 * The rows whose stated balance is not the one that the lines before it lead to: a sum was read wrongly, or a row is
 * missing. Each stated balance begins the sum anew.
 */
export function balanceMismatches(
  rows: readonly ImportRow[],
  opening?: ImportRow,
  kind: ImportKind = "led",
): ReadonlySet<ImportRow> {
  const found = new Set<ImportRow>();
  let running = opening?.bal;
  for (const row of rows) {
    const expected = running === undefined ? undefined : round2(running + netOf(row, kind));
    if (expected !== undefined && row.bal !== undefined && !isNear(row.bal, expected))
      found.add(row);
    running = row.bal ?? expected;
  }
  return found;
}
