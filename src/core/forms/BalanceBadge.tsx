import { Sum } from "../../kit/Sum.tsx";
import { currencySymbol } from "../values/currencies.ts";
import { formatMoney } from "../values/numbers.ts";

/** A balance with its side in a word: above 0 they owe us. */
export function BalanceBadge({ v, cur }: { v: number; cur: string }) {
  const symbol = currencySymbol(cur);
  const side = v > 0 ? "on" : v < 0 ? "for" : "zero";
  return (
    <span className={`tx-bal ac-${side}`}>
      <span>
        <Sum value={formatMoney(v)} unit={symbol} />
      </span>
      {v !== 0 && (
        <>
          {" "}
          <small>{v > 0 ? "عليه" : "له"}</small>
        </>
      )}
    </span>
  );
}
