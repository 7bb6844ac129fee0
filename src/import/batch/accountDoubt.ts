import type { CashBox } from "../../core/records/cash.ts";
import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { round2 } from "../../core/values/numbers.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { netOf } from "../balanceCheck.ts";
import { changedDoubt, keysOf, otherYearDoubt, undatedDoubt } from "../knownRows.ts";
import type { Doubt } from "../readers/doubts.ts";

/** What an existing account holds against the rows that are meant for it. */
export const accountDoubt = rememberLast(
  (
    rows: readonly ImportRow[],
    target: Party | CashBox | undefined,
    kind: ImportKind,
    opening?: ImportRow,
  ): Doubt | undefined => {
    if (!target) return undefined;
    const isBox = kind === "cash";
    const doubled =
      otherYearDoubt(rows, keysOf(target, kind)) ??
      (isBox ? undatedDoubt(rows, target as CashBox) : undefined);
    if (doubled) return doubled;
    const sums = isBox
      ? (target as CashBox).e.map(({ inn, out }) => inn - out)
      : (target as Party).e.map(({ db, cr }) => db - cr);
    let balance = 0;
    const isHeld =
      !opening || sums.some((sum) => (balance = round2(balance + sum)) === netOf(opening, kind));
    return isHeld
      ? changedDoubt(rows, target, kind)
      : { text: "الحساب ده عمره ما كان رصيده زي الرصيد السابق في الملف" };
  },
);
