import { formatMoney } from "../../core/values/numbers.ts";
import { Sum } from "../../kit/Sum.tsx";
import type { DocumentSum, DocumentSums } from "./documentSums.ts";

interface DocumentSumRowsProps {
  sums: DocumentSums;
  /** The currency's sign. */
  unit: string;
  /** The total stands elsewhere. */
  withoutTotal?: boolean;
}

/** The rows under the items, the same in the editor and on the paper. */
export function DocumentSumRows({ sums, unit, withoutTotal }: DocumentSumRowsProps) {
  const row = ({ label, amount, isDiscount }: DocumentSum, isTotal?: boolean) => (
    <div key={label} className={isTotal ? "is-total" : undefined}>
      <dt>{label}</dt>
      <dd>
        <Sum value={(isDiscount ? "- " : "") + formatMoney(amount)} unit={unit} />
      </dd>
    </div>
  );
  return (
    <dl className="tx-sums">
      {sums.before.map((sum) => row(sum))}
      {!withoutTotal && row(sums.total, true)}
      {sums.after.map((sum) => row(sum))}
    </dl>
  );
}
