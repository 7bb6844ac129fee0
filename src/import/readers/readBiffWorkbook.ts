import { isPartStart, listRecords, recordIds, type RecordList, viewOf } from "./biffRecords.ts";
import { type CellSource, readSheetCells } from "./biffRows.ts";
import { oldTextReader, readSharedStrings, textAt } from "./biffStrings.ts";
import { newPace, type Pace } from "./pace.ts";
import { newCellSpace, type Sheet, sheetName } from "./sheet.ts";

/** The worksheets in the workbook stream of an old file (.xls). A row stands at the number it has in the file. */
export async function readBiffWorkbook(
  stream: Uint8Array,
  pace: Pace = newPace(),
): Promise<Sheet[]> {
  const records = listRecords(stream);
  // A file under a password holds noise where its cells should be.
  if (records.find((id) => id === recordIds.password) >= 0) throw new Error("password");

  const isOld = isOldFormat(records);
  const source: CellSource = {
    records,
    strings: isOld ? [] : sharedStrings(records),
    textAt: isOld ? oldTextReader(wordOf(records, recordIds.codePage)) : textAt,
    space: newCellSpace(),
    isRead: new Uint8Array(records.count),
  };
  const has1904Dates = wordOf(records, recordIds.dates1904) === 1;

  const sheets: Sheet[] = [];
  let position = 0;
  for (let index = 0; index < records.count; index++) {
    if (records.id(index) !== recordIds.sheet) continue;
    const data = records.data(index);
    const view = viewOf(data);
    const isWorksheet = view.getUint8(5) === 0;
    if (!isWorksheet) continue;
    position++;
    const first = records.at(view.getUint32(0, true));
    const rows = first < 0 ? [] : await readSheetCells(source, first, pace);
    if (rows.length === 0) continue;
    const name = source.textAt(data, 7, view.getUint8(6)) || sheetName(position);
    sheets.push(has1904Dates ? { name, rows, date1904: true } : { name, rows });
  }
  return sheets;
}

/** Before the version of 1997: no shared strings, and one byte for a character. */
function isOldFormat(records: RecordList): boolean {
  const start = records.find(isPartStart);
  if (start < 0) return false;
  return records.id(start) !== 0x0809 || viewOf(records.data(start)).getUint16(0, true) === 0x0500;
}

/** The first two bytes of a setting's record; 0 without one. */
function wordOf(records: RecordList, wanted: number): number {
  const index = records.find((id) => id === wanted);
  return index < 0 ? 0 : viewOf(records.data(index)).getUint16(0, true);
}

function sharedStrings(records: RecordList): string[] {
  const start = records.find((id) => id === recordIds.sharedStrings);
  if (start < 0) return [];
  let end = start + 1;
  while (end < records.count && records.id(end) === recordIds.continuation) end++;
  return readSharedStrings(
    Array.from({ length: end - start }, (_, index) => records.data(start + index)),
  );
}
