import { useMemo } from "react";

import type { CashBox } from "../../core/records/cash.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { formatCount, formatSigned, withPlus } from "../../core/values/numbers.ts";
import { Hero } from "../../kit/Hero.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { type CurrencyTotal, currencyTotals } from "./cashBoxes.ts";
import type { sumsByCurrency } from "./movements.ts";

interface TreasuryTotalsProps {
  boxes: readonly CashBox[];
  today: ReturnType<typeof sumsByCurrency>;
}

/** How much money there is, and where it lies. Currencies are never added together. */
export function TreasuryTotals({ boxes, today }: TreasuryTotalsProps) {
  const [first, ...others] = useMemo(() => currencyTotals(boxes), [boxes]);
  if (!first) return null;
  return (
    <Hero
      top="إجمالي الخزينة حسب العملة"
      label={totalLabel(first)}
      value={<Signed amount={first.total} />}
      unit={currencySymbol(first.cur)}
    >
      <Today cur={first.cur} today={today} />
      {others.map((other) => (
        <div key={other.cur} className="tx-hero-more">
          <small>{totalLabel(other)}</small>
          <b>
            <Sum value={<Signed amount={other.total} />} unit={currencySymbol(other.cur)} />
          </b>
          <Today cur={other.cur} today={today} />
        </div>
      ))}
      <dl className="tx-parts is-names">
        {boxes.map((box) => (
          <div key={box.id}>
            <dt>
              {typeWord(box)}
              <span data-nolang="1">{box.name}</span>
            </dt>
            <dd>
              <Sum value={<Signed amount={cashBalance(box)} />} unit={currencySymbol(box.cur)} />
            </dd>
          </div>
        ))}
      </dl>
    </Hero>
  );
}

const totalLabel = ({ cur, count }: CurrencyTotal) =>
  `${currencyName(cur)} · ${formatCount(count)} حساب`;

const typeWord = ({ ty }: CashBox) => (ty === "bank" ? "بنك: " : ty === "wallet" ? "محفظة: " : "");

const Signed = ({ amount }: { amount: number }) => (
  <span className={amount < 0 ? "tx-is-out" : undefined}>{formatSigned(amount)}</span>
);

function Today({ cur, today }: { cur: string } & Pick<TreasuryTotalsProps, "today">) {
  const sums = today.get(cur);
  return (
    sums && (
      <small className="tx-hero-day">
        <span>النهارده</span> <bdi className="tx-n">{withPlus(sums.inn)}</bdi>
        {" · "}
        <bdi className="tx-n">{withPlus(-sums.out)}</bdi>
      </small>
    )
  );
}
