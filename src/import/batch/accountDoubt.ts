import type { CashBox } from "../../core/records/cash.ts";
import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { round2 } from "../../core/values/numbers.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { netOf } from "../balanceCheck.ts";
import { accountKeys, boxKeys, otherYearDoubt } from "../knownRows.ts";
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
    const keys = isBox ? boxKeys(target as CashBox) : accountKeys(target as Party);
    const doubled = otherYearDoubt(rows, keys);
    if (doubled) return doubled;
    const sums = isBox
      ? (target as CashBox).e.map(({ inn, out }) => inn - out)
      : (target as Party).e.map(({ db, cr }) => db - cr);
    let balance = 0;
    const isHeld =
      !opening || sums.some((sum) => (balance = round2(balance + sum)) === netOf(opening, kind));
    return isHeld ? undefined : { text: "الحساب ده عمره ما كان رصيده زي الرصيد السابق في الملف" };
  },
);
