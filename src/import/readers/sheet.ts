import type { Doubt } from "./doubts.ts";

/** One table of a file. Every cell is text; a row ends at its last written cell. */
export interface Sheet {
  name: string;
  rows: string[][];
  /** The workbook counts its days from 1904: its date serials are 1,462 days short. */
  date1904?: true;
  /** The file holds more than was read. */
  cut?: Cut;
  /** Why its own program shows other sums than were read. */
  doubt?: Doubt;
}

export interface Cut {
  unit: "row" | "page";
  read: number;
  total: number;
}

/** The row that goes beyond this count is the last one read of a sheet. */
export const maxRows = 400_000;

/** A cell merged with its neighbours leaves at most so many places. */
export const maxMerged = 30;

/** A file of a few kilobytes can ask for billions of padded cells: all its sheets share this many. */
export const newCellSpace = () => ({ left: 20_000_000 });
export type CellSpace = ReturnType<typeof newCellSpace>;

/** Notes how many further rows the sheet has. */
export const withCut = (sheet: Sheet, beyond: number): Sheet => {
  const read = sheet.rows.length;
  return beyond > 0 ? { ...sheet, cut: { unit: "row", read, total: read + beyond } } : sheet;
};

export const sheetName = (position: number) => `ورقة ${position}`;

/** What a cell of a workbook holds at most. Yet each of a small file may refer to the same million letters. */
const longestText = 32_767;

/** Puts a value at its column, with empty cells up to there. */
export function putCell(row: string[], column: number, value: string): void {
  while (row.length < column) row.push("");
  row[column] = value.slice(0, longestText);
}
