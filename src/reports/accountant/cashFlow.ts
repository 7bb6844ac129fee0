import type { CashBox } from "../../core/records/cash.ts";
import type { Cheque } from "../../core/records/money.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { ledgerDays } from "../../core/values/recordDays.ts";
import { itemStock } from "../../core/values/stock.ts";
import { averageCost, costedReceipts } from "../../inventory/purchaseCost.ts";
import type { PackData, PackScope } from "./pack.ts";
import { owedSums, type TrialBalanceRow } from "./trialBalance.ts";

export interface CashFlowRow {
  b: CashBox;
  op: number;
  inn: number;
  out: number;
  cl: number;
}

/** Every box of the currency. Money without a date counts as moved in the period. */
export const cashFlow = (boxes: readonly CashBox[], scope: PackScope): CashFlowRow[] =>
  boxes
    .filter(({ cur }) => cur === scope.code)
    .map((b) => {
      const days = ledgerDays(b, scope.today);
      let [op, inn, out] = [0, 0, 0];
      b.e.forEach((entry, i) => {
        const day = days[i] ?? scope.first;
        if (day < scope.first) op += entry.inn - entry.out;
        else if (day <= scope.last) {
          inn += entry.inn;
          out += entry.out;
        }
      });
      return {
        b,
        op: round2(op),
        inn: round2(inn),
        out: round2(out),
        cl: round2(op + inn - out),
      };
    });

export const cashTotals = (rows: readonly CashFlowRow[]) => ({
  op: round2(sumBy(rows, ({ op }) => op)),
  inn: round2(sumBy(rows, ({ inn }) => inn)),
  out: round2(sumBy(rows, ({ out }) => out)),
  cl: round2(sumBy(rows, ({ cl }) => cl)),
});

/** Today's stock at its average purchase cost in one currency, and how many items have none. */
export function stockAtCost(items: readonly StockItem[], code: string) {
  let [value, unpriced] = [0, 0];
  for (const item of items) {
    const stock = itemStock(item);
    if (stock <= 0) continue;
    const receipts = costedReceipts(item, (price, currency) => (currency === code ? price : null));
    const average = averageCost(receipts);
    if (average === undefined) unpriced++;
    else value += stock * average;
  }
  return { value: round2(value), unpriced };
}

export type FinancialPosition = ReturnType<typeof financialPosition>;

/** What there is, what is owed, and what is left: at the end of the period, the stock as of today. */
export function financialPosition(
  { cash, inv, chqs }: Pick<PackData, "cash" | "inv" | "chqs">,
  balances: readonly TrialBalanceRow[],
  scope: PackScope,
) {
  const flows = cashFlow(cash, scope);
  const totals = cashTotals(flows);
  const { receivable, payable } = owedSums(balances);
  const stock = stockAtCost(inv, scope.code);
  const assets = round2(totals.cl + receivable + stock.value);
  const pending = (dir: Cheque["dir"]) =>
    round2(
      sumBy(chqs, (cheque) =>
        cheque.cur === scope.code && cheque.dir === dir && cheque.st === "p" ? cheque.amt : 0,
      ),
    );
  return {
    flows,
    totals,
    receivable,
    payable,
    stock,
    assets,
    net: round2(assets - payable),
    chequesIn: pending("in"),
    chequesOut: pending("out"),
  };
}
