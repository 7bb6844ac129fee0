import { attributeReader, decodeEntities, elementReader } from "./markup.ts";
import { newPace, type Pace } from "./pace.ts";
import {
  type CellSpace,
  maxRows,
  newCellSpace,
  putCell,
  type Sheet,
  sheetName,
  withCut,
} from "./sheet.ts";
import { openZip } from "./zip.ts";

const relationshipsNamespace =
  "http://schemas.openxmlformats.org/officeDocument/2006/relationships";
const maxColumn = 2000;
/** A document tree takes many times the room of its text. */
const maxTreeBytes = 20_000_000;

const readStringItems = elementReader("si");
const readTexts = elementReader("t");
const readRows = elementReader("row");
const readCells = elementReader("c");
const readValues = elementReader("v");
const cellReference = attributeReader("r");
const cellType = attributeReader("t");

/** Some programs write formulas without working them out. */
const unsolved = { text: "فيه معادلات من غير نتيجة. افتح الملف في إكسل واحفظه، وجرّب تاني." };

/** The sheets of a zip workbook (.xlsx, .xlsm), without their empty rows. Fails with "zip" when it is no zip file, with "type" when another program's. */
export async function readXlsx(
  bytes: Uint8Array<ArrayBuffer>,
  pace: Pace = newPace(),
): Promise<Sheet[]> {
  const readPart = openZip(bytes);
  const workbookText = await readPart("xl/workbook.xml", maxTreeBytes);
  if (!workbookText) throw new Error("type");
  const strings: string[] = [];
  for (const { content } of readStringItems(await readPart("xl/sharedStrings.xml"))) {
    if (pace.isDue()) await pace.rest();
    strings.push(richText(content ?? ""));
  }
  const workbook = parseXml(workbookText);
  const relationships = parseXml(await readPart("xl/_rels/workbook.xml.rels", maxTreeBytes));
  const targets = new Map(
    elementsOf(relationships, "Relationship").map((element) => [
      element.getAttribute("Id"),
      element.getAttribute("Target"),
    ]),
  );
  const has1904Dates = elementsOf(workbook, "workbookPr").some((element) =>
    ["1", "true"].includes(element.getAttribute("date1904") ?? ""),
  );

  const sheets: Sheet[] = [];
  const space = newCellSpace();
  for (const [index, element] of elementsOf(workbook, "sheet").entries()) {
    const id = element.getAttribute("r:id") ?? element.getAttributeNS(relationshipsNamespace, "id");
    const part = await readPart(partPath(targets.get(id) || `worksheets/sheet${index + 1}.xml`));
    if (!part) continue;
    const name = element.getAttribute("name") || sheetName(index + 1);
    const { rows, beyond, isSolved } = await readSheetRows(part, strings, space, pace);
    const sheet: Sheet = has1904Dates ? { name, rows, date1904: true } : { name, rows };
    if (!isSolved) sheet.doubt = unsolved;
    sheets.push(withCut(sheet, beyond));
  }
  return sheets;
}

function partPath(target: string): string {
  const path = target.replace(/^\//, "");
  return path.startsWith("xl/") ? path : `xl/${path}`;
}

/** Nothing when the text is no XML. */
function parseXml(text: string): Document | undefined {
  const parsed = new DOMParser().parseFromString(text, "application/xml");
  return parsed.getElementsByTagName("parsererror").length > 0 ? undefined : parsed;
}

const elementsOf = (parsed: Document | undefined, name: string) =>
  Array.from(parsed?.getElementsByTagNameNS("*", name) ?? []);

async function readSheetRows(
  part: string,
  strings: readonly string[],
  space: CellSpace,
  pace: Pace,
): Promise<{ rows: string[][]; beyond: number; isSolved: boolean }> {
  const rows: string[][] = [];
  let beyond = 0;
  let isSolved = true;
  for (const { content } of readRows(part)) {
    if (pace.isDue()) await pace.rest();
    if (rows.length > maxRows || space.left < 0) {
      beyond++;
      continue;
    }
    const row = readRow(content ?? "", strings, () => (isSolved = false));
    if (row.length === 0) continue;
    rows.push(row);
    space.left -= row.length;
  }
  return { rows, beyond, isSolved };
}

function readRow(content: string, strings: readonly string[], onUnsolved: () => void): string[] {
  const row: string[] = [];
  let column = -1;
  for (const cell of readCells(content)) {
    // Without a reference a cell follows the one before it, even an empty one: else sums change their column.
    column = columnOf(cellReference(cell.attributes)) ?? column + 1;
    if (cell.content === null || column > maxColumn) continue;
    const type = cellType(cell.attributes);
    const value = cellValue(type, cell.content, strings);
    if (value) putCell(row, column, value);
    // An empty text is a result too.
    else if (type !== "str" && cell.content.includes("<f")) onUnsolved();
  }
  return row;
}

/** "AB7" is column 27. */
function columnOf(reference = ""): number | undefined {
  const letters = /^[A-Z]+/.exec(reference)?.[0];
  if (!letters) return undefined;
  let column = 0;
  for (const letter of letters) column = column * 26 + letter.charCodeAt(0) - 64;
  return column - 1;
}

function cellValue(type: string | undefined, content: string, strings: readonly string[]): string {
  if (type === "inlineStr") return richText(content);
  const [element] = readValues(content);
  const value = element?.content;
  if (!value) return "";
  return type === "s" ? (strings[Number(value)] ?? "") : decodeEntities(value);
}

/** The runs of a text joined, without the reading aids of East Asian names. */
function richText(content: string): string {
  const [start = "", ...aids] = content.split(/<(?:[\w.-]+:)?rPh(?=[\s>])/);
  const runs = start + aids.map((aid) => aid.split("rPh>", 2)[1] ?? "").join("");
  return decodeEntities(Array.from(readTexts(runs), (text) => text.content ?? "").join(""));
}
