import type { Cell } from "./csv.ts";
import { toExcelXml } from "./excelXml.ts";
import { shareTextFile } from "./outlets.ts";

/** Shares a sheet for spreadsheet programs. Answers with a text for the user, "" when there is nothing to say. */
export const shareExcel = (
  fileName: string,
  sheetName: string,
  grid: readonly (readonly Cell[])[],
) => shareTextFile(fileName, "application/vnd.ms-excel", toExcelXml(sheetName, grid));
