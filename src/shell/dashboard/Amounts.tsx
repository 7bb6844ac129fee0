import { currencySymbol } from "../../core/values/currencies.ts";
import { formatSigned } from "../../core/values/numbers.ts";
import { Sum } from "../../kit/Sum.tsx";
import type { CurrencyTable } from "../../reports/figures/dashboardFigures.ts";

/** A sum a currency, one under the other. */
export function Amounts({ table, empty = "0" }: { table: CurrencyTable; empty?: string }) {
  const amounts = Object.entries(table);
  if (amounts.length === 0) return empty;
  return (
    <span className="tx-sums">
      {amounts.map(([code, amount]) => (
        <span key={code}>
          <Sum value={formatSigned(amount)} unit={currencySymbol(code)} />
        </span>
      ))}
    </span>
  );
}
