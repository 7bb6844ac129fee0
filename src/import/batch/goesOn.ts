import type { CashBox } from "../../core/records/cash.ts";
import type { ImportKind } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { cashBalance, partyBalance } from "../../core/values/balances.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { remember } from "../../core/values/remember.ts";
import { netOf } from "../balanceCheck.ts";
import { type Account, dayOf } from "../knownRows.ts";
import type { ReadTable } from "../readers/ledgerRows.ts";

export type Table = ReadTable & { kind: ImportKind };

/** The balance at one end of a table, and the line that stands there. */
export interface End {
  balance: number;
  line: { d: string } | undefined;
}

export const beginOf = ({ kind, opening, rows }: Table): End => ({
  balance: opening ? netOf(opening, kind) : 0,
  line: rows[0],
});
export const endOf = remember((table: Table): End => {
  const { kind, rows } = table;
  const moved = sumBy(rows, (row) => netOf(row, kind));
  return { balance: round2(beginOf(table).balance + moved), line: rows.at(-1) };
});
export const endOfAccount = (account: Account, kind: ImportKind): End => ({
  balance: kind === "cash" ? cashBalance(account as CashBox) : partyBalance(account as Party),
  line: account.e.at(-1),
});

/** Nothing where days do not tell: equal rents are due on one day. */
function isLater(line: End["line"], last: End["line"]): boolean | undefined {
  const wait = dayOf(line) - dayOf(last);
  return wait < 0 ? false : wait > 0 || undefined;
}

/** The next one begins with exactly what is left here, and after the last day. */
export const endsBefore = (last: End, next: End) =>
  next.balance === last.balance && isLater(next.line, last.line);

export const goesOn = (last: Table, next: Table) =>
  next.kind === last.kind && endsBefore(endOf(last), beginOf(next));

/** What has no date comes last: in between, it would keep the others from finding their order. */
const firstDay = ({ rows }: Pick<Table, "rows">) => dayOf(rows[0]) || Number.MAX_VALUE;

export const byDay = (one: Pick<Table, "rows">, other: Pick<Table, "rows">) =>
  firstDay(one) - firstDay(other);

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
