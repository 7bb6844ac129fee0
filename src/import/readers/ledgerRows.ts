import type { ImportRow } from "../../core/records/imports.ts";
import { cellAmount } from "./cellAmount.ts";
import { cellDate, isMonthFirst, isReadableDate } from "./cellDate.ts";
import type { Columns } from "./findHeader.ts";
import { beginsWithBalance, openingRow } from "./openingBalance.ts";
import { newPace, type Pace } from "./pace.ts";
import type { Sheet } from "./sheet.ts";
import { findLedgerHeader, isOtherTable, type LedgerField } from "./sheetHeaders.ts";
import { newTotals } from "./totalRows.ts";

/** How the columns were understood. */
export interface ParseInfo {
  /** No headings: the columns were taken by their place. */
  guess: boolean;
  /** The columns in words. */
  names: string;
  /** Filled rows under the headings. */
  total: number;
}

/** What every reader of rows gives. Nothing is left out in silence. */
export interface RowReading {
  rows: ImportRow[];
  /** Texts of the rows that carried money or goods and were left out. */
  leftOut: string[];
  /** Rows whose date nobody can read; it is kept as written. */
  undated: number;
  /** The balance before the first line: a new account begins with it. */
  opening?: ImportRow;
}

export interface LedgerReading extends RowReading {
  info: ParseInfo;
}

const labels: Record<LedgerField, string> = {
  d: "التاريخ",
  t: "البيان",
  qi: "وارد",
  qo: "صادر",
  p: "السعر",
  db: "مدين",
  cr: "دائن",
  bal: "الرصيد",
};
const fieldsInOrder = Object.keys(labels) as LedgerField[];

/** The lines of an account's statement. Never fails; a sheet without usable rows gives none. */
export async function parseLedgerRows(
  { rows, date1904 }: Pick<Sheet, "rows" | "date1904">,
  pace: Pace = newPace(),
): Promise<LedgerReading> {
  const header = findLedgerHeader(rows);
  const columns = header?.columns ?? columnsByPlace(rows);
  const first = header ? header.row + 1 : 0;
  const cellOf = (row: readonly string[], field: LedgerField) => row[columns[field] ?? -1] ?? "";
  const dates = { date1904, isMonthFirst: isMonthFirst(columnCells(rows, columns.d, first)) };

  const reading: LedgerReading = {
    rows: [],
    leftOut: [],
    undated: 0,
    info: { guess: !header, names: columnNames(columns, header && rows[header.row]), total: 0 },
  };
  const totals = newTotals(/صنف/.test((header && rows[header.row]?.[columns.t ?? -1]) ?? ""));
  let opening: ImportRow | undefined;
  for (let index = first; index < rows.length; index++) {
    if (pace.isDue()) await pace.rest();
    const row = rows[index] ?? [];
    if (!row.some((cell) => cell.trim())) continue;
    reading.info.total++;
    const read: ImportRow = {
      d: cellDate(cellOf(row, "d"), dates),
      t: plainText(cellOf(row, "t")),
      qi: cellAmount(cellOf(row, "qi")),
      qo: cellAmount(cellOf(row, "qo")),
      p: cellAmount(cellOf(row, "p")),
      db: cellAmount(cellOf(row, "db")),
      cr: cellAmount(cellOf(row, "cr")),
    };
    const bal = statedBalance(cellOf(row, "bal"));
    if (bal !== undefined) read.bal = bal;
    const isStill = !read.db && !read.cr && !read.qi && !read.qo;
    const isFirst = header && !opening && reading.rows.length === 0;
    if (isFirst && (beginsWithBalance(read.t) || (isStill && bal))) {
      opening = read;
      totals.add(read, isStill ? bal : 0);
      continue;
    }
    if (isStill) continue;
    const total = totals.find(read, row);
    if (total !== undefined) {
      reading.leftOut.push(total);
      continue;
    }
    totals.add(read);
    if (read.d && !isReadableDate(read.d)) reading.undated++;
    reading.rows.push({ ...read, t: read.t || "حركة" });
  }
  const before = opening && openingRow(opening, reading.rows[0]);
  return before ? { ...reading, opening: before } : reading;
}

/** Among so many rows of a statement stands a date. */
const datedRows = 1000;

/**
 * Without headings: after a column of running numbers, if there is one, the usual order. None for a table of another kind:
 * it has headings of its own, or something else stands where the dates would.
 */
function columnsByPlace(rows: readonly string[][]): Columns<LedgerField> {
  if (isOtherTable(rows)) return {};
  const sample = rows.find((row) => row.some((cell) => cell.trim())) ?? [];
  const start = sample.length > 3 && /^\d{1,4}$/.test(sample[0]?.trim() ?? "") ? 1 : 0;
  // A line alone in its row is a title: "on 23/12/2026".
  const dates = rows
    .slice(0, datedRows)
    .filter((row) => row.filter((cell) => cell.trim()).length > 1)
    .map((row) => cellDate(row[start]))
    .filter(Boolean);
  if (dates.length > 0 && !dates.some(isReadableDate)) return {};
  return Object.fromEntries(fieldsInOrder.map((field, place) => [field, start + place]));
}

/** Cells of one column, as far as they are needed. */
export function* columnCells(rows: readonly string[][], column: number | undefined, first = 0) {
  if (column === undefined) return;
  for (let index = first; index < rows.length; index++) yield rows[index]?.[column] ?? "";
}

/** "التاريخ=B (تاريخ الحركة)", in the order of the sheet. */
function columnNames(columns: Columns<LedgerField>, headings: readonly string[] = []): string {
  return fieldsInOrder
    .flatMap((field) => {
      const column = columns[field];
      return column === undefined ? [] : [{ field, column }];
    })
    .sort((a, b) => a.column - b.column)
    .map(({ field, column }) => {
      const heading = headings[column]?.trim().slice(0, 14);
      return `${labels[field]}=${columnLetters(column)}${heading ? ` (${heading})` : ""}`;
    })
    .join("، ");
}

function columnLetters(column: number): string {
  const before = column < 26 ? "" : columnLetters(Math.floor(column / 26) - 1);
  return before + String.fromCharCode(65 + (column % 26));
}

/** Without the mark that our own lists put before a text which a spreadsheet would run as a formula. */
export const plainText = (cell: string) => cell.trim().replace(/^'(?=[=@+-])/, "");

/** Only plain digits state a balance. */
function statedBalance(cell: string): number | undefined {
  if (!/\d/.test(cell)) return undefined;
  const amount = Math.abs(cellAmount(cell));
  // "500 (مدين)" names its side: those brackets are no minus.
  const isCredit = cell.includes("دائن") || (!cell.includes("مدين") && /[-−(]/.test(cell));
  return isCredit ? -amount + 0 : amount;
}
