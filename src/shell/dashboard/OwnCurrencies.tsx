import { SectionButton } from "../../core/forms/SectionButton.tsx";
import type { RateRecord } from "../../core/records/money.ts";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Unfold } from "../../kit/Unfold.tsx";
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
  const content = (
    <>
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
      {!rates && <SectionButton to="rates" compact />}
    </>
  );
  // With one currency alone the dark card says the same.
  const currencies = new Set(rows.flatMap(({ table }) => Object.keys(table)));
  return currencies.size > 1 ? (
    <Group label="بالعملة الأصلية" heading>
      {content}
    </Group>
  ) : (
    <Unfold title="بالعملة الأصلية">{content}</Unfold>
  );
}
