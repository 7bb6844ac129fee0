import { Sum } from "../../kit/Sum.tsx";
import { formatMoney } from "../values/numbers.ts";

interface AgeSplitProps {
  /** From young to old. */
  ages: readonly { label: string; sum: number }[];
}

/** A debt cut by its ages, for a `Hero`: the bar, and each part with its share. */
export function AgeSplit({ ages }: AgeSplitProps) {
  const total = ages.reduce((all, { sum }) => all + sum, 0);
  return (
    <>
      <div className="tx-split is-ages" aria-hidden="true">
        {ages.map(
          ({ label, sum }, age) =>
            sum > 0 && (
              <i key={label} className={`tx-age${age}`} style={{ flexGrow: sum / total }} />
            ),
        )}
      </div>
      <dl className="tx-parts">
        {ages.map(({ label, sum }, age) => (
          <div key={label}>
            <dt className={`tx-age${age}`}>{label}</dt>
            <dd>
              <Sum value={formatMoney(sum)} />{" "}
              <small>{`${total > 0 ? Math.round((sum / total) * 100) : 0}%`}</small>
            </dd>
          </div>
        ))}
      </dl>
    </>
  );
}
