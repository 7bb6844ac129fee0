import { useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import type { ReportSection } from "../../core/paper/reportModel.ts";
import { ReportTable } from "../../core/paper/ReportTable.tsx";
import { moneyText } from "../../core/values/currencies.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import type { ViewProps } from "./AccountantScreen.tsx";
import {
  customerAnalysis,
  type CustomerSalesRow,
  daysWithoutPurchase,
  inactiveCustomers,
  purchaseDay,
} from "./customerAnalysis.ts";

interface CustomersViewProps extends ViewProps {
  onCsv: () => void;
}

const shownInactive = 40;

export function CustomersView({ data, scope, onCsv }: CustomersViewProps) {
  const { rows, top, topItems } = useMemo(
    () => customerAnalysis(data.parties, data.docs, scope),
    [data.parties, data.docs, scope],
  );
  const worth = (amount: number) => `${amount < 0 ? "-" : ""}${moneyText(amount, scope.code)}`;
  return (
    <Section label={`تحليل العملاء · ${scope.code}`} heading>
      <p className="tx-soft">
        عرض للقراءة بس، من الفواتير ومرتجعات البيع في الفترة اللي فوق. مفيش أي رسالة بتتبعت لعميل من
        هنا.
      </p>
      <TableOr
        none="مفيش مبيعات في الفترة دي."
        section={{
          h: "أكتر العملاء شراء",
          head: ["العميل", "المبيعات", "فواتير", "آخر شراء"],
          rows: top.map(({ c, sales, n, last }) => () => [
            c.name,
            worth(sales),
            String(n),
            last === undefined ? "-" : purchaseDay(last),
          ]),
          cols: ["name", "key", "sum", "text"],
        }}
      />
      <TableOr
        none="مفيش أصناف مباعة في الفترة دي."
        section={{
          h: "أكتر الأصناف مبيعا",
          head: ["الصنف", "الكمية", "القيمة"],
          rows: topItems.map(({ name, qty, value }) => () => [
            name,
            formatQuantity(qty),
            worth(value),
          ]),
          cols: ["name", "sum", "key"],
        }}
      />
      <InactiveCustomers rows={rows} today={scope.today} />
      <div className="tx-actions">
        <Button variant="secondary" onClick={onCsv}>
          تصدير CSV
        </Button>
      </div>
    </Section>
  );
}

function TableOr({ section, none }: { section: ReportSection; none: string }) {
  if (section.rows.length > 0) return <ReportTable section={section} />;
  return (
    <>
      <h3>{section.h}</h3>
      <p>{none}</p>
    </>
  );
}

function InactiveCustomers({ rows, today }: { rows: readonly CustomerSalesRow[]; today: number }) {
  const [text, setText] = useState("30");
  const days = daysWithoutPurchase(text);
  const section = useMemo(
    (): ReportSection => ({
      h: "عملاء ما اشتروش من فترة",
      head: ["العميل", "آخر شراء", "بقاله"],
      rows: inactiveCustomers(rows, days, today)
        .slice(0, shownInactive)
        .map(({ c, last }) => () => [
          c.name,
          last === undefined ? "ما اشتراش" : purchaseDay(last),
          last === undefined ? "-" : `${today - last} يوم`,
        ]),
      cols: ["name", "word", "word"],
    }),
    [rows, days, today],
  );
  return (
    <>
      <NumberField label="من غير شراء بقاله (يوم)" value={text} onChange={setText} />
      <TableOr section={section} none={`كل عملائك اشتروا خلال ${days} يوم.`} />
    </>
  );
}
