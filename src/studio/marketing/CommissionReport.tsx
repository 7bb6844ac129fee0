/*
 * Shows what representatives sold, earned and were paid, one piece for each representative and
 * currency, then totals by currency. The pieces, the totals and the copied text come from the same
 * rows, so they agree with each other. It only reads the data.
 */
import type { MarketingData } from "../../core/records/marketing.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, formatSigned } from "../../core/values/numbers.ts";
import { CopyButton } from "../../kit/CopyButton.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import {
  commissionReportText,
  commissionRows,
  commissionTotals,
  remainderOf,
} from "./commissions.ts";

export function CommissionReport({ data }: { data: MarketingData }) {
  // One representative can have a row in several currencies, which is why the key of a piece joins
  // the id and the currency.
  const rows = commissionRows(data);
  // Without rows the totals are left out as well, and there is no copy button.
  if (rows.length === 0)
    return (
      <Group label="تقرير العمولات" heading>
        <Empty title="التقرير فاضي لحد ما تسجل عمليات." />
      </Group>
    );
  return (
    <>
      <Group
        label="تقرير العمولات"
        heading
        actions={
          <CopyButton compact text={() => commissionReportText(rows)}>
            نسخ
          </CopyButton>
        }
      >
        {rows.map((row) => (
          <section key={`${row.id} ${row.cur}`} className="tx-piece">
            <b>
              <span data-nolang={row.rep && "1"}>{row.rep?.name ?? "محذوف"}</span>{" "}
              <small>({row.cur})</small>
            </b>
            <SumsOf {...row} names={["عمولة", "المتبقي له"]} isDue={row.comm - row.paid > 0.004} />
          </section>
        ))}
      </Group>
      <Group label="الإجمالي" heading>
        {commissionTotals(rows).map((total) => (
          <section key={total.cur} className="tx-piece">
            <b>{currencyName(total.cur)}</b>
            <SumsOf {...total} names={["عمولات", "المتبقي"]} isDue />
          </section>
        ))}
      </Group>
    </>
  );
}

interface SumsOfProps {
  cur: string;
  sales: number;
  comm: number;
  paid: number;
  /**
   * The first label goes with comm, the second with what remainderOf returns.
   */
  names: [commission: string, remainder: string];
  /**
   * Marks the remainder as bad. A row sets it only above 0.004, so a leftover of floating point
   * such as 0.1 + 0.2 - 0.3 does not count as a debt; the totals always set it.
   */
  isDue: boolean;
}

/**
 * The callers spread whole rows, so sums may also carry fields that are not in the props type.
 */
function SumsOf({ names, isDue, ...sums }: SumsOfProps) {
  const unit = currencySymbol(sums.cur);
  return (
    <Figures
      columns={4}
      items={[
        { label: "مبيعات", value: formatMoney(sums.sales), unit },
        { label: names[0], value: formatMoney(sums.comm), unit },
        { label: "مدفوع", value: formatMoney(sums.paid), unit },
        // More paid than earned: the minus is seen.
        { label: names[1], value: formatSigned(remainderOf(sums)), unit, bad: isDue },
      ]}
    />
  );
}
