import type { CashBox } from "../../core/records/cash.ts";
import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import { round2 } from "../../core/values/numbers.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { netOf } from "../balanceCheck.ts";
import { type Account, keysOf, linesOf } from "../knownRows.ts";
import type { Doubt } from "../readers/doubts.ts";
import { changedDoubt, otherYearDoubt, undatedDoubt } from "../repeatDoubts.ts";

/** What an existing account holds against the rows that are meant for it. */
export const accountDoubt = rememberLast(
  (
    rows: readonly ImportRow[],
    account: Account | undefined,
    kind: ImportKind,
    opening?: ImportRow,
  ): Doubt | undefined => {
    if (!account) return undefined;
    const doubled =
      otherYearDoubt(rows, keysOf(account, kind)) ??
      (kind === "cash" ? undatedDoubt(rows, account as CashBox) : undefined);
    if (doubled) return doubled;
    let balance = 0;
    const begin =
      opening &&
      linesOf(account, kind)
        .map((line) => (balance = round2(balance + netOf(line, kind))))
        .lastIndexOf(netOf(opening, kind));
    return begin === -1
      ? { text: "الحساب ده عمره ما كان رصيده زي الرصيد السابق في الملف" }
      : changedDoubt(rows, account, kind, begin);
  },
);
