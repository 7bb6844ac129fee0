import { useMemo } from "react";

import type { ReportSection } from "../../core/paper/reportModel.ts";
import { ReportTable } from "../../core/paper/ReportTable.tsx";
import { formatMoney } from "../../core/values/numbers.ts";
import type { ViewProps } from "./AccountantScreen.tsx";
import { creditMarked, type PackScope } from "./pack.ts";
import {
  balanceTotals,
  type BalanceTotals,
  trialBalance,
  type TrialBalanceRow,
} from "./trialBalance.ts";

export function TrialBalanceView({ data, scope }: ViewProps) {
  const section = useMemo(
    () => balanceSection(trialBalance(data.parties, scope), scope),
    [data.parties, scope],
  );
  return (
    <section className="tx-group">
      {section.rows.length > 0 ? (
        <ReportTable section={section} />
      ) : (
        <>
          <h3>{section.h}</h3>
          <p>مفيش حركة أو رصيد في الفترة دي.</p>
        </>
      )}
      <p className="tx-soft">الرصيد الموجب = مستحق لنا. «دائن» = إحنا اللي علينا.</p>
    </section>
  );
}

function balanceSection(rows: readonly TrialBalanceRow[], { code }: PackScope): ReportSection {
  const cells = ({ op, db, cr, cl }: BalanceTotals) => [
    creditMarked(op),
    formatMoney(db),
    formatMoney(cr),
    creditMarked(cl),
  ];
  return {
    h: `ميزان المراجعة · ${code}`,
    head: ["الحساب", "النوع", "أول", "مدين", "دائن", "آخر"],
    rows: rows.map((row) => () => [row.c.name, row.sup ? "مورد" : "عميل", ...cells(row)]),
    foot: ["الإجمالي", "", ...cells(balanceTotals(rows))],
    w: [0.26, 0.08, 0.18, 0.14, 0.14, 0.2],
    cols: ["name", "word", "sum", "sum", "sum", "key"],
  };
}
