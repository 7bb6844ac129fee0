import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { agingBucketLabels } from "../../core/values/vocabulary.ts";
import { Hero } from "../../kit/Hero.tsx";
import { Sum } from "../../kit/Sum.tsx";
import type { DebtGroup } from "../debtAges.ts";
import { inCurrency } from "./debtReport.ts";

interface DebtCardProps {
  group: DebtGroup;
  isSupplierSide: boolean;
}

/** The open debts of one currency, cut by age. */
export function DebtCard({ group, isSupplierSide }: DebtCardProps) {
  const { cur, buckets, total, rows, advance } = group;
  const unit = currencySymbol(cur);
  const side = isSupplierSide ? "إجمالي المستحق علينا" : "إجمالي المستحق لنا";
  const [, , , oldest] = buckets;
  return (
    <Hero label={`${side} ${inCurrency(cur)}`} value={formatMoney(total)} unit={unit}>
      <small>
        {`${rows.length} ${isSupplierSide ? "مورد" : "عميل"}`}
        {advance > 0 && (
          <>
            {" · "}
            {"دفعات مقدمة "}
            <bdi className="tx-n">{formatMoney(advance)}</bdi>
          </>
        )}
      </small>
      <div className="tx-split is-ages" aria-hidden="true">
        {buckets.map(
          (sum, age) =>
            sum > 0 && (
              <i
                key={agingBucketLabels[age]}
                className={`tx-age${age}`}
                style={{ flexGrow: sum / total }}
              />
            ),
        )}
      </div>
      <dl className="tx-parts">
        {buckets.map((sum, age) => (
          <div key={agingBucketLabels[age]}>
            <dt className={`tx-age${age}`}>{agingBucketLabels[age]}</dt>
            <dd>
              <Sum value={formatMoney(sum)} />{" "}
              <small>{`${total > 0 ? Math.round((sum / total) * 100) : 0}%`}</small>
            </dd>
          </div>
        ))}
      </dl>
      {oldest > 0 && (
        <p className="tx-age-note">
          {"منها "}
          <bdi>{`${formatMoney(oldest)} ${unit}`}</bdi>
          {" متأخرة أكتر من 60 يوم."}
        </p>
      )}
    </Hero>
  );
}
