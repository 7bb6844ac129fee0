import type { CashBox } from "../../core/records/cash.ts";
import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { isNear, netOf } from "../balanceCheck.ts";
import {
  boxRows,
  changedDoubt,
  type KeyCounts,
  keysOf,
  knownRows,
  otherYearDoubt,
  undatedDoubt,
} from "../knownRows.ts";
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
    const keys = keysOf(target, kind);
    const lines = isBox ? boxRows(target as CashBox) : (target as Party).e;
    const doubled = otherYearDoubt(rows, keys) ?? (isBox ? undatedDoubt(rows, lines) : undefined);
    if (doubled) return doubled;
    let balance = 0;
    const isOpeningHeld =
      !opening ||
      lines.some(
        (line) => (balance = round2(balance + netOf(line, kind))) === netOf(opening, kind),
      );
    if (!isOpeningHeld) return { text: "الحساب ده عمره ما كان رصيده زي الرصيد السابق في الملف" };
    return (
      changedDoubt(rows, lines, keys, kind) ??
      (isBox ? undefined : endDoubt(rows, target as Party, keys))
    );
  },
);

/** An account that only files have filled comes to their last balance, unless something was changed there. */
function endDoubt(rows: readonly ImportRow[], { e }: Party, keys: KeyCounts): Doubt | undefined {
  const known = knownRows(rows, keys);
  const fresh = rows.filter((row) => !known.has(row));
  const end = rows.at(-1)?.bal;
  const isGrown = known.size > 0 && fresh.length > 0 && e.every(({ ts }) => ts === undefined);
  if (!isGrown || end === undefined) return undefined;
  return isNear(
    sumBy([...e, ...fresh], ({ db, cr }) => db - cr),
    end,
  )
    ? undefined
    : {
        text: "الرصيد مش هيطلع زي آخر رصيد في الملف. لو حركة قديمة اتعدلت فيه، امسحها من الحساب الأول.",
      };
}
