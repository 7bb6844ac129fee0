import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { remember, rememberLast } from "../../core/values/remember.ts";
import { balanceMismatches, netOf } from "../balanceCheck.ts";
import { type Account, type KeyCounts, keysOf, rowsBeyond, withRows } from "../knownRows.ts";
import { withPlainSides } from "../plainSides.ts";
import type { Doubt } from "../readers/doubts.ts";
import { accountDoubt } from "./accountDoubt.ts";
import { byDay, endOfAccount } from "./goesOn.ts";
import type { Accounts, PreviewGroup } from "./previewGroup.ts";

/** What a group's rows come to in the account they are meant for. */
export interface GroupCheck {
  /** Rows that will be written; the balance before the first line begins a new account. */
  fresh: ImportRow[];
  /** Rows that the account holds already, and those that an earlier group brings it. */
  known: number;
  repeated: number;
  /** Rows whose stated balance does not fit. */
  mismatches: number;
  /** Ledger: the net; cash box: money in and out. */
  net: number;
  inn: number;
  out: number;
  /** What the account holds before these rows, and the balance after them. */
  held: KeyCounts | undefined;
  end: number;
  /** What the account speaks against them. */
  doubt: Doubt | undefined;
}

type Target = Account | undefined;

/** Kept by the rows: a letter in a name or a tick works out nothing. */
const checkRows = rememberLast(
  (
    rows: readonly ImportRow[],
    target: Target,
    kind: ImportKind,
    opening?: ImportRow,
    before?: GroupCheck,
  ): GroupCheck => {
    const keys = target && keysOf(target, kind);
    const held = before ? heldAfter(before) : keys;
    const left = rowsBeyond(rows, held);
    const known = before ? rows.length - rowsBeyond(rows, keys).length : rows.length - left.length;
    const fresh = opening && !target ? [opening, ...left] : left;
    const plain = fresh.map(withPlainSides);
    const begin = before?.end ?? (target ? endOfAccount(target, kind).balance : 0);
    // The month before may come with it: the account has not had that balance yet.
    const isNext = before && opening && before.end === netOf(opening, kind);
    return {
      fresh,
      known,
      repeated: rows.length - left.length - known,
      mismatches: balanceMismatches(rows, opening, kind).size,
      net: round2(sumBy(plain, ({ db, cr }) => db - cr)),
      inn: round2(sumBy(plain, ({ qi }) => qi)),
      out: round2(sumBy(plain, ({ qo }) => qo)),
      held,
      end: round2(begin + sumBy(fresh, (row) => netOf(row, kind))),
      doubt: accountDoubt(rows, target, kind, isNext ? undefined : opening),
    };
  },
);

const heldAfter = remember<GroupCheck, KeyCounts>(({ held, fresh }) => withRows(held, fresh));

export type GroupChecks = ReadonlyMap<PreviewGroup, GroupCheck>;

/**
 * As if the files came one after the other: of two statements that share a month, or go on with each other, the later sees
 * what the ticked ones before it bring.
 */
export function checkGroups(groups: readonly PreviewGroup[], accounts: Accounts): GroupChecks {
  const last = new Map<Target, GroupCheck>();
  return new Map(
    [...groups].sort(byDay).map((group) => {
      const target = targetOf(group, accounts);
      const { rows, kind, opening, use } = group;
      const check = checkRows(rows, target, kind, opening, target && last.get(target));
      if (target && use) last.set(target, check);
      return [group, check];
    }),
  );
}

export function targetOf({ kind, pid }: PreviewGroup, { parties, boxes }: Accounts): Target {
  if (kind === "led") return findRecord(parties, pid);
  return kind === "cash" ? findRecord(boxes, pid) : undefined;
}

export const stockGroupName = "أصناف المخزن";

/** As the card and the log name it. */
export const groupName = (group: PreviewGroup, accounts: Accounts): string =>
  group.kind === "stk" ? stockGroupName : (targetOf(group, accounts)?.name ?? group.name.trim());

/** Whether saving takes it: ticked, with new rows, and with an account or a name for one. */
export const isCommittable = (
  group: PreviewGroup,
  check: GroupCheck | undefined,
  accounts: Accounts,
): check is GroupCheck =>
  group.use && groupName(group, accounts) !== "" && check !== undefined && check.fresh.length > 0;
