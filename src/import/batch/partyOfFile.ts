import type { ImportedFileRecord } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { accountKeys, isHeld } from "../knownRows.ts";
import { accountCalled, accountNamedIn, type Proposal } from "../namedAccount.ts";
import { accountNameOfFile, isNumbered } from "../sheetName.ts";
import { beginOf, endOfAccount } from "./goesOn.ts";
import type { ImportReading } from "./readFile.ts";

/** The customer or supplier whose statement a file is. `earlier` is what the log holds of such files. */
export function partyOfFile(
  reading: ImportReading,
  parties: readonly Party[],
  earlier: readonly ImportedFileRecord[],
): Proposal {
  const { name, file, sheet, rows } = reading;
  const named = accountNamedIn(name, parties, rows);
  const party = findRecord(parties, named.id);
  if (!party) return named;
  // A program may call the file of each customer "export".
  if (!sheet && isNumbered(file) && !goesOnIn(party, reading)) return { ...named, isClear: false };
  if (named.isClear) return named;
  // A customer's sheet bears his name alone, whatever the workbook is called.
  const own = accountCalled(sheet, parties, rows);
  if (own?.isClear) return own;
  return { ...named, isClear: isHome(party, reading, earlier) };
}

/** It begins with what is owed there, or with a line from there. */
function goesOnIn(party: Party, reading: ImportReading): boolean {
  const { balance } = beginOf(reading);
  const [first] = reading.rows;
  const isOwed = balance !== 0 && balance === endOfAccount(party, reading.kind).balance;
  return isOwed || (first !== undefined && isHeld(first, accountKeys(party)));
}

/** Who has answered once is not asked again: an account is known by the names of its files too. */
function isHome(
  party: Party,
  { file, sheet, rows }: ImportReading,
  earlier: readonly ImportedFileRecord[],
): boolean {
  const before = earlier.filter((one) => one.sheet === sheet);
  return (
    before.every(({ pid }) => pid === party.id) &&
    before.some((one) => {
      const known = { ...party, name: accountNameOfFile(one.file) };
      return accountCalled(accountNameOfFile(file), [known], rows)?.isClear;
    })
  );
}
