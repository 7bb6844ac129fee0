import { useCallback, useMemo, useState } from "react";

import { Button } from "../core/forms/Button.tsx";
import { DateField } from "../core/forms/DateField.tsx";
import { ZoomBar } from "../core/forms/ZoomBar.tsx";
import { hasAndroidSave, hostWindow } from "../core/host/host.ts";
import type { Tell, Told } from "../core/messages.ts";
import { printPage, saveFile } from "../core/paper/outlets.ts";
import { ReportPaper } from "../core/paper/ReportPaper.tsx";
import { shareReportPdf } from "../core/paper/reportPdf.ts";
import { reportSheet } from "../core/paper/reportSheet.ts";
import { reportToCsv, reportToTabText } from "../core/paper/reportTexts.ts";
import { shareExcel } from "../core/paper/shareExcel.ts";
import type { Change } from "../core/records/change.ts";
import type { CollectionSettings } from "../core/records/settings.ts";
import { baseCurrency } from "../core/values/currencies.ts";
import { formatDayMonthYear } from "../core/values/dates.ts";
import { periodDays } from "../core/values/periods.ts";
import { useStartOfDay } from "../core/values/useToday.ts";
import { useWalk } from "../core/values/useWalk.ts";
import { Callout } from "../kit/Callout.tsx";
import { Chips } from "../kit/Chips.tsx";
import { CopyButton } from "../kit/CopyButton.tsx";
import { buildReport } from "./buildReport.ts";
import { CollectionTerms } from "./CollectionTerms.tsx";
import { PeriodLine } from "./PeriodLine.tsx";
import { Reading } from "./Reading.tsx";
import { ReportBands } from "./ReportBands.tsx";
import {
  type BuiltReport,
  openFrame,
  type ReportData,
  type ReportFrame,
  wrongPeriodText,
} from "./reportFrame.ts";
import { type ReportKind, reportKinds } from "./reportKinds.ts";

interface ReportsScreenProps {
  data: ReportData;
  /** The report of item profits is switched on. */
  hasMargin: boolean;
  onMsg: Tell;
  onCt: Change<CollectionSettings>;
}

const reportChoices = Object.entries(reportKinds).map(([kind, { label }]) => ({
  value: kind as ReportKind,
  label,
}));

/** What the business earned, holds and is owed: one report at a time, as it will be printed. */
export function ReportsScreen({ data, hasMargin, onMsg, onCt }: ReportsScreenProps) {
  const [kind, setKind] = useState<ReportKind>("pl");
  const [from, setFrom] = useState("");
  const [to, setTo] = useState("");
  const day = useStartOfDay();
  const base = baseCurrency;
  const frame = useMemo(
    () => openFrame(from, to, data, new Date(day)),
    // oxlint-disable-next-line react/exhaustive-deps -- it reads the base currency itself
    [from, to, data, day, base],
  );
  const report = useReport(kind, from, to, data, frame);
  const closeDay = () => {
    const today = formatDayMonthYear(new Date());
    setKind("period");
    setFrom(today);
    setTo(today);
  };
  const { time } = reportKinds[kind];
  const isAsOf = time === "day";
  const isDated = time !== "today";
  const [first, last] = periodDays({ from, to });
  const isWrong = isDated && !isAsOf && first > last;
  return (
    <>
      <ZoomBar />
      <div className="tx-stack tx-report-choice ac-noprint" data-noexp>
        <Button variant="secondary" onClick={closeDay}>
          إقفال اليوم (تقرير النهاردة)
        </Button>
        <Chips
          label="نوع التقرير"
          value={kind}
          onChange={setKind}
          options={reportChoices.filter(({ value }) => hasMargin || value !== "margin")}
        />
        {isDated && (
          <PeriodLine text={isAsOf ? `الأرصدة حتى ${frame.asOfText}` : frame.periodText}>
            {!isAsOf && (
              <DateField label="من تاريخ (فاضي = من البداية)" value={from} onChange={setFrom} />
            )}
            <DateField
              label={isAsOf ? "حتى تاريخ (فاضي = اليوم)" : "إلى تاريخ (فاضي = اليوم)"}
              value={to}
              onChange={setTo}
            />
          </PeriodLine>
        )}
      </div>
      {kind === "bal" && <CollectionTerms parties={data.parties} ct={data.ct} onCt={onCt} />}
      {isWrong ? (
        <Callout title={wrongPeriodText} alert />
      ) : !report ? (
        <Reading />
      ) : (
        <>
          <ReportPaper
            report={report}
            band={report.bands.length > 0 && <ReportBands bands={report.bands} />}
            lead={report.lead}
          />
          <ReportActions report={report} onMsg={onMsg} />
        </>
      )}
    </>
  );
}

/** Undefined while a big shop's figures are being read for it, little by little. */
function useReport(
  kind: ReportKind,
  from: string,
  to: string,
  data: ReportData,
  frame: ReportFrame,
): BuiltReport | undefined {
  const { read } = reportKinds[kind];
  const steps = useMemo(() => read?.(frame, data) ?? [], [read, frame, data]);
  const wanted = `${kind} ${from} ${to}`;
  const start = useCallback(
    () => ({ note: (step: () => unknown) => void step(), result: () => wanted }),
    [wanted],
  );
  const isRead = useWalk(steps, start) === wanted;
  return useMemo(
    () => (isRead ? buildReport(kind, from, to, data, frame.now) : undefined),
    [isRead, kind, from, to, data, frame],
  );
}

interface ReportActionsProps {
  report: BuiltReport;
  onMsg: Tell;
}

function ReportActions({ report, onMsg }: ReportActionsProps) {
  const fileName = (type: string) =>
    `${report.title}-${new Date().toISOString().slice(0, 10)}.${type}`;
  const tell = async (status: Promise<Told>) => {
    const told = await status;
    if (told.text) onMsg(told);
  };
  const canSave = typeof hostWindow.tabrixExport === "function" || hasAndroidSave();
  return (
    <div className="tx-actions">
      <Button onClick={() => void shareReportPdf(report, onMsg)}>مشاركة PDF</Button>
      <Button variant="secondary" onClick={() => printPage(report.title)}>
        طباعة / حفظ PDF
      </Button>
      <Button
        variant="secondary"
        onClick={() => void tell(shareExcel(fileName("xls"), report.title, reportSheet(report)))}
      >
        تصدير إكسل
      </Button>
      {canSave && (
        <Button
          variant="secondary"
          onClick={() => void tell(saveFile(fileName("csv"), "text/csv", reportToCsv(report)))}
        >
          تصدير CSV
        </Button>
      )}
      <CopyButton text={() => reportToTabText(report)}>نسخ التقرير (للصق في إكسل)</CopyButton>
    </div>
  );
}
