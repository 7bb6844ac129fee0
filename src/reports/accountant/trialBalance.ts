import type { Party } from "../../core/records/party.ts";
import { formatDayDate } from "../../core/values/dates.ts";
import { dateOfDay } from "../../core/values/dates.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { ledgerDays } from "../../core/values/recordDays.ts";
import { rememberLast } from "../../core/values/remember.ts";
import type { PackScope } from "./pack.ts";

export interface TrialBalanceRow {
  c: Party;
  /** Balance before the period, debits and credits in it, balance after it. */
  op: number;
  db: number;
  cr: number;
  cl: number;
  /** A supplier. */
  sup: boolean;
}

/** The accounts with a balance or an entry up to the end of the period. Entries without a date are in none. */
export const trialBalance = (parties: readonly Party[], scope: PackScope): TrialBalanceRow[] =>
  parties.flatMap((party) => trialBalanceRow(party, scope) ?? []);

export const trialBalanceRow = rememberLast((c: Party, scope: PackScope) => {
  if (c.cur !== scope.code) return undefined;
  const days = ledgerDays(c, scope.today);
  let [op, db, cr] = [0, 0, 0];
  c.e.forEach((entry, i) => {
    const day = days[i] ?? Number.NaN;
    if (day < scope.first) op += entry.db - entry.cr;
    else if (day <= scope.last) {
      db += entry.db;
      cr += entry.cr;
    }
  });
  const row = { c, op: round2(op), db: round2(db), cr: round2(cr), cl: round2(op + db - cr) };
  return row.op || row.db || row.cr ? { ...row, sup: c.k === "s" } : undefined;
});

export type BalanceTotals = Pick<TrialBalanceRow, "op" | "db" | "cr" | "cl">;

export const balanceTotals = (rows: readonly TrialBalanceRow[]): BalanceTotals => ({
  op: round2(sumBy(rows, ({ op }) => op)),
  db: round2(sumBy(rows, ({ db }) => db)),
  cr: round2(sumBy(rows, ({ cr }) => cr)),
  cl: round2(sumBy(rows, ({ cl }) => cl)),
});

/** What is owed to us and by us: the sign of each balance decides, whoever it is. */
export const owedSums = (rows: readonly TrialBalanceRow[]) => ({
  receivable: round2(sumBy(rows, ({ cl }) => Math.max(cl, 0))),
  payable: round2(sumBy(rows, ({ cl }) => Math.max(-cl, 0))),
});

export interface PartyLedgerRow {
  id: string;
  /** 05/03/2026 */
  d: string;
  n: string;
  db: number;
  cr: number;
  /** The balance after it. */
  b: number;
}

/** An account's entries of the period by date, with the balance running on. */
export function partyLedger(party: Party, { first, last, today }: PackScope) {
  const days = ledgerDays(party, today);
  const dated = party.e
    .flatMap((entry, i) => {
      const day = days[i];
      return day === undefined ? [] : [{ entry, day }];
    })
    .sort((a, b) => a.day - b.day);
  const opening = round2(sumBy(dated, ({ day, entry: { db, cr } }) => (day < first ? db - cr : 0)));
  let balance = opening;
  const rows = dated
    .filter(({ day }) => day >= first && day <= last)
    .map(({ day, entry: { id, t, db, cr } }): PartyLedgerRow => {
      balance = round2(balance + db - cr);
      return { id, d: formatDayDate(dateOfDay(day)!.getTime()), n: t, db, cr, b: balance };
    });
  return { opening, rows, closing: balance };
}
