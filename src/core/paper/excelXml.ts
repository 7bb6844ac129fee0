import type { Cell } from "./csv.ts";

// All that XML 1.0 can hold. One other character, also half of a pair, and no program opens the file.
const impossible = /[^\t\n\r\u0020-\ud7ff\ue000-\ufffd\u{10000}-\u{10ffff}]/gu;

/** A text as content of an XML element. */
export const xmlEscape = (text: string) =>
  text
    .replace(impossible, "")
    .replaceAll("&", "&amp;")
    .replaceAll("<", "&lt;")
    .replaceAll(">", "&gt;");

/** A workbook of one sheet, read right to left. Save it as ".xls" with the type "application/vnd.ms-excel". */
export function toExcelXml(sheetName: string, grid: readonly (readonly Cell[])[]): string {
  const name = xmlEscape(sheetTitle(sheetName)).replaceAll('"', "&quot;");
  const rows = grid.map((cells) => `<Row>${cells.map(cellXml).join("")}</Row>`).join("");
  return (
    '<?xml version="1.0" encoding="UTF-8"?>\n<?mso-application progid="Excel.Sheet"?>\n' +
    `<Workbook xmlns="${namespace}" xmlns:ss="${namespace}">` +
    `<Worksheet ss:Name="${name}" ss:RightToLeft="1"><Table>${rows}</Table></Worksheet></Workbook>`
  );
}

const namespace = "urn:schemas-microsoft-com:office:spreadsheet";

const sheetTitle = (name: string) =>
  name
    .replace(impossible, "")
    .replace(/[\\/?*[\]:]/g, " ")
    .slice(0, 30) || "Sheet1";

function cellXml(cell: Cell): string {
  const isNumber = typeof cell === "number" && Number.isFinite(cell);
  // A sum that could not be worked out stays an empty cell.
  const text = isNumber ? String(cell) : typeof cell === "string" ? xmlEscape(cell) : "";
  return `<Cell><Data ss:Type="${isNumber ? "Number" : "String"}">${text}</Data></Cell>`;
}
