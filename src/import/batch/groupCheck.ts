import type { CashBox } from "../../core/records/cash.ts";
import type { ImportRow } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { balanceMismatches } from "../balanceCheck.ts";
import { accountKeys, boxKeys, knownRows } from "../knownRows.ts";
import { withPlainSides } from "../plainSides.ts";
import { type Accounts, type PreviewGroup, targetOf } from "./previewGroups.ts";

/** What a group's rows come to in the account they are meant for. */
export interface GroupCheck {
  /** Rows that will be written; the balance before the first line begins a new account. */
  fresh: ImportRow[];
  known: number;
  /** Rows whose stated balance does not fit. */
  mismatches: number;
  /** Ledger: the net; cash box: money in and out. */
  net: number;
  inn: number;
  out: number;
}

type Target = Party | CashBox | undefined;

/** Kept by the rows: a letter in a name or a tick works out nothing. */
const checkRows = rememberLast(
  (rows: readonly ImportRow[], target: Target, kind: string, opening?: ImportRow): GroupCheck => {
    const keys =
      target && (kind === "cash" ? boxKeys(target as CashBox) : accountKeys(target as Party));
    const known = knownRows(rows, keys);
    const left = rows.filter((row) => !known.has(row));
    const fresh = opening && !target ? [opening, ...left] : left;
    const plain = fresh.map(withPlainSides);
    return {
      fresh,
      known: known.size,
      mismatches: kind === "led" ? balanceMismatches(rows, opening).size : 0,
      net: round2(sumBy(plain, ({ db, cr }) => db - cr)),
      inn: round2(sumBy(plain, ({ qi }) => qi)),
      out: round2(sumBy(plain, ({ qo }) => qo)),
    };
  },
);

export const checkGroup = (group: PreviewGroup, accounts: Accounts): GroupCheck =>
  checkRows(group.rows, targetOf(group, accounts), group.kind, group.opening);

export const stockGroupName = "أصناف المخزن";

/** As the card and the log name it. */
export const groupName = (group: PreviewGroup, accounts: Accounts): string =>
  group.kind === "stk" ? stockGroupName : (targetOf(group, accounts)?.name ?? group.name.trim());

/** Whether saving takes it: ticked, with new rows, and with an account or a name for one. */
export const isCommittable = (group: PreviewGroup, accounts: Accounts): boolean =>
  group.use && groupName(group, accounts) !== "" && checkGroup(group, accounts).fresh.length > 0;
