import { useCallback, useMemo, useState } from "react";

import { printPage } from "../../core/paper/outlets.ts";
import { ReportPaper } from "../../core/paper/ReportPaper.tsx";
import { shareReportPdf } from "../../core/paper/reportPdf.ts";
import { reportSheet } from "../../core/paper/reportSheet.ts";
import { reportToTabText } from "../../core/paper/reportTexts.ts";
import { shareExcel } from "../../core/paper/shareExcel.ts";
import type { Party } from "../../core/records/party.ts";
import { usePrepared } from "../../core/values/usePrepared.ts";
import { useStartOfDay } from "../../core/values/useToday.ts";
import { CopyButton } from "../../kit/CopyButton.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { agingByCurrency, partyDebt } from "../debtAges.ts";
import type { ReceivablesTabProps } from "./BalancesTab.tsx";
import { DebtCard } from "./DebtCard.tsx";
import { debtReport } from "./debtReport.ts";

type Side = "rec" | "pay";

const sides: { value: Side; label: string }[] = [
  { value: "rec", label: "ديون العملاء لنا" },
  { value: "pay", label: "علينا للموردين" },
];

/** How long debts have been open, by currency. */
export function DebtAgesTab({ parties, onMsg }: ReceivablesTabProps) {
  const [side, setSide] = useState<Side>("rec");
  const isSupplierSide = side === "pay";
  const day = useStartOfDay();
  const areRead = usePrepared(
    parties,
    useCallback((party: Party) => partyDebt(party, day), [day]),
  );
  const groups = useMemo(
    () => (areRead ? agingByCurrency(parties, isSupplierSide, new Date(day)) : []),
    [areRead, parties, isSupplierSide, day],
  );
  const report = useMemo(
    () => debtReport(groups, isSupplierSide, new Date(day)),
    [groups, isSupplierSide, day],
  );

  const sendSheet = async () => {
    const fileName = `${report.title}-${new Date().toISOString().slice(0, 10)}.xls`;
    const status = await shareExcel(fileName, report.title, reportSheet(report));
    if (status.text) onMsg(status);
  };
  return (
    <>
      <div className="ac-noprint">
        <Segments label="العرض" value={side} onChange={setSide} options={sides} />
      </div>
      {!areRead && <output>جاري التحميل…</output>}
      {areRead && groups.length === 0 && (
        <Group label="">
          <Empty
            title={
              isSupplierSide ? "مفيش مستحقات للموردين دلوقتي." : "مفيش مستحقات على العملاء دلوقتي."
            }
          />
        </Group>
      )}
      {groups.map((group) => (
        <div key={group.cur} className="ac-noprint">
          <DebtCard group={group} isSupplierSide={isSupplierSide} />
        </div>
      ))}
      <ReportPaper report={report} />
      <div className="tx-actions">
        <PlainButton onClick={() => void shareReportPdf(report, onMsg)}>مشاركة PDF</PlainButton>
        <PlainButton variant="secondary" onClick={() => printPage(report.title)}>
          طباعة / حفظ PDF
        </PlainButton>
        <PlainButton variant="secondary" onClick={() => void sendSheet()}>
          تصدير إكسل
        </PlainButton>
        <CopyButton text={() => reportToTabText(report)}>نسخ التقرير (للصق في إكسل)</CopyButton>
      </div>
    </>
  );
}
