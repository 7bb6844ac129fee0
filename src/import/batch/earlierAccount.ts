import type { ImportedFileRecord, ImportRow } from "../../core/records/imports.ts";
import { todayShort } from "../../core/values/dates.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { remember, rememberLast } from "../../core/values/remember.ts";
import { type Account, isHeld, keysOf } from "../knownRows.ts";
import { withoutTime } from "../sheetName.ts";
import type { Accounts } from "./previewGroup.ts";
import type { ImportReading } from "./readFile.ts";

/** What the names of one account's files have in common. */
export const sourceOf = remember(({ file }: Pick<ImportReading, "file">) =>
  withoutTime(file.replace(/\.\w+$/, "")),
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
): readonly Account[] {
  const accounts: readonly Account[] = kind === "led" ? parties : boxes;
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
