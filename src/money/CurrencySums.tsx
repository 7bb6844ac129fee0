import { Fragment } from "react";

import { currencySymbol } from "../core/values/currencies.ts";
import { formatMoney } from "../core/values/numbers.ts";
import { Sum } from "../kit/Sum.tsx";

interface CurrencySumsProps {
  sums: ReadonlyMap<string, number>;
  /** Between two sums; without it they stand side by side. */
  sign?: string;
}

/** One sum a currency. */
export const CurrencySums = ({ sums, sign = "" }: CurrencySumsProps) => (
  <span className="tx-each">
    {[...sums].map(([cur, amount], place) => (
      <Fragment key={cur}>
        {place > 0 && ` ${sign} `}
        <span>
          <Sum value={formatMoney(amount)} unit={currencySymbol(cur)} />
        </span>
      </Fragment>
    ))}
  </span>
);
