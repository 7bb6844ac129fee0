import { cellAmount } from "./cellAmount.ts";
import { cellDate, isMonthFirst, isReadableDate } from "./cellDate.ts";
import { columnCells, plainText, type RowReading } from "./ledgerRows.ts";
import { beginsWithBalance } from "./openingBalance.ts";
import { newPace, type Pace } from "./pace.ts";
import type { Sheet } from "./sheet.ts";
import { type CashField, findCashHeader } from "./sheetHeaders.ts";
import { newTotals } from "./totalRows.ts";

/**
 * The lines of a cash book, money in as `qi` and out as `qo`; so is what lay in it before the first one. None without the
 * headings of both.
 */
export async function parseCashRows(
  { rows, date1904 }: Pick<Sheet, "rows" | "date1904">,
  pace: Pace = newPace(),
): Promise<RowReading> {
  const reading: RowReading = { rows: [], leftOut: [], undated: 0 };
  const header = findCashHeader(rows);
  if (!header) return reading;
  const { row: headings, columns } = header;
  const cellOf = (row: readonly string[], field: CashField) => row[columns[field] ?? -1] ?? "";
  const dates = {
    date1904,
    isMonthFirst: isMonthFirst(columnCells(rows, columns.d, headings + 1)),
  };
  const totals = newTotals();
  let isFirst = true;
  for (let index = headings + 1; index < rows.length; index++) {
    if (pace.isDue()) await pace.rest();
    const row = rows[index] ?? [];
    if (!row.some((cell) => cell.trim())) continue;
    const d = cellDate(cellOf(row, "d"), dates);
    const t = plainText(cellOf(row, "t"));
    const qi = cellAmount(cellOf(row, "i"));
    const qo = cellAmount(cellOf(row, "o"));
    const read = { d, t, qi, qo, p: 0, db: 0, cr: 0 };
    const isOpening = isFirst && beginsWithBalance(t);
    isFirst = false;
    if (isOpening) {
      const before = qi - qo || cellAmount(cellOf(row, "bal"));
      totals.add(read, qi || qo ? 0 : before);
      if (before) reading.opening = { ...read, qi: Math.max(before, 0), qo: Math.max(-before, 0) };
      continue;
    }
    if (!qi && !qo) continue;
    const total = totals.find(read, row);
    if (total !== undefined) {
      reading.leftOut.push(total);
      continue;
    }
    totals.add(read);
    if (d && !isReadableDate(d)) reading.undated++;
    reading.rows.push({ ...read, t: t || "حركة" });
  }
  return reading;
}
