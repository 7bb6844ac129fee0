import { cellAmount } from "./cellAmount.ts";
import { plainText, type RowReading } from "./ledgerRows.ts";
import { newPace, type Pace } from "./pace.ts";
import type { Sheet } from "./sheet.ts";
import { findStockHeader, type StockField } from "./sheetHeaders.ts";
import { isTotalLine } from "./totalRows.ts";

/** The items of a stock list with their quantity as `qi`. None without the headings of name and quantity. */
export async function parseStockRows(
  { rows }: Pick<Sheet, "rows">,
  pace: Pace = newPace(),
): Promise<RowReading> {
  const reading: RowReading = { rows: [], leftOut: [], undated: 0 };
  const header = findStockHeader(rows);
  if (!header) return reading;
  const cellOf = (row: readonly string[], field: StockField) =>
    row[header.columns[field] ?? -1] ?? "";
  let isOver = false;
  for (let index = header.row + 1; index < rows.length; index++) {
    if (pace.isDue()) await pace.rest();
    const row = rows[index] ?? [];
    const qi = cellAmount(cellOf(row, "q"));
    if (qi === 0 && isHeadings(row)) {
      // The same headings stand on every page; others begin another list of the same goods.
      isOver ||= row.join("|") !== rows[header.row]?.join("|");
      continue;
    }
    const t = plainText(cellOf(row, "n"));
    if (!t) continue;
    if (isOver || qi <= 0 || isTotalLine(t)) {
      reading.leftOut.push(t);
      continue;
    }
    reading.rows.push({
      d: "",
      t,
      qi,
      qo: 0,
      p: cellAmount(cellOf(row, "c")),
      db: 0,
      cr: 0,
      u: plainText(cellOf(row, "u")),
      sp: cellAmount(cellOf(row, "sp")),
    });
  }
  return reading;
}

const isHeadings = (row: string[]) =>
  !row.some((cell) => /^\s*[\d٠-٩]/.test(cell)) && findStockHeader([row]) !== undefined;
