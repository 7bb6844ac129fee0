import { useCallback, useDeferredValue, useMemo, useState } from "react";

import { DateRange } from "../../core/forms/DateRange.tsx";
import { FormBeside } from "../../core/forms/FormBeside.tsx";
import { TypedText } from "../../core/forms/TypedText.tsx";
import { useLastLines } from "../../core/forms/useLastLines.tsx";
import { pdfFileName, todayDashed } from "../../core/paper/fileNames.ts";
import { shareDocumentPdf } from "../../core/paper/shareDocumentPdf.ts";
import { shareExcel } from "../../core/paper/shareExcel.ts";
import type { CashBox } from "../../core/records/cash.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { todayShort } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney, formatSigned } from "../../core/values/numbers.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { savedText } from "./boxEntries.ts";
import { balanceUnit } from "./BoxSum.tsx";
import { type BoxLine, boxLines, type ChangeBoxes, withBox, withEntries } from "./cashBoxes.ts";
import { CashLedger } from "./CashLedger.tsx";
import { QuickEntry } from "./QuickEntry.tsx";
import {
  filterLines,
  lineTotals,
  statementGrid,
  type StatementFilter,
  statementPaper,
} from "./statement.ts";
import { StatementImport } from "./StatementImport.tsx";

interface CashStatementProps {
  boxes: readonly CashBox[];
  onChange: ChangeBoxes;
  /** Leads to where the first box is made. */
  onNew: () => void;
}

/** One box line by line: look something up, add a line, take it along as a file, bring a bank's own in. */
export function CashStatement({ boxes, onChange, onNew }: CashStatementProps) {
  const [chosenId, setChosenId] = useState("");
  const box = boxes.find(({ id }) => id === chosenId) ?? boxes[0];
  if (!box)
    return (
      <Group label="كشف الخزينة">
        <p>أنشئ خزنة أو بنك أو محفظة الأول من «نظرة عامة».</p>
        <PlainButton variant="secondary" onClick={onNew}>
          نظرة عامة
        </PlainButton>
      </Group>
    );
  return (
    <>
      <Chips
        label="الحساب"
        value={box.id}
        onChange={setChosenId}
        options={boxes.map(({ id, name }) => ({
          value: id,
          label: <span data-nolang="1">{name}</span>,
        }))}
      />
      <BoxStatement box={box} onChange={onChange} />
    </>
  );
}

function BoxStatement({ box, onChange }: { box: CashBox; onChange: ChangeBoxes }) {
  const [filter, setFilter] = useState<StatementFilter>({ search: "", from: "", to: "" });
  const [message, setMessage] = useState("");
  const set = (fields: Partial<StatementFilter>) => setFilter({ ...filter, ...fields });

  const applied = useDeferredValue(filter);
  const lines = useMemo(() => filterLines(boxLines(box), applied), [box, applied]);
  const totals = useMemo(() => lineTotals(lines), [lines]);
  const isFiltered = Boolean(applied.search || applied.from || applied.to);
  const { last, olderButton } = useLastLines(isFiltered ? 0 : lines.length);
  const symbol = currencySymbol(box.cur);
  const balance = cashBalance(box);

  const { id: boxId } = box;
  const text = useCallback(
    ({ entry }: BoxLine) => {
      const toggle = () =>
        onChange((boxes) =>
          withBox(boxes, boxId, (current) => ({
            ...current,
            e: current.e.map((other) =>
              other.id === entry.id ? { ...other, hl: !other.hl } : other,
            ),
          })),
        );
      return (
        <button
          type="button"
          className="tx-textbtn"
          title="اضغط لتمييز الصف"
          aria-pressed={!!entry.hl}
          onClick={toggle}
        >
          <TypedText text={entry.hl ? `★ ${entry.t}` : entry.t} />
        </button>
      );
    },
    [boxId, onChange],
  );

  const exportSheet = async () => {
    const name = `كشف-${box.name}-${new Date().toISOString().slice(0, 10)}.xls`;
    const answer = await shareExcel(name, `كشف ${box.name}`, statementGrid(box, lines));
    if (answer.text) setMessage(answer.text);
  };
  const exportPdf = async () => {
    setMessage("جاري تجهيز ملف PDF…");
    const paper = statementPaper(box, lines, applied, new Date());
    const name = pdfFileName("كشف-الخزينة", box.name, todayDashed());
    const title = `كشف الخزينة ${box.name}`;
    const { text } = await shareDocumentPdf(paper, name, title, "تعذر تجهيز الـ PDF.");
    setMessage(text);
  };
  return (
    <FormBeside
      label="حركة جديدة"
      form={
        <QuickEntry
          key={box.id}
          onAdd={(row) =>
            onChange(
              (boxes) =>
                withEntries(boxes, box.id, [{ id: newId("e"), ...row, d: row.d || todayShort() }]),
              { done: savedText(row, box) },
            )
          }
        />
      }
    >
      <Hero
        low
        label={`الرصيد ${symbol}`}
        value={
          <span className={balance < 0 ? "tx-is-out" : undefined}>{formatMoney(balance)}</span>
        }
        unit={balanceUnit(balance, symbol)}
        parts={[
          { label: "وارد", value: formatSigned(totals.inn), unit: symbol },
          { label: "صادر", value: formatSigned(totals.out), unit: symbol },
        ]}
      />
      <Group
        label="كشف الخزينة"
        heading
        actions={
          <>
            {olderButton}
            <PlainButton
              variant="secondary"
              compact
              aria-label="تصدير الكشف إكسل"
              onClick={() => void exportSheet()}
            >
              إكسل
            </PlainButton>
            <PlainButton
              variant="secondary"
              compact
              aria-label="تصدير الكشف PDF"
              onClick={() => void exportPdf()}
            >
              PDF
            </PlainButton>
          </>
        }
      >
        {message && <output>{message}</output>}
        <div className="tx-fields">
          <TextField
            label="بحث"
            type="search"
            placeholder="بحث في البيان"
            value={filter.search}
            onChange={(search) => set({ search })}
          />
          <div className="tx-fields is-pair">
            <DateRange from={filter.from} to={filter.to} onChange={set} />
          </div>
        </div>
        <CashLedger
          label="كشف الخزينة"
          lines={lines}
          last={last}
          textTitle="بيان المعاملة"
          unit={symbol}
          text={text}
          hasButtons
        />
        {lines.length === 0 && <p>مفيش حركات هنا لسه. اضغط حركة جديدة.</p>}
        <p>
          اضغط على أي صف لتمييزه بنجمة. السندات والفواتير والتحويلات بتظهر هنا لوحدها لما تختار
          الحساب وقت التسجيل، فمفيش داعي تكتبها مرتين.
        </p>
      </Group>
      <StatementImport key={box.id} box={box} onChange={onChange} />
    </FormBeside>
  );
}
