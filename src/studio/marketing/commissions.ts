/*
 * Works out commissions and sums them up for a report. commissionRows gathers sales and payments
 * into one row for each pair of representative and currency; commissionTotals and
 * commissionReportText then work from these rows. Amounts of different currencies are never added
 * together. The commission of a sale is summed as it was recorded, so a later change of a rate
 * leaves earlier sales as they are.
 */
import type { MarketingData, SalesRep } from "../../core/records/marketing.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, formatSigned, round2, round6 } from "../../core/values/numbers.ts";
import { rememberLast } from "../../core/values/remember.ts";

/** A percentage in whole hundredths, half a hundredth upward; or the fixed amount. */
export function computedCommission(rep: SalesRep | undefined, amount: number): number {
  // `!(amount > 0)` catches NaN as well as zero and negative amounts, for a fixed commission too.
  if (!rep || !(amount > 0)) return 0;
  // Amount times percent is already in hundredths: 1234.56 at 2.5 gives 3086.4, rounded 3086, so
  // 30.86.
  return rep.mode === "fix" ? rep.rate : Math.round(round6(amount * rep.rate)) / 100;
}

interface Sums {
  cur: string;
  sales: number;
  comm: number;
  paid: number;
}

export interface CommissionReportRow extends Sums {
  id: string;
  /** None: the records came without him. */
  rep: SalesRep | undefined;
}

/** What is still owed to him; below 0 when he got more than his commissions. */
export const remainderOf = ({ comm, paid }: Sums) => round2(comm - paid);

/** A row for each representative and currency, by his name. */
export const commissionRows = rememberLast(
  ({ reps, sales, pays }: MarketingData): CommissionReportRow[] => {
    const byId = new Map(reps.map((rep) => [rep.id, rep]));
    const rows = new Map<string, CommissionReportRow>();
    const rowOf = (id: string, cur: string) => {
      const key = `${id}\n${cur}`;
      const row = rows.get(key) ?? { id, cur, rep: byId.get(id), sales: 0, comm: 0, paid: 0 };
      rows.set(key, row);
      return row;
    };
    for (const { rep, cur, amt, comm } of sales) {
      const row = rowOf(rep, cur);
      row.sales += amt;
      row.comm += comm;
    }
    // A payment without any sale still gets its row: 3 paid in KWD leaves a remainder of -3.
    for (const { rep, cur, amt } of pays) rowOf(rep, cur).paid += amt;
    // A missing name counts as "" and comes first. Equal names keep the order in which their rows
    // were made.
    return [...rows.values()].sort((a, b) =>
      (a.rep?.name ?? "").localeCompare(b.rep?.name ?? "", "ar"),
    );
  },
);

export function commissionTotals(rows: readonly CommissionReportRow[]): Sums[] {
  const totals = new Map<string, Sums>();
  for (const { cur, sales, comm, paid } of rows) {
    const known = totals.get(cur) ?? { cur, sales: 0, comm: 0, paid: 0 };
    totals.set(cur, {
      cur,
      sales: known.sales + sales,
      comm: known.comm + comm,
      paid: known.paid + paid,
    });
  }
  return [...totals.values()];
}

export const commissionReportText = (rows: readonly CommissionReportRow[]) =>
  rows
    .map((row) => {
      const { rep, cur, sales, comm, paid } = row;
      const rest = `${formatSigned(remainderOf(row))} ${currencySymbol(cur)}`;
      return `${rep?.name ?? "محذوف"} (${cur}): مبيعات ${formatMoney(sales)}، عمولة ${formatMoney(comm)}، مدفوع ${formatMoney(paid)}، المتبقي ${rest}`;
    })
    .join("\n");
