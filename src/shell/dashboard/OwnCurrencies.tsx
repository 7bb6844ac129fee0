import type { RateRecord } from "../../core/records/money.ts";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import type { netPosition } from "../../reports/figures/dashboardFigures.ts";
import { Amounts } from "./Amounts.tsx";

interface OwnCurrenciesProps {
  tables: ReturnType<typeof netPosition>["tables"];
  rates: RateRecord | null;
  lastDate: string | undefined;
  showsMoney: boolean;
}

/** The same sums before any exchange rate touched them. */
export function OwnCurrencies({ tables, rates, lastDate, showsMoney }: OwnCurrenciesProps) {
  const rows = [
    { title: "لنا عند العملاء", table: tables.receivables },
    { title: "علينا للموردين", table: tables.payables },
    { title: "الخزينة والبنوك", table: tables.treasury },
  ];
  return (
    <section className="tx-group">
      <h2>بالعملة الأصلية</h2>
      <Rows>
        {rows.map(({ title, table }) => (
          <Row
            key={title}
            title={title}
            end={showsMoney ? <Amounts table={table} empty="-" /> : "••••"}
          />
        ))}
      </Rows>
      <p>
        {rates
          ? `آخر سعر صرف مسجل (${lastDate || "بدون تاريخ"}): 1 $ = ${rates.EGP || "-"} جنيه، و${rates.KWD || "-"} دينار.`
          : "لسه ما سجلتش أسعار صرف."}
      </p>
    </section>
  );
}
