import type { Cell } from "./csv.ts";
import { toExcelXml } from "./excelXml.ts";
import { shareTextFile } from "./outlets.ts";

/** Shares a sheet for spreadsheet programs. Answers as the outlets do. */
export const shareExcel = (
  fileName: string,
  sheetName: string,
  grid: readonly (readonly Cell[])[],
) => shareTextFile(fileName, "application/vnd.ms-excel", toExcelXml(sheetName, grid));
