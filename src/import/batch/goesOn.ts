import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { dayNumber, dayOfText } from "../../core/values/recordDays.ts";
import { remember } from "../../core/values/remember.ts";
import { netOf } from "../balanceCheck.ts";
import type { ReadTable } from "../readers/ledgerRows.ts";
import { accountNameOfFile, accountNameOfSheet, isNameOfTime } from "../sheetName.ts";
import type { ImportReading } from "./readFile.ts";

type Table = ReadTable & { kind: ImportKind };

const beginOf = ({ kind, opening }: Table) => (opening ? netOf(opening, kind) : 0);
const endOf = remember((table: Table) =>
  round2(beginOf(table) + sumBy(table.rows, (row) => netOf(row, table.kind))),
);

/**
 * The next one begins with exactly what is left in this one, and after its last day. Nothing where days do not tell: equal
 * rents are due on one day.
 */
export function goesOn(last: Table, next: Table): boolean | undefined {
  if (next.kind !== last.kind || beginOf(next) !== endOf(last)) return false;
  const today = dayNumber(new Date());
  const dayOf = (row?: ImportRow) => dayOfText(row?.d, () => today) ?? NaN;
  const wait = dayOf(next.rows[0]) - dayOf(last.rows.at(-1));
  return wait < 0 ? false : wait > 0 || undefined;
}

/**
 * A sheet a month is one account, and so are the pages of a statement. Sheets without a word may as well be flats, whose
 * tenants owe the same: there the balance must have moved, and where they are numbered the day too.
 */
export function isNextSheet(last: ImportReading, next: ImportReading): boolean {
  const names = [last, next].map(ownName);
  const hasMoved = beginOf(next) !== 0 && beginOf(next) !== beginOf(last);
  const isNumbered = names.some((name) => /^\P{L}+$/u.test(name));
  return (
    names.every((name) => isNameOfTime(name) || (hasMoved && !/\p{L}/u.test(name))) &&
    (goesOn(last, next) ?? (hasMoved && !isNumbered))
  );
}

/** Tables of a page have none: the first is called after the file. Nor have the pages of a PDF that became a workbook. */
const ownName = ({ file, sheet }: ImportReading) =>
  sheet === accountNameOfFile(file) || /^(?:جدول|table|page) \d+$/i.test(sheet)
    ? ""
    : accountNameOfSheet(sheet);
