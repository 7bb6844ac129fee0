import { type ReactNode, useMemo, useRef, useState } from "react";

import type { CashBox } from "../../core/records/cash.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { withYear } from "../../core/values/dates.ts";
import { firstNames } from "../../core/values/firstNames.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { readFileBytes } from "../../import/readers/readFileBytes.ts";
import { readSheets } from "../../import/readers/readSheets.ts";
import { FileButton } from "../../kit/FileButton.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Table } from "../../kit/Table.tsx";
import { type ChangeBoxes, withEntries } from "./cashBoxes.ts";
import {
  compareWithBox,
  readStatementRows,
  type StatementFault,
  type StatementRow,
} from "./statementImport.ts";

interface StatementImportProps {
  /** Mount it afresh for another box: what was read for one never lands in another. */
  box: CashBox;
  onChange: ChangeBoxes;
}

const faultTexts: Record<StatementFault, string> = {
  empty: "الملف فاضي.",
  headings:
    "مش لاقي عناوين الأعمدة (التاريخ، بيان المعاملة، وارد، صادر). اتأكد إن الصف الأول فيه العناوين دي.",
  description: "مش لاقي عمود التاريخ أو بيان المعاملة.",
  rows: "مفيش صفوف مفهومة (تاريخ + بيان + مبلغ).",
};

const previewRows = 8;

/** The movements of a bank's own file: shown first, then added, without those the box holds already. */
export function StatementImport({ box, onChange }: StatementImportProps) {
  const [message, setMessage] = useState<ReactNode>("");
  const [file, setFile] = useState<{ name: string; rows: StatementRow[]; others: string[] }>();
  const [isSure, setIsSure] = useState(false);
  const newestChoice = useRef<File>(undefined);

  const show = (text: ReactNode, next?: typeof file) => {
    setMessage(text);
    setFile(next);
    setIsSure(false);
  };
  const read = async ([chosen]: File[]) => {
    if (!chosen) return;
    newestChoice.current = chosen;
    show("");
    const reading = await readFileBytes(chosen)
      .then((bytes) => readSheets(bytes, chosen.name))
      .then(readStatementRows)
      .catch(() => undefined);
    if (newestChoice.current !== chosen) return; // a smaller file, chosen later, was read sooner
    if (!reading) show("تعذرت قراءة الملف. جرّب xlsx أو xls أو csv.");
    else if (reading.ok) show("", { name: chosen.name, ...reading });
    else show(faultTexts[reading.reason]);
  };

  const compared = useMemo(() => file && compareWithBox(file.rows, box), [file, box]);
  const duplicates = compared ? compared.marked.length - compared.fresh.length : 0;
  const add = () => {
    if (!compared) return;
    if (!isSure) {
      setIsSure(true);
      return;
    }
    const { fresh } = compared;
    const entries = fresh.map(({ d, t, inn, out }) => ({
      id: newId("e"),
      d: withYear(d, new Date()),
      t,
      inn,
      out,
    }));
    if (!onChange((boxes) => withEntries(boxes, box.id, entries))) return;
    show(
      <>
        {`اتضافت ${fresh.length} حركة في «`}
        <span data-nolang="1">{box.name}</span>»{duplicates > 0 && ` وتم تخطي ${duplicates} مكررة`}.
      </>,
    );
  };
  const symbol = currencySymbol(box.cur);
  const positive = (amount: number) =>
    amount > 0 && <bdi className="tx-n">{formatMoney(amount)}</bdi>;
  return (
    <Group
      label={
        file ? (
          <>
            {"معاينة الاستيراد من «"}
            <bdi data-nolang="1">{file.name}</bdi>»
          </>
        ) : (
          "استيراد كشف من ملف"
        )
      }
      heading
      className="ac-noprint"
    >
      {message && <output>{message}</output>}
      {compared && (
        <>
          <p>
            {`${compared.marked.length} صف مفهوم: ${compared.fresh.length} جديد`}
            {duplicates > 0 && ` و${duplicates} مكرر هيتخطى`}
            {". وارد "}
            <Sum value={formatMoney(compared.inn)} unit={symbol} />
            {" وصادر "}
            <Sum value={formatMoney(compared.out)} unit={symbol} />
            {". هتتضاف كحركات في «"}
            <span data-nolang="1">{box.name}</span>
            {"» بس، ومش هتتسجل على حسابات العملاء، ومفيش حاجة بتتعدل في الموجود."}
          </p>
          <Table
            label="معاينة الاستيراد"
            columns={[
              { title: "بيان المعاملة" },
              { title: "التاريخ" },
              { title: "وارد", num: true },
              { title: "صادر", num: true },
            ]}
            rows={compared.marked.slice(0, previewRows).map(({ d, t, inn, out, held }, index) => ({
              key: String(index),
              cells: [
                held ? <del data-nolang="1">{t}</del> : <span data-nolang="1">{t}</span>,
                <bdi key="date" className="tx-n">
                  {d}
                </bdi>,
                positive(inn),
                positive(out),
              ],
            }))}
          />
          {file && file.others.length > 0 && (
            <p>
              اتقرت ورقة واحدة بس. لو عايز الباقي، احفظ كل ورقة في ملف لوحدها:{" "}
              <bdi data-nolang="1">{firstNames(file.others)}</bdi>
            </p>
          )}
          {compared.doubt && (
            <p>
              {compared.doubt.text} <bdi data-nolang="1">{compared.doubt.of}</bdi>
            </p>
          )}
          {isSure && <p>{`متأكد؟ هتضيف ${compared.fresh.length} حركة دلوقتي.`}</p>}
        </>
      )}
      <div className="tx-actions">
        {compared && (
          <>
            <PlainButton disabled={compared.fresh.length === 0} onClick={add}>
              {isSure ? "تأكيد وإضافة" : "إضافة الحركات"}
            </PlainButton>
            <PlainButton variant="secondary" onClick={() => show("")}>
              إلغاء
            </PlainButton>
          </>
        )}
        <FileButton
          variant={compared ? "ghost" : "secondary"}
          accept=".xlsx,.xlsm,.xls,.csv"
          onFiles={(files) => void read(files)}
        >
          استيراد من إكسل
        </FileButton>
      </div>
    </Group>
  );
}
