import type { CashBox } from "../../core/records/cash.ts";
import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { type Account, keysOf } from "../knownRows.ts";
import type { Doubt } from "../readers/doubts.ts";
import { changedDoubt, otherYearDoubt, undatedDoubt } from "../repeatDoubts.ts";

/** What an existing account holds against the rows that are meant for it. */
export const accountDoubt = rememberLast(
  (
    rows: readonly ImportRow[],
    account: Account | undefined,
    kind: ImportKind,
    opening?: ImportRow,
  ): Doubt | undefined =>
    account &&
    (otherYearDoubt(rows, keysOf(account, kind)) ??
      (kind === "cash" ? undatedDoubt(rows, account as CashBox) : undefined) ??
      changedDoubt(rows, account, kind, opening)),
);
