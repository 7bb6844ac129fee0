import type { CashBox } from "../../core/records/cash.ts";
import type { ImportedFileRecord, ImportKind, ImportRow } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { cashBalance, partyBalance } from "../../core/values/balances.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { dayNumber, dayOfRecord } from "../../core/values/recordDays.ts";
import { remember } from "../../core/values/remember.ts";
import { netOf } from "../balanceCheck.ts";
import { isHeld, type KeyCounts, keysOf, knownRows, rowsBeyond, withRows } from "../knownRows.ts";
import type { ReadTable } from "../readers/ledgerRows.ts";
import { countRows } from "../readingNotes.ts";
import { accountNameOfFile, accountNameOfSheet, isNameOfTime } from "../sheetName.ts";
import type { Draft, PreviewGroup } from "./previewGroups.ts";
import type { ImportReading } from "./readFile.ts";

type Table = ReadTable & { kind: ImportKind };
type Account = Party | CashBox;

/** The balance at one end of a table, and the line that stands there. */
interface End {
  balance: number;
  line: { d: string } | undefined;
}

const beginOf = ({ kind, opening, rows }: Table): End => ({
  balance: opening ? netOf(opening, kind) : 0,
  line: rows[0],
});
const endOf = remember((table: Table): End => {
  const { kind, rows } = table;
  const moved = sumBy(rows, (row) => netOf(row, kind));
  return { balance: round2(beginOf(table).balance + moved), line: rows.at(-1) };
});
export const endOfAccount = (account: Account, kind: ImportKind): End => ({
  balance: kind === "cash" ? cashBalance(account as CashBox) : partyBalance(account as Party),
  line: account.e.at(-1),
});

export const dayOf = (line = {}) => dayOfRecord(line, dayNumber(new Date())) ?? NaN;

/** Nothing where days do not tell: equal rents are due on one day. */
function isLater(line: End["line"], last: End["line"]): boolean | undefined {
  const wait = dayOf(line) - dayOf(last);
  return wait < 0 ? false : wait > 0 || undefined;
}

/** The next one begins with exactly what is left here, and after the last day. */
const endsBefore = (last: End, next: End) =>
  next.balance === last.balance && isLater(next.line, last.line);

export const goesOn = (last: Table, next: Table) =>
  next.kind === last.kind && endsBefore(endOf(last), beginOf(next));

/** What has no date comes last: in between, it would keep the others from finding their order. */
const firstDay = ({ rows }: Pick<Table, "rows">) => dayOf(rows[0]) || Number.MAX_VALUE;

export const byDay = (one: Pick<Table, "rows">, other: Pick<Table, "rows">) =>
  firstDay(one) - firstDay(other);

/**
 * A sheet a month is one account, and so are the pages of a statement. Sheets without a word may as well be flats, whose
 * tenants owe the same: there the balance must have moved, and where they are numbered the day too.
 */
export function isNextSheet(last: ImportReading, next: ImportReading): boolean {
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
const ownName = ({ file, sheet }: ImportReading) =>
  sheet === accountNameOfFile(file) || /^(?:جدول|table|page) \d+$/i.test(sheet)
    ? ""
    : accountNameOfSheet(sheet);

/** What a cash box holds, with the books before. */
interface Content {
  keys: KeyCounts;
  end: End;
}

/**
 * The cash boxes in which books go on without a question: next month's, or the same one that has grown. Of the boxes to which
 * such files went, each alone then holds what its book ends with, as if the books came one after the other. A branch may begin
 * with the same change in its drawer: a second file of one name with a round sum is asked about, and so are two books that
 * both go on where the box ends.
 */
export function boxesToGoOn(
  books: readonly Draft[],
  saved: readonly ImportedFileRecord[],
): ReadonlyMap<PreviewGroup, Account> {
  const found = new Map<PreviewGroup, Account>();
  const filled = new Map<Account, Content>();
  const contested = new Set<Account>();
  const cash = books.filter(({ group }) => group.kind === "cash");
  for (const draft of cash.sort((a, b) => byDay(a.group, b.group))) {
    const { group: book, files } = draft;
    const [likely = [], ...others] = files.map(({ holders, homes }) =>
      holders.length > 0 ? homes.filter((home) => holders.includes(home)) : homes,
    );
    const [fit, other] = likely.flatMap((box) => {
      if (!others.every((boxes) => boxes.includes(box))) return [];
      const own = { keys: keysOf(box, "cash"), end: endOfAccount(box, "cash") };
      const content = filled.get(box) ?? own;
      const fresh = freshIn(book, content);
      if (isNext(book, fresh, content)) return [{ box, fresh, content }];
      if (fresh.length > 0 && isNext(book, freshIn(book, own), own)) contested.add(box);
      return [];
    });
    if (!fit || other || !isWhole(draft, fit.box, saved)) continue;
    const { box, fresh, content } = fit;
    const isNew = fresh.length === book.rows.length;
    const isCopy = book.fl.some((file) => /\(\p{Nd}+\)/u.test(file));
    if (isNew && isCopy && beginOf(book).balance % 50 === 0) continue;
    found.set(book, box);
    filled.set(box, { keys: withRows(content.keys, fresh), end: endOf(book) });
  }
  return new Map([...found].filter(([, box]) => !contested.has(box)));
}

/** Of a thousand boxes few have any of its lines. */
const freshIn = ({ rows }: PreviewGroup, { keys }: Content) =>
  [rows[0], rows.at(-1)].some((row) => row && isHeld(row, keys)) ? rowsBeyond(rows, keys) : rows;

function isNext(book: PreviewGroup, fresh: readonly ImportRow[], { end }: Content) {
  const moved = sumBy(fresh, (row) => netOf(row, "cash"));
  return endsBefore(end, { balance: round2(endOf(book).balance - moved), line: fresh[0] });
}

/** The box has all that its last file brought: a line that was deleted there would come back. */
const isWhole = ({ files }: Draft, box: Account, saved: readonly ImportedFileRecord[]) =>
  files.every(({ reading }) => {
    const rows = [...knownRows(reading.rows, keysOf(box, "cash"))];
    const last = saved.find(
      ({ pid, sheet }) => pid === box.id && (!sheet || sheet === reading.sheet),
    );
    return rows.length === 0 || last?.read === countRows({ ...reading, rows });
  });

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
    endsBefore(endOfAccount(account, next.kind), beginOf(next)) !== false;
  const likely = homes.filter(mayEndBefore);
  if (next.kind === "led" || likely.length > 0) return likely;
  const equal = boxes.filter(mayEndBefore);
  return equal.length > 0 ? equal : homes;
}
