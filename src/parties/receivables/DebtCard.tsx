import { AgeSplit } from "../../core/forms/AgeSplit.tsx";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { agingBucketLabels } from "../../core/values/vocabulary.ts";
import { Hero } from "../../kit/Hero.tsx";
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
      <AgeSplit ages={buckets.map((sum, age) => ({ label: agingBucketLabels[age]!, sum }))} />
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
