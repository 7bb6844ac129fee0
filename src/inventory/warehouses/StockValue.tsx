import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Sum } from "../../kit/Sum.tsx";

/** A value by currency, never added up across them. */
export const StockValue = ({ value }: { value: ReadonlyMap<string, number> }) =>
  value.size === 0
    ? "-"
    : [...value].map(([cur, amount]) => (
        <span key={cur} className="tx-each">
          <Sum value={formatMoney(amount)} unit={currencySymbol(cur)} />
        </span>
      ));
