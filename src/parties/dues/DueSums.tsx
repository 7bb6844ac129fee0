import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Sum } from "../../kit/Sum.tsx";

/** 1,500 ج + 200 $ */
export function DueSums({ sums }: { sums: ReadonlyMap<string, number> }) {
  if (sums.size === 0) return "0";
  return (
    <bdi className="tx-due-sums">
      {[...sums].map(([cur, sum], place) => (
        <span key={cur}>
          {place > 0 && " + "}
          <Sum value={formatMoney(sum)} unit={currencySymbol(cur)} />
        </span>
      ))}
    </bdi>
  );
}
