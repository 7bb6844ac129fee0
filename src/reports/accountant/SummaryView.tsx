import { Section } from "../../core/forms/Section.tsx";
import { currencySymbol, moneyText } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Figures } from "../../kit/Figures.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import type { ViewProps } from "./AccountantScreen.tsx";
import { packVat } from "./packVat.ts";
import { owedSums, trialBalance } from "./trialBalance.ts";

interface SummaryViewProps extends ViewProps {
  /** Rows of the checklist that need a look. */
  toReview: number;
}

export function SummaryView({ data, scope, toReview }: SummaryViewProps) {
  const balances = trialBalance(data.parties, scope);
  const { receivable, payable } = owedSums(balances);
  const { sales, purchases, net, gaps } = packVat(data.docs, scope);
  const suppliers = balances.filter(({ sup }) => sup).length;
  const unit = currencySymbol(scope.code);
  const worth = (amount: number) => moneyText(amount, scope.code);
  return (
    <Section label={`الملخص · ${scope.text}`} heading>
      <Figures
        items={[
          { label: `مستحق لنا ${unit}`, value: formatMoney(receivable) },
          { label: `مستحق علينا ${unit}`, value: formatMoney(payable) },
          { label: net < 0 ? "ضريبة لصالحنا" : "ضريبة مستحقة", value: formatMoney(net), unit },
        ]}
      />
      {gaps.map((gap) => (
        <p key={gap}>{gap}</p>
      ))}
      <Rows>
        <Row
          title="الحسابات"
          small={`${balances.length - suppliers} عميل · ${suppliers} مورد عليهم حركة أو رصيد في الفترة`}
        />
        <Row
          title="الفواتير"
          small={
            <>
              {`${sales.n} مبيعات بقيمة `}
              <bdi>{worth(sales.tot)}</bdi>
              {" · "}
              {`${purchases.n} مشتريات بقيمة `}
              <bdi>{worth(purchases.tot)}</bdi>
            </>
          }
        />
        <Row
          title="المراجعة"
          small={
            toReview > 0 ? `${toReview} بند محتاج مراجعة قبل التسليم` : "كل بنود المراجعة سليمة"
          }
        />
      </Rows>
    </Section>
  );
}
