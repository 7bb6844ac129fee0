import type { ImportRow } from "../../core/records/imports.ts";
import { round6 } from "../../core/values/numbers.ts";
import { cellAmount } from "./cellAmount.ts";
import { findStockDoubt, otherCurrencyIn } from "./doubts.ts";
import { plainText, type RowReading, type TableSheet } from "./ledgerRows.ts";
import { newPace, type Pace } from "./pace.ts";
import { findStockHeader, isOfCount, isOfVariant, type StockField } from "./sheetHeaders.ts";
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
  return {
    ...reading,
    rows: withVariants(reading.rows, items, rows[header.row]!),
    doubt: sheet.doubt ?? findStockDoubt(rows, header, items),
  };
}

/**
 * Size, colour, brand and the like join the names only in a list in which they tell more goods apart than the names alone.
 * What the shop has already goes by either name.
 */
function withVariants(
  rows: ImportRow[],
  items: readonly string[][],
  headings: readonly string[],
): ImportRow[] {
  const columns = headings.flatMap((heading, column) => (isOfVariant(heading) ? column : []));
  if (columns.length === 0) return rows;
  const fullNames = rows.map(({ t }, place) => {
    const texts = columns.map((column) => plainText(items[place]?.[column] ?? ""));
    const further = texts.filter(
      (text) => /[\p{L}\p{Nd}]/u.test(text) && !` ${t} `.includes(` ${text} `),
    );
    return [t, ...further].join(" ");
  });
  const tellMore = new Set(fullNames).size > new Set(rows.map(({ t }) => t)).size;
  return rows.map((row, place) => {
    const fullName = fullNames[place]!;
    return { ...row, t: tellMore ? fullName : row.t, names: [fullName, row.t] };
  });
}

const isHeadings = (row: string[]) =>
  !row.some((cell) => /^\s*[\d٠-٩]/.test(cell)) && findStockHeader([row]) !== undefined;
