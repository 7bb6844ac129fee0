import { accountNameOfFile, accountNameOfSheet, isNameOfTime } from "../sheetName.ts";
import { beginOf, goesOn, type Table } from "./goesOn.ts";

type Sheet = Table & { file: string; sheet: string };

/**
 * A sheet a month is one account, and so are the pages of a statement. Sheets without a word may as well be flats, whose
 * tenants owe the same: there the balance must have moved, and where they are numbered the day too.
 */
export function isNextSheet(last: Sheet, next: Sheet): boolean {
  const names = [last, next].map(ownName);
  const [before, now] = [last, next].map((table) => beginOf(table).balance);
  const hasMoved = now !== 0 && now !== before;
  const isNumbered = names.some((name) => /^\P{L}+$/u.test(name));
  return (
    names.every((name) => isNameOfTime(name) || (hasMoved && !/\p{L}/u.test(name))) &&
    (goesOn(last, next) ?? (hasMoved && !isNumbered))
  );
}

/** Tables of a page have none: the first is called after the file. Nor have the pages of a PDF that became a workbook. */
const ownName = ({ file, sheet }: Sheet) =>
  sheet === accountNameOfFile(file) || /^(?:جدول|table|page) \d+$/i.test(sheet)
    ? ""
    : accountNameOfSheet(sheet);
