import { useMemo } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import type { ReportSection } from "../../core/paper/reportModel.ts";
import { ReportTable } from "../../core/paper/ReportTable.tsx";
import { currencySymbol, moneyText } from "../../core/values/currencies.ts";
import { formatMoney, formatSigned } from "../../core/values/numbers.ts";
import { Hero } from "../../kit/Hero.tsx";
import { Sum } from "../../kit/Sum.tsx";
import type { ViewProps } from "./AccountantScreen.tsx";
import { type FinancialPosition, financialPosition } from "./cashFlow.ts";
import { trialBalance } from "./trialBalance.ts";

interface StatementsViewProps extends ViewProps {
  onPdf: () => void;
}

export function StatementsView({ data, scope, onPdf }: StatementsViewProps) {
  const position = useMemo(
    () => financialPosition(data, trialBalance(data.parties, scope), scope),
    [data, scope],
  );
  const { totals, receivable, payable, stock, assets, net, chequesIn, chequesOut } = position;
  const unit = currencySymbol(scope.code);
  // What is below nothing cannot be a part of the assets' bar.
  const share = (amount: number) => (totals.cl < 0 ? undefined : amount);
  return (
    <Section label={`القوائم المالية المبسطة · ${scope.code}`} heading>
      <p className="tx-soft">عرض للقراءة بس من بيانات حساباتك. مفيش فيه تعديل ولا قيود تسوية.</p>
      <h3>{`قائمة المركز المالي في ${scope.endText}`}</h3>
      <div className="tx-assets">
        <Hero
          low
          label="إجمالي الأصول"
          value={formatSigned(assets)}
          unit={unit}
          parts={[
            {
              label: "النقدية والبنوك والخزائن",
              value: formatSigned(totals.cl),
              share: share(totals.cl),
            },
            {
              label: "مستحق لنا (عملاء)",
              value: formatMoney(receivable),
              share: share(receivable),
            },
            {
              label: "المخزون بمتوسط تكلفة الشراء (الرصيد الحالي)",
              value: formatMoney(stock.value),
              share: share(stock.value),
            },
          ]}
        />
      </div>
      <dl className="tx-sums">
        <div>
          <dt>مستحق علينا (موردين وأرصدة دائنة)</dt>
          <dd>
            <Sum value={formatMoney(payable)} unit={unit} />
          </dd>
        </div>
        <div className="is-total">
          <dt>صافي المركز</dt>
          <dd>
            <Sum value={formatSigned(net)} unit={unit} />
          </dd>
        </div>
      </dl>
      {position.flows.length > 0 ? (
        <ReportTable section={flowSection(position)} />
      ) : (
        <>
          <h3>التدفقات النقدية للفترة</h3>
          <p>مفيش خزائن بالعملة دي.</p>
        </>
      )}
      <h3>أوراق القبض والدفع (للعلم)</h3>
      <p>
        {"أوراق قبض معلقة: "}
        <bdi>{moneyText(chequesIn, scope.code)}</bdi>
        {" · "}
        {"أوراق دفع معلقة: "}
        <bdi>{moneyText(chequesOut, scope.code)}</bdi>
      </p>
      <p className="tx-soft">مش داخلة في إجمالي الأصول والالتزامات فوق.</p>
      {stock.unpriced > 0 && (
        <p>{`${stock.unpriced} صنف في المخزن من غير سعر شراء بنفس العملة، فقيمته مش محسوبة.`}</p>
      )}
      <p className="tx-soft">
        المخزون بالرصيد الحالي مش بتاريخ نهاية الفترة. باقي البنود لنهاية الفترة. كل عملة لوحدها من
        غير تحويل.
      </p>
      <div className="tx-actions">
        <Button variant="secondary" disabled={!scope.isValid} onClick={onPdf}>
          PDF القوائم المالية
        </Button>
      </div>
    </Section>
  );
}

function flowSection({ flows, totals }: FinancialPosition): ReportSection {
  const cells = ({ op, inn, out, cl }: typeof totals) => [
    formatSigned(op),
    formatMoney(inn),
    formatMoney(out),
    formatSigned(cl),
  ];
  return {
    h: "التدفقات النقدية للفترة",
    head: ["الخزينة", "أول", "وارد", "صادر", "آخر"],
    rows: flows.map((row) => () => [row.b.name, ...cells(row)]),
    foot: ["الإجمالي", ...cells(totals)],
    cols: ["name", "sum", "sum", "sum", "key"],
  };
}
