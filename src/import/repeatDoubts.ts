import type { CashBox } from "../core/records/cash.ts";
import type { ImportKind, ImportRow } from "../core/records/imports.ts";
import type { Party } from "../core/records/party.ts";
import { cashSaleText } from "../core/records/posSale.ts";
import { partyBalance } from "../core/values/balances.ts";
import { firstNames } from "../core/values/firstNames.ts";
import { groupBy } from "../core/values/groupBy.ts";
import { formatMoney, round2, sumBy } from "../core/values/numbers.ts";
import { normalizeArabicKey } from "../core/values/textKeys.ts";
import { netOf } from "./balanceCheck.ts";
import {
  type Account,
  dayOf,
  isHeld,
  type KeyCounts,
  keysOf,
  knownRows,
  linesOf,
  rowKey,
  withRows,
} from "./knownRows.ts";
import { otherSideText } from "./ownName.ts";
import { isBalance } from "./readers/balances.ts";
import type { Doubt } from "./readers/doubts.ts";

// Why new rows of a file may be in their account already, under another day, text or sum.

/** Rows that may be last year's or this one's: they are left out, for a book that comes again would double. */
export function otherYearDoubt(rows: readonly ImportRow[], known: KeyCounts): Doubt | undefined {
  const found = rows.filter((row) => isHeld(row, known) && !known.has(rowKey(row)));
  return found.length > 0
    ? {
        text: "اتساب، لأن زيه موجود في سنة تانية. لو جديد اكتب السنة في الملف:",
        of: firstNames(found.map(({ t }) => t)),
      }
    : undefined;
}

/** What was corrected in the file or in the account, or typed here too, would count twice. */
export function changedDoubt(
  rows: readonly ImportRow[],
  account: Account,
  kind: ImportKind,
  opening?: ImportRow,
): Doubt | undefined {
  const lines = linesOf(account, kind);
  const known = knownRows(rows, keysOf(account, kind));
  // The first balance may tell that nothing stood before.
  const isWhole =
    lines.length === 0 || rows.slice(0, 1).some((row) => row.bal === netOf(row, kind));
  const before = opening ? netOf(opening, kind) : isWhole ? 0 : undefined;
  let balance = 0;
  const balances = [0, ...lines.map((line) => (balance = round2(balance + netOf(line, kind))))];
  const begin = before === undefined ? Infinity : balances.lastIndexOf(before);
  if (kind === "led" && isOfOtherSide(rows, known, account as Party, before))
    return { text: otherSideText };
  if (begin < 0) return { text: "الحساب ده عمره ما كان رصيده زي الرصيد السابق في الملف" };
  return olderDoubt(rows, known, lines, kind) ?? alikeDoubt(rows, known, lines, kind, begin);
}

const netSum = (rows: readonly ImportRow[]) => round2(sumBy(rows, (row) => netOf(row, "led")));

function isOfOtherSide(
  rows: readonly ImportRow[],
  known: ReadonlySet<ImportRow>,
  party: Party,
  before = NaN,
): boolean {
  // Whom we owe would owe us. His days differ where he wrote a cheque down as it came, and we as it was paid.
  const isOfSupplier = party.k === "s" && partyBalance(party) <= 0 && known.size === 0;
  if (isOfSupplier && (before === 0 ? netSum(rows) : before) > 0) return true;
  // Most days come to the same on the other side, there perhaps with a line for each good.
  const held = groupBy<ImportRow, number>(party.e, dayOf);
  const days = [...groupBy(rows, dayOf)].filter(([, ofDay]) => netSum(ofDay) !== 0);
  const turned = days.filter(([day, ofDay]) => netSum([...ofDay, ...(held.get(day) ?? [])]) === 0);
  // One alone may be paid on the day of the sale.
  return turned.length > Math.max(1, days.length / 2);
}

/** New rows from before the balance that the account begins with. */
function olderDoubt(
  rows: readonly ImportRow[],
  known: ReadonlySet<ImportRow>,
  lines: readonly ImportRow[],
  kind: ImportKind,
): Doubt | undefined {
  const [begin, next = begin] = lines;
  // In a cash box the balance may stand under a later day. Only a file's ends tell: in between an old fee may be
  // charged late.
  const isOlder = (row?: ImportRow) =>
    row && !known.has(row) && dayOf(row) < dayOf(next) && !(dayOf(begin) <= dayOf(row));
  return begin && isBalance(begin.t) && [rows[0], rows.at(-1)].some(isOlder)
    ? {
        text: "في الملف حركات من قبل الرصيد ده، وممكن تكون محسوبة فيه:",
        of: nameOf(begin, kind),
      }
    : undefined;
}

/**
 * The account has a line that the file lacks, though it holds all of its time, and a new row has the same sum or the same
 * day and text: a bank has a transfer days before or after it is typed here.
 */
function alikeDoubt(
  rows: readonly ImportRow[],
  known: ReadonlySet<ImportRow>,
  lines: readonly ImportRow[],
  kind: ImportKind,
  /** The place of the first line that came since the account last held what the file begins with. */
  begin: number,
): Doubt | undefined {
  const traits = (row: ImportRow) => {
    const sum = sumOf(row, kind);
    return [sum, `${dayOf(row)} ${normalizeArabicKey(row.t)} ${sum > 0}`];
  };
  const wanted = new Set(rows.filter((row) => !known.has(row)).flatMap(traits));
  const days = rows.map(dayOf).filter((day) => day);
  days.sort((a, b) => a - b); // some files begin with the newest line
  const [first = NaN] = days;
  // The last lines of an account begin in the middle of a day: one that brings nothing new lacks what was before them.
  const from = rows.some((row) => dayOf(row) === first && !known.has(row)) ? first : first + 1;
  const last = days.at(-1) ?? NaN;
  const inFile = withRows(undefined, rows);
  const changed = lines.filter(
    (line, place) =>
      (place >= begin || (dayOf(line) >= from && dayOf(line) <= last)) &&
      // Of a hundred sales a day one always has the sum of something else.
      line.t !== cashSaleText &&
      traits(line).some((trait) => wanted.has(trait)) &&
      !isHeld(line, inFile),
  );
  return changed.length > 0
    ? {
        text: "في الحساب حركة شبه اللي في الملف. لو هي نفسها، امسح واحدة منهم الأول:",
        of: firstNames(changed.map((line) => nameOf(line, kind))),
      }
    : undefined;
}

const sumOf = (row: ImportRow, kind: ImportKind) => netOf(row, kind) || row.qi - row.qo;

/** With its sum: a day has many entries that say no more than "goods". */
const nameOf = (row: ImportRow, kind: ImportKind) =>
  `${row.d} ${row.t} ${formatMoney(Math.abs(sumOf(row, kind)))}`;

/**
 * Rows without a date stand in a cash box under the day on which they came. A list that has grown since begins with the
 * same two, or ends with them. One alone may be the change in the drawer each morning.
 */
export function undatedDoubt(rows: readonly ImportRow[], box: CashBox): Doubt | undefined {
  const undated = rows.filter(({ d }) => !d);
  if (undated.length === 0) return undefined;
  const textOf = (lines: readonly ImportRow[]) =>
    lines.map((line) => rowKey({ ...line, d: "" })).join("\n");
  const held = textOf(linesOf(box, "cash"));
  return [undated.slice(0, 2), undated.slice(-2)].some((pair) => held.includes(textOf(pair)))
    ? { text: "الصفوف من غير تاريخ، وزيها في الخزينة. لو اتسجلت قبل كده، سيب الجديد بس في الملف." }
    : undefined;
}
