import { type ReactNode, useCallback } from "react";

import type { CashBox } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatCount, formatMoney } from "../../core/values/numbers.ts";
import { useWalk } from "../../core/values/useWalk.ts";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { symbolOf } from "./documentSums.ts";
import {
  type ReconciliationItem,
  type ReconciliationResult,
  startReconciliation,
} from "./reconcileDocuments.ts";

interface DocumentReconciliationProps {
  docs: readonly Document[];
  parties: readonly Party[];
  cash: readonly CashBox[];
  items: readonly StockItem[];
}

const shownIssues = 100;
const shownNotes = 50;

/** Tells where accounts, boxes and stock no longer agree with the documents. It changes nothing. */
export function DocumentReconciliation({
  docs,
  parties,
  cash,
  items,
}: DocumentReconciliationProps) {
  const start = useCallback(
    () => startReconciliation(parties, cash, items),
    [parties, cash, items],
  );
  const result = useWalk(docs, start);
  return result ? <Differences {...result} /> : <output>جاري التحميل…</output>;
}

function Differences({ issues, info, ok, n }: ReconciliationResult) {
  const row = (item: ReconciliationItem, end?: ReactNode) => (
    <Row
      key={item.id}
      title={
        <>
          {item.title} <bdi className="tx-n">{item.no}</bdi> -{" "}
          <span data-nolang="1">{item.who}</span>
        </>
      }
      small={item.bad.join(" • ")}
      end={end}
    />
  );
  return (
    <>
      <Group label="مطابقة المستندات مع الحسابات والخزينة والمخزن" heading>
        <Figures
          items={[
            { label: "مستندات اتراجعت", value: formatCount(n) },
            { label: "مطابقة", value: formatCount(ok) },
            {
              label: "فيها فرق",
              value: formatCount(issues.length),
              wait: issues.length > 0,
            },
          ]}
        />
        {n === 0 && <p>لسه مفيش فواتير أو سندات.</p>}
        {n > 0 && issues.length === 0 && <p>كل المستندات مطابقة. مفيش فروق.</p>}
        <p className="tx-soft">
          كل فاتورة أو سند بيتسجل في حساب العميل والخزنة والمخزن مرة واحدة. الشاشة دي بتتأكد إن كل
          ده لسه موجود وبنفس المبالغ. للعرض والمراجعة بس: مش بتغيّر أي حاجة.
        </p>
      </Group>
      {issues.length > 0 && (
        <Group label="مستندات فيها فرق" heading>
          <Rows>
            {issues
              .slice(0, shownIssues)
              .map((item) =>
                row(item, <Sum value={formatMoney(item.total)} unit={symbolOf(item.cur)} />),
              )}
          </Rows>
          <p className="tx-soft">
            ده تنبيه بس. لو المستند اتعدّل أو اتحذف من مكان تاني ده طبيعي. اتأكد من حساب العميل وحركة
            الخزنة والمخزن قبل ما تعمل أي تعديل.
          </p>
        </Group>
      )}
      {info.length > 0 && (
        <Group label="ملاحظات (مش فروق)" heading>
          <Rows>{info.slice(0, shownNotes).map((item) => row(item))}</Rows>
        </Group>
      )}
    </>
  );
}
