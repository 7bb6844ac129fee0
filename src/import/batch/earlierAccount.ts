import type { CashBox } from "../../core/records/cash.ts";
import type { ImportedFileRecord, ImportRow } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { todayShort } from "../../core/values/dates.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { remember, rememberLast } from "../../core/values/remember.ts";
import { normalizeArabicKey } from "../../core/values/textKeys.ts";
import { isHeld, keysOf } from "../knownRows.ts";
import { isNameOfTime } from "../sheetName.ts";
import type { Accounts } from "./previewGroup.ts";
import type { ImportReading } from "./readFile.ts";

// The number of a shop may stand right before: "محل 1-2026-03-28".
const dates =
  /20\d\d([-_.])\d\d?(?:\1\d\d?)?|\d\d?([-_.])\d\d?\2(?:20\d\d|\d\d(?!\2\d))|\d\d?[-_.]20\d\d(?![-_.]\d)/g;

/** The name of a file without the "(1)", the day or the month of a later one. A year alone may be the number of a flat. */
export const sourceOf = remember(({ file }: Pick<ImportReading, "file">) =>
  normalizeArabicKey(file)
    .replace(/\.\w+$|\(\d+\)/g, "")
    .replace(dates, "")
    .replace(/(\p{L}+)[\s_\d-]*/gu, (text, word: string) => (isNameOfTime(word) ? "" : text))
    .replace(/[\s_-]/g, ""),
);

/** A cash box holds a line without a date under the day on which it came. */
const withDay = rememberLast((row: ImportRow, at: number) => ({
  ...row,
  d: todayShort(new Date(at)),
}));

/**
 * The accounts that such a file went to before, whatever they are called now, if they hold the first or the last three
 * lines; of a shorter account as many as it has. Lines alone tell nothing: tenants owe equal rents.
 */
export function earlierAccounts(
  { kind, opening, rows, sheet }: ImportReading,
  earlier: readonly ImportedFileRecord[],
  { parties, boxes }: Accounts,
): readonly (Party | CashBox)[] {
  const accounts: readonly (Party | CashBox)[] = kind === "led" ? parties : boxes;
  // A new account has the balance before the first line among its own.
  const lines = opening ? [opening, ...rows] : rows;
  const ends = [1, 2, 3].map((count) =>
    [lines.slice(0, count), rows.slice(0, count), rows.slice(-count)].filter(
      ({ length }) => length === count,
    ),
  );
  // Another device has the box, but no log of its files. Of customers many have equal lines.
  const places: readonly Partial<ImportedFileRecord>[] =
    earlier.length > 0 || kind !== "cash" ? earlier : boxes.map(({ id }) => ({ pid: id }));
  const holders = places.flatMap(({ pid, sheet: part, at }) => {
    const account = findRecord(accounts, pid);
    // The only sheet of a file had no name.
    if (!account || (part && part !== sheet)) return [];
    const isOld = (row: ImportRow) =>
      isHeld(row.d || kind !== "cash" || !at ? row : withDay(row, at), keysOf(account, kind));
    return ends[Math.min(3, account.e.length) - 1]?.some((end) => end.every(isOld)) ? account : [];
  });
  return [...new Set(holders)];
}
