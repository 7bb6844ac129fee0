import { newPace, type Pace } from "./pace.ts";
import { readXmlWorkbook } from "./readXmlWorkbook.ts";
import { maxMerged, type Sheet } from "./sheet.ts";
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
  for (const [index, table] of [...page.querySelectorAll("table")].entries()) {
    if (table.querySelector("table")) continue; // it only lays out the page
    const rows = [...table.querySelectorAll("tr")].map(pageRow).filter((row) => row.some(Boolean));
    const name = sheets.length === 0 ? baseName : `جدول ${index + 1}`;
    if (rows.length > 0) sheets.push({ name, rows });
  }
  return sheets;
}

function pageRow(row: HTMLTableRowElement): string[] {
  return [...row.cells].flatMap((cell) => [
    cell.textContent.replace(/\s+/g, " ").trim(),
    ...Array<string>(Math.min(cell.colSpan, maxMerged) - 1).fill(""),
  ]);
}

function readLines(text: string, baseName: string): Sheet[] {
  const rows = splitLines(text);
  const isFilled = rows.some((row) => row.some((field) => field.trim()));
  return isFilled ? [{ name: baseName, rows }] : [];
}
