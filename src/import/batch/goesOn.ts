import type { CashBox } from "../../core/records/cash.ts";
import type { ImportKind } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { cashBalance, partyBalance } from "../../core/values/balances.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { dayNumber, dayOfRecord } from "../../core/values/recordDays.ts";
import { remember } from "../../core/values/remember.ts";
import { netOf } from "../balanceCheck.ts";
import type { ReadTable } from "../readers/ledgerRows.ts";
import { accountNameOfFile, accountNameOfSheet, isNameOfTime } from "../sheetName.ts";
import type { ImportReading } from "./readFile.ts";

type Table = ReadTable & { kind: ImportKind };
type Account = Party | CashBox;

/** The balance that is left, and the last line. */
interface End {
  balance: number;
  last: { d: string } | undefined;
}

const beginOf = ({ kind, opening }: Table) => (opening ? netOf(opening, kind) : 0);
const endOf = remember((table: Table): End => {
  const moved = sumBy(table.rows, (row) => netOf(row, table.kind));
  return { balance: round2(beginOf(table) + moved), last: table.rows.at(-1) };
});
const endOfAccount = (account: Account, kind: ImportKind): End => ({
  balance: kind === "cash" ? cashBalance(account as CashBox) : partyBalance(account as Party),
  last: account.e.at(-1),
});

/**
 * The next one begins with exactly what is left here, and after the last day. Nothing where days do not tell: equal rents
 * are due on one day.
 */
function endsBefore({ balance, last }: End, next: Table): boolean | undefined {
  if (beginOf(next) !== balance) return false;
  const today = dayNumber(new Date());
  const dayOf = (line = {}) => dayOfRecord(line, today) ?? NaN;
  const wait = dayOf(next.rows[0]) - dayOf(last);
  return wait < 0 ? false : wait > 0 || undefined;
}

export const goesOn = (last: Table, next: Table) =>
  next.kind === last.kind && endsBefore(endOf(last), next);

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

/**
 * The cash boxes that next month's books continue without a question: each the only one to which such files went. A branch
 * may begin with the same change in its drawer: a second file of one name with a round sum is asked about, and so are two
 * books that would both follow here.
 */
export function boxesOfLastMonth<Book extends Table & { fl: readonly string[] }>(
  books: readonly { group: Book; files: readonly { homes: readonly Account[] }[] }[],
): ReadonlyMap<Book, Account> {
  const found = books.flatMap(({ group: book, files }) => {
    const box = files[0]?.homes[0];
    const isOnly = files.every(({ homes }) => homes.length === 1 && homes[0] === box);
    return book.kind === "cash" && box && isOnly && endsBefore(endOfAccount(box, "cash"), book)
      ? [{ book, box }]
      : [];
  });
  const isSure = ({ book, box }: (typeof found)[number]) => {
    const isCopy = book.fl.some((file) => /\(\p{Nd}+\)/u.test(file));
    const isSequel = (other: Book) => other === book || goesOn(other, book) || goesOn(book, other);
    return (
      !(isCopy && beginOf(book) % 50 === 0) &&
      found.every((other) => other.box !== box || isSequel(other.book))
    );
  };
  return new Map(found.filter(isSure).map(({ book, box }) => [book, box]));
}

/**
 * The accounts that may hold the balance with which a table begins: a new one would count it twice. Many customers owe the
 * same, so of them only the `homes`, to which such files went.
 */
export function accountsToContinue(
  next: Table,
  homes: readonly Account[],
  boxes: readonly CashBox[],
): readonly Account[] {
  const mayEndBefore = (account: Account) =>
    endsBefore(endOfAccount(account, next.kind), next) !== false;
  const likely = homes.filter(mayEndBefore);
  if (next.kind === "led" || likely.length > 0) return likely;
  const equal = boxes.filter(mayEndBefore);
  return equal.length > 0 ? equal : homes;
}
