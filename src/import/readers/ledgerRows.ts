import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import { fitBalances, isBalance, isMovement } from "./balances.ts";
import { cellAmount, plainCell } from "./cellAmount.ts";
import { cellDate, isMonthFirst, isReadableDate } from "./cellDate.ts";
import { type Doubt, findDoubt, type Line, plainTitle } from "./doubts.ts";
import type { Columns, Header } from "./findHeader.ts";
import { newPace, type Pace } from "./pace.ts";
import type { Sheet } from "./sheet.ts";
import { findLedgerHeader, isOtherTable, type LedgerField } from "./sheetHeaders.ts";
import { isPageNumber, newTotals } from "./totalRows.ts";

/** How the columns were understood. */
export interface ParseInfo {
  /** No headings: the columns were taken by their place. */
  guess: boolean;
  /** The columns in words. */
  names: string;
  /** Filled rows under the headings. */
  total: number;
}

/** What a table, a page or a picture holds. */
export interface ReadTable {
  rows: ImportRow[];
  /** The balance before the first line: a new account begins with it. */
  opening?: ImportRow | undefined;
  /** What stands above the headings. */
  titles?: string | undefined;
  /** What headings and figures leave open. */
  doubt?: Doubt | undefined;
}

/** What every reader of rows gives. Nothing is left out in silence. */
export interface RowReading extends ReadTable {
  /** Texts of the rows that carried money or goods and were left out. */
  leftOut: string[];
  /** Rows whose date nobody can read; it is kept as written. */
  undated: number;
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
  sheet: TableSheet,
  pace: Pace = newPace(),
): Promise<LedgerReading> {
  const header = findLedgerHeader(sheet.rows);
  const columns = header?.columns ?? columnsByPlace(sheet.rows);
  const { db, cr, bal } = columns;
  const isOfMoney = db !== undefined || cr !== undefined;
  // A balance beside goods alone is one of pieces.
  const read = { ...columns, bal: isOfMoney ? bal : undefined };
  const reading = await readLines(sheet, { kind: "led", header, columns: read }, pace);
  const names = columnNames(columns, header && sheet.rows[header.row]);
  return { ...reading, info: { guess: !header, names, total: reading.total } };
}

export type TableSheet = Pick<Sheet, "rows" | "date1904" | "doubt">;

interface MoneyTable {
  kind: ImportKind;
  header: Header<string> | undefined;
  columns: { [Field in LedgerField]?: number | undefined };
}

/** The lines under the headings, or all where there are none. */
export async function readLines(
  sheet: TableSheet,
  table: MoneyTable,
  pace: Pace,
): Promise<RowReading & { total: number }> {
  const { rows, date1904 } = sheet;
  const { kind, header, columns } = table;
  const first = header ? header.row + 1 : 0;
  const cellOf = (row: readonly string[], field: LedgerField) => row[columns[field] ?? -1] ?? "";
  const amountOf = (row: readonly string[], field: LedgerField) => cellAmount(cellOf(row, field));
  const dates = { date1904, isMonthFirst: isMonthFirst(columnCells(rows, columns.d, first)) };
  const totals = newTotals(/صنف/.test(rows[header?.row ?? -1]?.[columns.t ?? -1] ?? ""));
  const above = rows.slice(0, header?.row ?? 0);
  const titles = new Set(above.map(plainTitle));
  const lines: Line[] = [];
  let total = 0;
  for (let index = first; index < rows.length; index++) {
    if (pace.isDue()) await pace.rest();
    const cells = rows[index] ?? [];
    if (!cells.some((cell) => cell.trim())) continue;
    const row: ImportRow = {
      d: cellDate(cellOf(cells, "d"), dates),
      t: plainText(cellOf(cells, "t")),
      qi: amountOf(cells, "qi"),
      qo: amountOf(cells, "qo"),
      p: amountOf(cells, "p"),
      db: amountOf(cells, "db"),
      cr: amountOf(cells, "cr"),
    };
    const bal = statedBalance(cellOf(cells, "bal"));
    if (bal !== undefined) row.bal = bal;
    total++;
    if (!isReadableDate(row.d) && isPageNumber(cells)) continue;
    // Above the headings of every page, whose number may stand where the balances do.
    if (!isMovement(row) && titles.has(plainTitle(cells))) continue;
    const isOpening =
      header && lines.length === 0 && (isBalance(row.t) || (row.bal && !isMovement(row)));
    if (isOpening) totals.begin(row, kind);
    const judged = !isOpening && isMovement(row) && totals.judge(row, cells);
    lines.push({ row, cells, ...judged });
  }
  if (pace.isDue()) await pace.rest();
  // Some programs write what goes out below zero, though it has a column of its own.
  for (const side of ["cr", "qo"] as const)
    if (lines.every(({ row }) => row[side] <= 0))
      for (const { row } of lines) row[side] = Math.abs(row[side]);
  let day = "";
  const found = lines.flatMap(({ row, total: name }) => {
    if (name !== undefined) return [];
    day = row.d || day;
    // A cash book that writes each day once would else have the others today.
    return kind === "cash" ? { ...row, d: day } : row;
  });
  const fit = fitBalances(found, kind);
  // A column in Arabic digits only tells how the lines are to be read.
  const isPlain = lines.some(({ cells }) => /\d/.test(cellOf(cells, "bal")));
  for (const row of fit.rows) {
    row.t ||= "حركة";
    if (!isPlain) delete row.bal;
  }
  return {
    rows: fit.rows,
    opening: fit.opening,
    leftOut: [...lines.flatMap(({ total }) => total ?? []), ...fit.leftOut],
    undated: fit.rows.filter(({ d }) => d && !isReadableDate(d)).length,
    titles: above.flat().join(" "),
    doubt: header ? findDoubt({ sheet, kind, header, lines, fit }) : sheet.doubt,
    total,
  };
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

function statedBalance(cell: string): number | undefined {
  const amount = Math.abs(cellAmount(cell));
  if (amount === 0 && !/^[^1-9]*0[^1-9]*$/.test(plainCell(cell))) return undefined;
  // "500 (مدين)" names its side: those brackets are no minus.
  const isCredit = cell.includes("دائن") || /[-−]|\(\P{L}*\)/u.test(cell);
  return isCredit ? -amount + 0 : amount;
}
