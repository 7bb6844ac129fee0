import { cellAmount } from "./cellAmount.ts";
import { cellDate, isMonthFirst, isReadableDate } from "./cellDate.ts";
import { columnCells, isTotalLine, plainText, type RowReading } from "./ledgerRows.ts";
import { newPace, type Pace } from "./pace.ts";
import type { Sheet } from "./sheet.ts";
import { type CashField, findCashHeader } from "./sheetHeaders.ts";

/** The lines of a cash book, money in as `qi` and out as `qo`. None without the headings of both. */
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
  for (let index = headings + 1; index < rows.length; index++) {
    if (pace.isDue()) await pace.rest();
    const row = rows[index] ?? [];
    const qi = cellAmount(cellOf(row, "i"));
    const qo = cellAmount(cellOf(row, "o"));
    if (!qi && !qo) continue;
    const d = cellDate(cellOf(row, "d"), dates);
    const t = plainText(cellOf(row, "t"));
    if (!d && isTotalLine(t)) {
      reading.leftOut.push(t);
      continue;
    }
    if (d && !isReadableDate(d)) reading.undated++;
    reading.rows.push({ d, t: t || "حركة", qi, qo, p: 0, db: 0, cr: 0 });
  }
  return reading;
}
