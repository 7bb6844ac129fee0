import { round6 } from "../../core/values/numbers.ts";
import { cellAmount } from "./cellAmount.ts";
import { findStockDoubt, otherCurrencyIn } from "./doubts.ts";
import { plainText, type RowReading, type TableSheet } from "./ledgerRows.ts";
import { newPace, type Pace } from "./pace.ts";
import { findStockHeader, isOfCount, type StockField } from "./sheetHeaders.ts";
import { isPageNumber, isSumLine, isTotalLine } from "./totalRows.ts";

/** The items of a stock list with their quantity as `qi`. None without the headings of name and quantity. */
export async function parseStockRows(
  sheet: TableSheet,
  pace: Pace = newPace(),
): Promise<RowReading> {
  const { rows } = sheet;
  const reading: RowReading = { rows: [], leftOut: [], undated: 0, doubt: sheet.doubt };
  const header = findStockHeader(rows);
  if (!header) return reading;
  const items: string[][] = [];
  const cellOf = (row: readonly string[], field: StockField) =>
    row[header.columns[field] ?? -1] ?? "";
  const currencyOf = (field: StockField) => otherCurrencyIn(cellOf(rows[header.row]!, field));
  const cc = currencyOf("c");
  // On a list that was only printed for the count that column is empty, or all zeros.
  const counted = rows[header.row]!.findIndex(
    (heading, column) => isOfCount(heading) && rows.some((row) => cellAmount(row[column]) > 0),
  );
  const hasSalePrices = !currencyOf("sp");
  let isOver = false;
  let sum = 0;
  for (let index = header.row + 1; index < rows.length; index++) {
    if (pace.isDue()) await pace.rest();
    const row = rows[index] ?? [];
    const qi = cellAmount(row[counted]?.trim() || cellOf(row, "q"));
    if (qi === 0 && isHeadings(row)) {
      // The same headings stand on every page; others begin another list of the same goods.
      isOver ||= row.join("|") !== rows[header.row]?.join("|");
      continue;
    }
    const t = plainText(cellOf(row, "n"));
    if (!t || isPageNumber(row)) continue;
    // Phone credit is sold too: a balance is a total only where it adds up.
    if (isOver || qi <= 0 || isSumLine(t) || (isTotalLine(t) && qi === sum)) {
      reading.leftOut.push(t);
      continue;
    }
    sum = round6(sum + qi);
    items.push(row);
    reading.rows.push({
      d: "",
      t,
      qi,
      qo: 0,
      p: cellAmount(cellOf(row, "c")),
      db: 0,
      cr: 0,
      u: plainText(cellOf(row, "u")),
      sp: hasSalePrices ? cellAmount(cellOf(row, "sp")) : 0,
      ...(cc && { cc }),
    });
  }
  return { ...reading, doubt: sheet.doubt ?? findStockDoubt(rows, header, items) };
}

const isHeadings = (row: string[]) =>
  !row.some((cell) => /^\s*[\d٠-٩]/.test(cell)) && findStockHeader([row]) !== undefined;
