import {
  attributeReader,
  decodeEntities,
  elementReader,
  type MarkupElement,
  withoutTags,
} from "./markup.ts";
import { newPace, type Pace } from "./pace.ts";
import { maxMerged, maxRows, newCellSpace, type Sheet, sheetName, withCut } from "./sheet.ts";

const maxPadding = 2000;

const readWorksheets = elementReader("Worksheet");
const readRows = elementReader("Row");
const readCells = elementReader("Cell");
const readData = elementReader("Data");
const cellIndex = attributeReader("Index");
const mergedAcross = attributeReader("MergeAcross");
const dataType = attributeReader("Type");
const nameAttribute = attributeReader("Name");

/** The tables of a workbook written as one XML text, as spreadsheet programs read it since 2003. */
export async function readXmlWorkbook(text: string, pace: Pace = newPace()): Promise<Sheet[]> {
  const sheets: Sheet[] = [];
  const space = newCellSpace();
  let position = 0;
  for (const { attributes, content } of readWorksheets(text)) {
    position++;
    const rows: string[][] = [];
    let beyond = 0;
    for (const row of readRows(content ?? "")) {
      if (pace.isDue()) await pace.rest();
      if (rows.length > maxRows || space.left < 0) {
        beyond++;
        continue;
      }
      const cells = xmlRow(row.content ?? "");
      space.left -= cells.length;
      if (space.left >= 0 && cells.some(Boolean)) rows.push(cells);
    }
    const name = plainText(nameAttribute(attributes) ?? "") || sheetName(position);
    if (rows.length > 0) sheets.push(withCut({ name, rows }, beyond));
  }
  return sheets;
}

function xmlRow(content: string): string[] {
  const row: string[] = [];
  for (const cell of readCells(content)) {
    const index = Math.min(Number(cellIndex(cell.attributes) ?? 0), maxPadding + 1);
    while (row.length < index - 1) row.push("");
    const [data] = readData(cell.content ?? "");
    row.push(data ? xmlValue(data) : "");
    const merged = Math.min(Number(mergedAcross(cell.attributes) ?? 0), maxMerged);
    for (let count = 0; count < merged; count++) row.push("");
  }
  return row;
}

function xmlValue({ attributes, content }: MarkupElement): string {
  const value = plainText(content ?? "");
  const date = dataType(attributes) === "DateTime" && /^(\d{4})-(\d\d)-(\d\d)/.exec(value);
  return date ? `${Number(date[3])}/${Number(date[2])}/${date[1]}` : value;
}

const plainText = (markup: string) => decodeEntities(withoutTags(markup)).trim();
