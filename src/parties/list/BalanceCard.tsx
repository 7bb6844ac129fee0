import { Glyph } from "../../core/icons/Glyph.tsx";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { formatCount, formatMoney, round2 } from "../../core/values/numbers.ts";
import { Sum } from "../../kit/Sum.tsx";
import { Tag } from "../../kit/Tag.tsx";
import type { AgeingBuckets } from "../debtAges.ts";

interface BalanceCardProps {
  cur: string;
  /** What the customers owe, how many of them do, and what they are owed. */
  on: number;
  n: number;
  we: number;
  /** Absent while the accounts are being read. */
  ageing: AgeingBuckets | undefined;
}

/** All customer accounts of one currency in one figure, and how old the debts behind it are. */
export function BalanceCard({ cur, on, n, we, ageing }: BalanceCardProps) {
  const net = round2(on - we);
  const symbol = currencySymbol(cur);
  return (
    <section className="tx-hero is-two" aria-label="الأرصدة">
      <div>
        <div className="tx-hero-top">
          <b>الأرصدة</b>
          <Tag>{currencyName(cur)}</Tag>
        </div>
        <small>{net >= 0 ? "الصافي لنا" : "الصافي علينا"}</small>
        <strong className="tx-hero-fig">
          <Sum value={formatMoney(net)} unit={symbol} />
        </strong>
        <Shares
          parts={[
            { label: "لنا عند العملاء", value: on, part: 1 },
            { label: "علينا للعملاء", value: we, part: 3 },
          ]}
          unit={symbol}
        />
      </div>
      {n > 0 && (
        // Folded on a phone: the first customers stand in sight.
        <details className="tx-hero-fold" open={matchMedia("(min-width: 768px)").matches}>
          <summary>
            <small>{`أعمار الديون (${formatCount(n)} عميل عليه رصيد)`}</small>
            <Glyph n="dn" />
          </summary>
          <Shares
            parts={[
              { label: "0 إلى 30 يوم", value: ageing?.b0, part: 1 },
              { label: "31 إلى 60 يوم", value: ageing?.b1, part: 2 },
              { label: "أكتر من 60 يوم", value: ageing?.b2, part: 3 },
              ...(ageing && ageing.und > 0
                ? [{ label: "بدون تاريخ", value: ageing.und, part: 4 }]
                : []),
            ]}
          />
        </details>
      )}
    </section>
  );
}

interface SharesProps {
  parts: { label: string; value: number | undefined; part: number }[];
  unit?: string;
}

/** Figures under a bar that is cut in their proportion; without a bar while all are 0. Unknown ones keep their room. */
function Shares({ parts, unit }: SharesProps) {
  const shares = parts.filter(({ value }) => value !== 0);
  return (
    <>
      {shares.length > 0 && (
        <div className="tx-split" aria-hidden="true">
          {shares.map(
            ({ label, value, part }) =>
              value && <i key={label} className={`tx-p${part}`} style={{ flexGrow: value }} />,
          )}
        </div>
      )}
      <dl className="tx-parts">
        {parts.map(({ label, value, part }) => (
          <div key={label}>
            <dt className={`tx-p${part}`}>{label}</dt>
            <dd>{value === undefined ? "…" : <Sum value={formatMoney(value)} unit={unit} />}</dd>
          </div>
        ))}
      </dl>
    </>
  );
}
