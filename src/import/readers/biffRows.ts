import { isPartStart, recordIds, type RecordList, viewOf } from "./biffRecords.ts";
import type { TextReader } from "./biffStrings.ts";
import { decodeRk, numberText } from "./binary.ts";
import type { Pace } from "./pace.ts";
import { type CellSpace, putCell } from "./sheet.ts";

const maxRow = 65_535;
const maxColumn = 1024;

export interface CellSource {
  records: RecordList;
  strings: readonly string[];
  textAt: TextReader;
  space: CellSpace;
  /** Sheets of a sound file never overlap; in a damaged one no record is read twice. */
  isRead: Uint8Array;
}

/** The cells from a sheet's first record to its end, without those of the charts that stand inside it. */
export async function readSheetCells(
  source: CellSource,
  first: number,
  pace: Pace,
): Promise<string[][]> {
  const { records, strings, textAt, space, isRead } = source;
  const rows: string[][] = [];
  /** The place of a formula whose text follows in a record of its own. */
  let waiting: { row: number; column: number } | undefined;

  const write = (row: number, column: number, value: string) => {
    if (row > maxRow || column > maxColumn) return;
    const cells = rows[row] ?? [];
    space.left -= Math.max(row + 1 - rows.length, 0) + Math.max(column + 1 - cells.length, 0);
    if (space.left < 0) return;
    while (rows.length < row) rows.push([]);
    rows[row] = cells;
    putCell(cells, column, value);
  };

  let depth = 0;
  for (let index = first; index < records.count && isRead[index] === 0; index++) {
    isRead[index] = 1;
    if (index % 256 === 0 && pace.isDue()) await pace.rest();
    const id = records.id(index);
    if (isPartStart(id)) depth++;
    if (id === recordIds.partEnd && --depth <= 0) break;
    if (depth !== 1 || !cellRecords.has(id)) continue;

    const data = records.data(index);
    const view = viewOf(data);
    if (id === recordIds.formulaText) {
      if (waiting) write(waiting.row, waiting.column, textAt(data, 2, view.getUint16(0, true)));
      waiting = undefined;
      continue;
    }
    const row = view.getUint16(0, true);
    const column = view.getUint16(2, true);
    const writeShort = (at: number, to: number) =>
      write(row, to, numberText(decodeRk(view.getUint32(at, true))));
    switch (id) {
      case recordIds.sharedText:
        write(row, column, strings[view.getUint32(6, true)] ?? "");
        break;
      case recordIds.text:
        write(row, column, textAt(data, 8, view.getUint16(6, true)));
        break;
      case recordIds.number:
        write(row, column, numberText(view.getFloat64(6, true)));
        break;
      case recordIds.shortNumber:
        writeShort(6, column);
        break;
      case recordIds.shortNumbers: {
        const end = data.length - 2;
        const last = view.getUint16(end, true);
        for (let at = 4, to = column; to <= last && at + 6 <= end; at += 6, to++)
          writeShort(at + 2, to);
        break;
      }
      case recordIds.formula: {
        const isNumber = view.getUint16(12, true) !== 0xffff;
        if (isNumber) write(row, column, numberText(view.getFloat64(6, true)));
        waiting = isNumber ? undefined : { row, column };
        break;
      }
    }
  }
  return rows;
}

const cellRecords = new Set([
  recordIds.sharedText,
  recordIds.text,
  recordIds.number,
  recordIds.shortNumber,
  recordIds.shortNumbers,
  recordIds.formula,
  recordIds.formulaText,
]);
