import type { Cell } from "../../core/paper/csv.ts";
import type { Worksheet } from "../../core/records/worksheet.ts";
import { cellKey, formatCellValue } from "./cells.ts";
import { sheetEvaluator } from "./sheetEvaluator.ts";

/** The values of the shown cells, without the empty rows at the end. Formats and formulas stay behind. */
export function sheetExportRows(sheet: Worksheet): Cell[][] {
  const valueOf = sheetEvaluator(sheet);
  const rows = Array.from({ length: sheet.rows }, (_, r) =>
    Array.from({ length: sheet.cols }, (__, c): Cell => {
      const value = valueOf(cellKey({ c, r }));
      return typeof value === "boolean" ? formatCellValue(value) : value;
    }),
  );
  while (rows.length > 1 && rows.at(-1)!.every((cell) => cell === "")) rows.pop();
  return rows;
}
