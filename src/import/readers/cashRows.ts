import { readLines, type RowReading, type TableSheet } from "./ledgerRows.ts";
import { newPace, type Pace } from "./pace.ts";
import { findCashHeader } from "./sheetHeaders.ts";

/**
 * The lines of a cash book, money in as `qi` and out as `qo`; so is what lay in it before the first one. None without the
 * headings of both.
 */
export async function parseCashRows(
  sheet: TableSheet,
  pace: Pace = newPace(),
): Promise<RowReading> {
  const header = findCashHeader(sheet.rows);
  if (!header) return { rows: [], leftOut: [], undated: 0, doubt: sheet.doubt };
  const { d, t, i: qi, o: qo, bal } = header.columns;
  return readLines(sheet, { kind: "cash", header, columns: { d, t, qi, qo, bal } }, pace);
}
