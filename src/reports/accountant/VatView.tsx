import { ReportTable } from "../../core/paper/ReportTable.tsx";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Hero } from "../../kit/Hero.tsx";
import type { VatSummary } from "../vatFigures.ts";
import type { ViewProps } from "./AccountantScreen.tsx";
import { packVat } from "./packVat.ts";

export function VatView({ data, scope }: ViewProps) {
  const { sales, purchases, net, gaps } = packVat(data.docs, scope);
  const cells = ({ base, tax, tot }: VatSummary) => [base, tax, tot].map(formatMoney);
  return (
    <section className="tx-group">
      <Hero
        low
        label={net < 0 ? "الصافي لصالحنا" : "الصافي المستحق للمصلحة"}
        value={formatMoney(net)}
        unit={currencySymbol(scope.code)}
      />
      {gaps.map((gap) => (
        <p key={gap}>{gap}</p>
      ))}
      <ReportTable
        section={{
          h: `ضريبة القيمة المضافة · ${scope.code}`,
          head: ["البند", "قبل الضريبة", "الضريبة", "الإجمالي"],
          rows: [
            () => [`مبيعات (${sales.n} فاتورة)`, ...cells(sales)],
            () => [`مشتريات (${purchases.n} فاتورة)`, ...cells(purchases)],
          ],
          cols: ["word", "sum", "key", "sum"],
        }}
      />
      <p className="tx-soft">
        الحساب من إجمالي كل فاتورة ونسبة الضريبة المحفوظة عليها هي نفسها، من غير أي نسبة من عندنا.
        ده تقدير للمراجعة مش إقرار ضريبي، والمحاسب هو اللي بيقدم الإقرار.
      </p>
    </section>
  );
}
