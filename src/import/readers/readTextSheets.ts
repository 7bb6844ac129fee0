import { newPace, type Pace } from "./pace.ts";
import { readXmlWorkbook } from "./readXmlWorkbook.ts";
import { type CellSpace, maxMerged, newCellSpace, type Sheet } from "./sheet.ts";
import { splitLines } from "./splitLines.ts";

/** The tables of a text file: an XML workbook, a page with tables, or lines with separators. Never fails. */
export async function readTextSheets(
  text: string,
  baseName: string,
  pace: Pace = newPace(),
): Promise<Sheet[]> {
  const start = text.slice(0, 4000).toLowerCase();
  if (
    /<workbook[\s>]/.test(start) ||
    start.includes("urn:schemas-microsoft-com:office:spreadsheet")
  )
    return readXmlWorkbook(text, pace);
  if (/<table[\s>]/i.test(text.slice(0, 200_000))) return readPageTables(text, baseName);
  return readLines(text, baseName);
}

function readPageTables(text: string, baseName: string): Sheet[] {
  // A parsed document of its own: nothing in the file is run or loaded.
  const page = new DOMParser().parseFromString(text, "text/html");
  const sheets: Sheet[] = [];
  const space = newCellSpace();
  for (const [index, table] of [...page.querySelectorAll("table")].entries()) {
    if (table.querySelector("table")) continue; // it only lays out the page
    const rows = pageRows(table, space).filter((row) => row.some(Boolean));
    const name = sheets.length === 0 ? baseName : `جدول ${index + 1}`;
    if (rows.length > 0) sheets.push({ name, rows });
  }
  return sheets;
}

/** A cell merged with its neighbours leaves empty ones beside and below it. */
function pageRows(table: HTMLTableElement, space: CellSpace): string[][] {
  const lines = [...table.querySelectorAll("tr")];
  const rows = lines.map((): string[] => []);
  for (const [index, line] of lines.entries()) {
    const row = rows[index]!;
    let column = 0;
    for (const cell of line.cells) {
      while (row[column] !== undefined) column++;
      const most = space.left > 0 ? maxMerged : 1;
      const end = column + Math.min(cell.colSpan, most);
      const height = Math.min(cell.rowSpan, most);
      space.left -= (end - column) * height;
      for (const below of rows.slice(index, index + height))
        for (let place = column; place < end; place++) below[place] ??= "";
      row[column] = cell.textContent.replace(/\s+/g, " ").trim();
    }
  }
  return rows.map((row) => Array.from(row, (cell: string | undefined) => cell ?? ""));
}

function readLines(text: string, baseName: string): Sheet[] {
  const rows = splitLines(text);
  const isFilled = rows.some((row) => row.some((field) => field.trim()));
  return isFilled ? [{ name: baseName, rows }] : [];
}
