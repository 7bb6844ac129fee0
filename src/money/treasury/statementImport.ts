import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import type { ImportRow } from "../../core/records/imports.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { boxKeys, isHeld } from "../../import/knownRows.ts";
import { cellAmount } from "../../import/readers/cellAmount.ts";
import { cellDate } from "../../import/readers/cellDate.ts";
import type { Sheet } from "../../import/readers/sheet.ts";
import { changedDoubt, otherYearDoubt } from "../../import/repeatDoubts.ts";

/** A line of a statement file, read as money in and out. */
export type StatementRow = Pick<CashEntry, "d" | "t" | "inn" | "out">;

/** Why a file gave nothing: no cells, no headings, no description column, no line with an amount. */
export type StatementFault = "empty" | "headings" | "description" | "rows";

export type StatementReading =
  /** `others` are the sheets that hold lines too. */
  { ok: true; rows: StatementRow[]; others: string[] } | { ok: false; reason: StatementFault };

/** The magnitude of an amount as banks write it: signs, brackets, separators and currency words fall away. */
export const parseStatementAmount = (value: string | undefined) => Math.abs(cellAmount(value));

const isDate = (cell: string) => cell.includes("تاريخ");
const isDescription = (cell: string) => /بيان|المعاملة/.test(cell);
// "له" also ends "المعامله".
const isIn = (cell: string) => /وارد|داخل|مدين|(?<!\p{L})له(?!\p{L})/u.test(cell);
const isOut = (cell: string) => /صادر|خارج|منصرف|عليه/.test(cell);

interface Columns {
  date: number;
  description: number;
  inn: number;
  out: number;
}

/** A column serves one purpose only. -1 where there is none. */
function findColumns(row: readonly string[]): Columns {
  const taken = new Set<number>();
  const take = (fits: (cell: string) => boolean) => {
    const column = row.findIndex((cell, index) => !taken.has(index) && fits(cell));
    taken.add(column);
    return column;
  };
  return {
    date: take(isDate),
    description: take(isDescription),
    inn: take(isIn),
    out: take(isOut),
  };
}

/** The lines under the first heading row that names a date, money in and money out: those of one sheet. */
export function readStatementRows(sheets: readonly Sheet[]): StatementReading {
  const filled = sheets.filter(({ rows }) => rows.length > 0);
  if (filled.length === 0) return { ok: false, reason: "empty" };
  for (const [place, { rows, date1904 }] of filled.entries())
    for (const [index, row] of rows.entries()) {
      const columns = findColumns(row);
      if (columns.date < 0 || columns.inn < 0 || columns.out < 0) continue;
      if (columns.description < 0) return { ok: false, reason: "description" };
      const read = rows
        .slice(index + 1)
        .map((cells): StatementRow => ({
          d: cellDate(cells[columns.date], { date1904 }),
          t: (cells[columns.description] ?? "").trim(),
          inn: parseStatementAmount(cells[columns.inn]),
          out: parseStatementAmount(cells[columns.out]),
        }))
        .filter(({ d, t, inn, out }) => d && t && (inn > 0 || out > 0));
      if (read.length === 0) return { ok: false, reason: "rows" };
      const others = filled.slice(place + 1).filter((sheet) => readStatementRows([sheet]).ok);
      return { ok: true, rows: read, others: others.map(({ name }) => name) };
    }
  return { ok: false, reason: "headings" };
}

/** Which rows the box holds already. Rows of the file are not compared with each other. */
export function compareWithBox(rows: readonly StatementRow[], box: CashBox) {
  const keys = boxKeys(box);
  const read = rows.map(importRow);
  const marked = rows.map((row, place) => ({ ...row, held: isHeld(read[place]!, keys) }));
  const fresh = marked.filter(({ held }) => !held);
  return {
    marked,
    fresh,
    doubt: otherYearDoubt(read, keys) ?? changedDoubt(read, box, "cash"),
    inn: round2(sumBy(fresh, ({ inn }) => inn)),
    out: round2(sumBy(fresh, ({ out }) => out)),
  };
}

const importRow = ({ d, t, inn, out }: StatementRow): ImportRow => ({
  d,
  t,
  qi: inn,
  qo: out,
  p: 0,
  db: 0,
  cr: 0,
});
