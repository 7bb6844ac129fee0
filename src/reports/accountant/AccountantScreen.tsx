import { useCallback, useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DateRange } from "../../core/forms/DateRange.tsx";
import type { Tell, Told } from "../../core/messages.ts";
import { pdfFileName } from "../../core/paper/fileNames.ts";
import { saveFile } from "../../core/paper/outlets.ts";
import { shareDocumentPdf } from "../../core/paper/shareDocumentPdf.ts";
import { shareExcel } from "../../core/paper/shareExcel.ts";
import type { Party } from "../../core/records/party.ts";
import { useStoredState } from "../../core/storage/storedState.ts";
import { isoDate } from "../../core/values/dates.ts";
import { usePrepared } from "../../core/values/usePrepared.ts";
import type { OtherSales } from "../../core/values/vocabulary.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Chips } from "../../kit/Chips.tsx";
import { PeriodLine } from "../PeriodLine.tsx";
import { Reading } from "../Reading.tsx";
import { bookGaps, wrongPeriodText } from "../reportFrame.ts";
import { noNotes, readNotes } from "./accountantNotes.ts";
import { ChecklistView } from "./ChecklistView.tsx";
import { CustomersView } from "./CustomersView.tsx";
import { handoverChecklist, unclearDates } from "./handoverChecklist.ts";
import { LedgerView } from "./LedgerView.tsx";
import { NotesView } from "./NotesView.tsx";
import {
  currencyInForce,
  packCurrencies,
  type PackData,
  packScope,
  type PackScope,
} from "./pack.ts";
import { customerCsv, packDocument, packSheet, statementsDocument } from "./packPapers.ts";
import { StatementsView } from "./StatementsView.tsx";
import { SummaryView } from "./SummaryView.tsx";
import { trialBalanceRow } from "./trialBalance.ts";
import { TrialBalanceView } from "./TrialBalanceView.tsx";
import { VatView } from "./VatView.tsx";

interface AccountantScreenProps extends PackData {
  /** The cashier sold something: his sales are no invoices. */
  otherSales: OtherSales;
  /** A store could not be read. */
  isIncomplete: boolean;
  onMsg: Tell;
}

export interface ViewProps {
  data: PackData;
  scope: PackScope;
}

type View = "sum" | "tb" | "lg" | "fs" | "cu" | "vat" | "chk" | "nt";

/** The books of a period for an outside accountant: to look at, and to hand over as a pack. */
export function AccountantScreen(props: AccountantScreenProps) {
  const { parties, docs, cash, inv, chqs, co, acts, otherSales, isIncomplete, onMsg } = props;
  const data = useMemo(
    (): PackData => ({ parties, docs, cash, inv, chqs, co, acts }),
    [parties, docs, cash, inv, chqs, co, acts],
  );
  const [period, setPeriod] = useState(thisYear);
  const [chosen, setChosen] = useState("EGP");
  const [view, setView] = useState<View>("sum");
  const [stored, setStored] = useStoredState("acct.acc.v1", noNotes);
  const notes = readNotes(stored);

  const currencies = useMemo(() => packCurrencies({ parties, cash, docs }), [parties, cash, docs]);
  const code = currencyInForce(currencies, chosen);
  const day = isoDate(new Date());
  const scope = useMemo(
    () => packScope(period.from, period.to, code),
    // oxlint-disable-next-line react/exhaustive-deps -- it counts from today
    [period, code, day],
  );
  const areRead = usePrepared(
    parties,
    useCallback(
      (party: Party) => {
        unclearDates(party, scope.today);
        trialBalanceRow(party, scope);
      },
      [scope],
    ),
  );
  const checklist = useMemo(
    () => (areRead ? handoverChecklist({ co, parties, docs, acts }, scope.today) : []),
    [areRead, co, parties, docs, acts, scope.today],
  );
  const toReview = checklist.filter(({ ok }) => !ok).length;
  const gaps = bookGaps({ isIncomplete, otherSales });
  // Accounts, boxes and stock hold what was sold without an invoice too.
  const gapsOfAccounts = bookGaps({ isIncomplete });
  const isOfInvoices = view === "sum" || view === "cu" || view === "vat";

  const pack = { data, scope, notes, gaps };
  const fileName = (name: string) => pdfFileName(name, code, scope.start, scope.end);
  const hand = async (status: () => Promise<Told>) =>
    onMsg(scope.isValid ? await status() : "الفترة مش مظبوطة.");
  const sendPdf = () =>
    hand(() => shareDocumentPdf(packDocument(pack), fileName("حزمة-المحاسب"), "حزمة المحاسب"));
  const sendSheet = () =>
    hand(() =>
      shareExcel(
        // No phrases: a file keeps one name in both languages.
        `حزمة-المحاسب-${code}-${scope.start}-${scope.end}.xls`,
        "حزمة المحاسب",
        packSheet(pack),
      ),
    );
  const sendStatements = () =>
    hand(() =>
      shareDocumentPdf(
        statementsDocument({ ...pack, gaps: gapsOfAccounts }),
        fileName("القوائم-المالية"),
        "القوائم المالية",
      ),
    );
  const saveCustomers = async () =>
    onMsg(await saveFile("تحليل-العملاء.csv", "text/csv", customerCsv(pack)));

  const open = notes.filter(({ done }) => !done).length;
  const views: { value: View; label: string }[] = [
    { value: "sum", label: "الملخص" },
    { value: "tb", label: "ميزان المراجعة" },
    { value: "lg", label: "دفتر الأستاذ" },
    { value: "fs", label: "القوائم المالية" },
    { value: "cu", label: "تحليل العملاء" },
    { value: "vat", label: "الضريبة" },
    { value: "chk", label: toReview > 0 ? `المراجعة (${toReview})` : "المراجعة" },
    { value: "nt", label: `ملاحظات (${open})` },
  ];
  return (
    <>
      <div className="tx-stack ac-noprint" data-noexp>
        <p className="tx-soft">
          قسم للقراءة والمراجعة بس. مفيش فيه تعديل على حساباتك. اختار الفترة وسلّم المحاسب الحزمة
          (PDF أو Excel). قيود التسوية وإقفال الفترة هو اللي بيعملهم على دفاتره.
        </p>
        <PeriodLine text={`الفترة: ${scope.text}`}>
          <DateRange
            from={period.from}
            to={period.to}
            onChange={(end) => setPeriod({ ...period, ...end })}
          />
        </PeriodLine>
        {!scope.isValid && <Callout title={wrongPeriodText} alert />}
        {currencies.length > 1 && (
          <Chips
            label="العملة"
            value={code}
            onChange={setChosen}
            options={currencies.map((value) => ({ value, label: value }))}
          />
        )}
        <Chips label="العرض" value={view} onChange={setView} options={views} />
        <div className="tx-actions">
          <Button disabled={!scope.isValid} onClick={() => void sendPdf()}>
            حزمة PDF
          </Button>
          <Button variant="secondary" disabled={!scope.isValid} onClick={() => void sendSheet()}>
            حزمة Excel
          </Button>
        </div>
      </div>
      {!areRead && <Reading />}
      {areRead && (
        <>
          {view === "sum" && <SummaryView data={data} scope={scope} toReview={toReview} />}
          {view === "tb" && <TrialBalanceView data={data} scope={scope} />}
          {view === "lg" && <LedgerView data={data} scope={scope} />}
          {view === "fs" && (
            <StatementsView data={data} scope={scope} onPdf={() => void sendStatements()} />
          )}
          {view === "cu" && (
            <CustomersView data={data} scope={scope} onCsv={() => void saveCustomers()} />
          )}
          {view === "vat" && <VatView data={data} scope={scope} />}
          {view === "chk" && <ChecklistView rows={checklist} />}
          {view === "nt" && (
            <NotesView
              notes={notes}
              onChange={(change) => setStored((newest) => ({ notes: change(readNotes(newest)) }))}
            />
          )}
        </>
      )}
      {view !== "chk" &&
        view !== "nt" &&
        (isOfInvoices ? gaps : gapsOfAccounts).map((gap) => (
          <p key={gap} className="tx-soft">
            {gap}
          </p>
        ))}
    </>
  );
}

const thisYear = () => {
  const today = new Date();
  return { from: isoDate(new Date(today.getFullYear(), 0, 1)), to: isoDate(today) };
};
