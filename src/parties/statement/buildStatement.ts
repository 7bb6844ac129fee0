import type { StatementRow } from "../../core/paper/statementModel.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import type { Branch } from "../../core/records/settings.ts";
import { withBalances } from "../../core/values/balances.ts";
import { shownDate } from "../../core/values/dates.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { type Period, periodDays } from "../../core/values/periods.ts";
import { dayNumber, dayOfRecord } from "../../core/values/recordDays.ts";
import { remember, rememberLast } from "../../core/values/remember.ts";
import { type AgeingBuckets, debtAgeing } from "../debtAges.ts";

export interface StatementFilter extends Period {
  /** A branch id, "main" or "all". */
  branch: string;
}

export interface Statement {
  /** The balance before the period; null when the statement begins with the account. */
  opening: number | null;
  rows: StatementRow[];
  debit: number;
  credit: number;
  last: number;
  /** Of the whole account until today, whatever the period; null for who owes nothing. */
  ageing: AgeingBuckets | null;
}

/** Lines without a readable date always belong to the period, and never to what was before it. */
export function buildStatement(
  party: Party,
  { branch, ...period }: StatementFilter,
  now = new Date(),
): Statement {
  const account = branchAccount(valuedAccount(party), branch);
  const today = dayNumber(now);
  const [first, last] = periodDays(period, now);
  const before: LedgerEntry[] = [];
  const inPeriod: LedgerEntry[] = [];
  for (const entry of account.e) {
    const day = dayOfRecord(entry, today);
    if (day !== undefined && day < first) before.push(entry);
    else if (day === undefined || day <= last) inPeriod.push(entry);
  }
  const opening = first === -Infinity ? null : round2(sumBy(before, ({ db, cr }) => db - cr));
  const rows = withBalances(inPeriod, opening ?? 0).map((row) => ({
    ...row,
    d: shownDate(row, now),
  }));
  return {
    opening,
    rows,
    debit: round2(sumBy(rows, ({ db }) => db)),
    credit: round2(sumBy(rows, ({ cr }) => cr)),
    last: rows.at(-1)?.bal ?? opening ?? 0,
    ageing: debtAgeing(account, now),
  };
}

/** The period and branch as the statement names them. */
export function statementPeriodText(
  { branch, ...period }: StatementFilter,
  branches: readonly Branch[],
): string {
  const text =
    period.from || period.to
      ? `الفترة: ${period.from || "من البداية"} إلى ${period.to || "اليوم"}`
      : "كل الحركات";
  if (branch === "all") return text;
  const name =
    branch === "main" ? "الرئيسي" : (branches.find(({ id }) => id === branch)?.name ?? "");
  return `${text} — الفرع: ${name}`;
}

/** The account with goods that moved without a sum shown at their value. Stored lines stay as they are. */
const valuedAccount = remember((party: Party): Party => {
  if (party.gm === "x") return party;
  const e = party.e.map((entry) => valuedEntry(entry, party.gm === "r"));
  return e.some((entry, index) => entry !== party.e[index]) ? { ...party, e } : party;
});

function valuedEntry(entry: LedgerEntry, isReversed: boolean): Omit<StatementRow, "bal"> {
  const { db, cr, qi, qo, p } = entry;
  const value = db || cr ? 0 : round2((qi + qo) * p);
  if (!(value > 0)) return entry;
  const isDebit = qo > 0 !== isReversed;
  return { ...entry, db: isDebit ? value : 0, cr: isDebit ? 0 : value, gv: true };
}

const branchAccount = rememberLast((party: Party, branch: string): Party => {
  if (branch === "all") return party;
  const id = branch === "main" ? "" : branch;
  return { ...party, e: party.e.filter(({ br = "" }) => br === id) };
});

/** Some goods moved without a sum, so the user can choose how they count. */
export const hasUnpricedGoods = remember(({ e }: Party) =>
  e.some(({ db, cr, qi, qo, p }) => !db && !cr && p && (qi || qo)),
);

export type RowKind = "all" | "db" | "cr" | "gd";

const isOfKind: Record<RowKind, (row: StatementRow) => boolean> = {
  all: () => true,
  db: ({ db }) => db > 0,
  cr: ({ cr }) => cr > 0,
  gd: ({ qi, qo }) => qi > 0 || qo > 0,
};

/** The rows of a kind with their numbers in the whole statement. */
export const rowsOfKind = (rows: readonly StatementRow[], kind: RowKind) =>
  rows.map((row, index) => ({ row, number: index + 1 })).filter(({ row }) => isOfKind[kind](row));

export const balanceState = (balance: number) =>
  balance > 0 ? "عليه (مدين)" : balance < 0 ? "له (دائن)" : "متزن";
