import { useCallback, useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import type { Answer } from "../../core/records/change.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import {
  baseCurrency,
  currencyName,
  currencyNames,
  currencyOptions,
  currencySymbol,
} from "../../core/values/currencies.ts";
import { parseDayMonth } from "../../core/values/dates.ts";
import { formatCount, formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { matchPartyByName } from "../../core/values/textKeys.ts";
import { Callout } from "../../kit/Callout.tsx";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber, unclearNumberText } from "../../kit/unclearNumber.ts";
import { CurrencyWarning } from "../CurrencyWarning.tsx";
import { Note } from "../Note.tsx";
import { hasNumber, type PaperKind, type PostedPaper } from "./captureEntries.ts";
import {
  bestStockMatch,
  type CaptureLine,
  emptyLine,
  hasUnclearNumber,
  isFilled,
  linesSum,
  nameClass,
} from "./captureLines.ts";
import { paperKinds } from "./paperKinds.ts";
import { PaperLine } from "./PaperLine.tsx";
import type { PaperReading } from "./readPaper.ts";

export type CaptureTarget = { id: string } | { name: string; cur: string; sup: boolean };

interface CaptureReviewProps {
  /** Mount it afresh for another paper. */
  paper: PaperReading;
  /** Why it was not posted at once. */
  reasons: readonly string[];
  /** Address of the photo. */
  photo: string;
  kind: PaperKind;
  onKind: (kind: PaperKind) => void;
  parties: readonly Party[];
  inv: readonly StockItem[];
  /** `told` says what was done. */
  onPost: (target: CaptureTarget, paper: PostedPaper, told: string) => Answer;
  onCancel: () => void;
}

export interface KeyedLine extends CaptureLine {
  key: number;
}

let lastKey = 0;
const keyed = (line: CaptureLine): KeyedLine => ({ ...line, key: ++lastKey });

/** From here on a read name is taken for that of the stock item which begins with it or holds it. */
const surelyMeant = 90;

function readLines({ items }: PaperReading, inv: readonly StockItem[]): KeyedLine[] {
  const named = items.map((line) => {
    const match = bestStockMatch(line.n, inv);
    return match && match.score >= surelyMeant ? { ...line, n: match.item.name } : line;
  });
  return (named.length > 0 ? named : [emptyLine]).map(keyed);
}

/** What was read, field by field, beside the photo. */
export function CaptureReview(props: CaptureReviewProps) {
  const { paper, reasons, photo, kind, onKind, parties, inv, onPost, onCancel } = props;
  const [name, setName] = useState(paper.name);
  const [pid, setPid] = useState(() => matchPartyByName(paper.name, parties));
  const [sup, setSup] = useState(kind !== "out" && /مورد|supplier/i.test(paper.name));
  const [d, setDate] = useState(paper.d);
  const [no, setNo] = useState(paper.no);
  const [cur, setCur] = useState(paper.cur);
  const [lines, setLines] = useState(() => readLines(paper, inv));
  const [total, setTotal] = useState(paper.tot);
  const [refusal, setRefusal] = useState("");
  const [isLarge, setIsLarge] = useState(false);

  const changeLine = useCallback(
    (key: number, change: (line: KeyedLine) => KeyedLine | undefined) =>
      setLines((now) => now.flatMap((line) => (line.key === key ? (change(line) ?? []) : line))),
    [],
  );
  const stockNames = useMemo(() => inv.map((item) => item.name), [inv]);

  const party = findRecord(parties, pid);
  const isSupplier = party ? party.k === "s" : sup;
  const knownCur = Object.hasOwn(currencyNames, cur) ? cur : "";
  const accountCur = party?.cur ?? (knownCur || baseCurrency);
  const filled = lines.filter(isFilled);
  const sum = linesSum(lines);
  const paperTotal = typedAmount(total);
  const classes = filled.map((line) => nameClass(line.n, bestStockMatch(line.n, inv)));
  const countOf = (wanted: (typeof classes)[number]) =>
    classes.filter((one) => one === wanted).length;
  const missing =
    (!party && !name.trim() && "اختار الحساب أو اكتب اسمه") ||
    (filled.length === 0 && !(paperTotal > 0) && "اكتب بند أو إجمالي الورقة") ||
    (isUnclearNumber(total) || lines.some(hasUnclearNumber) ? unclearNumberText : "");
  const count = Math.max(1, filled.length);

  const post = () => {
    const target = party ? { id: party.id } : { name: name.trim(), sup, cur: accountCur };
    const posted = { kind, d, no, lines, total, isSupplier };
    const told = `تم تسجيل ${formatCount(count)} حركة في حساب ${party?.name ?? name.trim()}`;
    const answer = onPost(target, posted, told);
    if (!answer.ok) setRefusal(answer.reason);
  };

  return (
    <div className="tx-cols">
      <div className="tx-stack">
        {reasons.length > 0 && (
          <Callout title="محتاج تأكيدك قبل التسجيل">
            {reasons.map((reason) => (
              <p key={reason}>{reason}</p>
            ))}
          </Callout>
        )}
        <Section label="راجع البيانات قبل التسجيل" heading>
          {paper.notes && (
            <Callout title="ملاحظة من القراءة" tone="note">
              {paper.notes}
            </Callout>
          )}
          <ChoiceRow label="نوع الورقة" value={kind} onChange={onKind} options={paperKinds} />
          <PartyPicker
            label={party ? (isSupplier ? "المورد" : "العميل") : "اختار الحساب (أو أنشئ جديد تحت)"}
            parties={parties}
            value={pid}
            onChange={setPid}
            pre={[{ value: "", label: `حساب جديد: ${name.trim() || "لم يتم التعرف"}` }]}
          />
          {!party && (
            <>
              <TextField label="اسم الحساب الجديد" value={name} onChange={setName} />
              <ChoiceRow
                label="نوعه"
                value={sup ? "s" : "c"}
                onChange={(side) => setSup(side === "s")}
                options={[
                  { value: "c", label: "عميل" },
                  { value: "s", label: "مورد" },
                ]}
              />
              <ChoiceRow
                label="عملة الحساب"
                value={accountCur}
                onChange={setCur}
                options={currencyOptions}
              />
            </>
          )}
          <CurrencyWarning read={knownCur} party={party} />
          <div className="tx-fields is-pair">
            <DateField label="التاريخ" value={d} onChange={setDate} read={parseDayMonth} />
            <TextField label="رقم الورقة" value={no} onChange={setNo} />
          </div>
          {party && hasNumber(party, no) && (
            <Note isWarning>
              {`في حركة بنفس رقم الورقة (${no.trim()}) على الحساب ده. اتأكد إنها مش مسجلة قبل كده.`}
            </Note>
          )}
          {!d.trim() && <Note>مفيش تاريخ اتقرا: اكتبه.</Note>}
          {!no.trim() && <Note>مفيش رقم ورقة اتقرا (اختياري).</Note>}
        </Section>
        <Section
          label="البنود"
          heading
          actions={
            <span className="tx-read-tags">
              <Tag>{`بنود اتقرت: ${formatCount(filled.length)}`}</Tag>
              {countOf("matched") > 0 && (
                <Tag tone="in">{`مطابقة للمخزن: ${formatCount(countOf("matched"))}`}</Tag>
              )}
              {countOf("suggestion") > 0 && (
                <Tag tone="wait">{`اقتراح اسم: ${formatCount(countOf("suggestion"))}`}</Tag>
              )}
              {countOf("new") > 0 && (
                <Tag tone="info">{`صنف جديد: ${formatCount(countOf("new"))}`}</Tag>
              )}
            </span>
          }
        >
          <ul className="tx-rows tx-read">
            {lines.map((line, index) => (
              <PaperLine
                key={line.key}
                line={line}
                number={index + 1}
                inv={inv}
                stockNames={stockNames}
                onChange={changeLine}
              />
            ))}
          </ul>
          <Button variant="secondary" onClick={() => setLines([...lines, keyed(emptyLine)])}>
            <Glyph n="plus" />
            إضافة بند
          </Button>
          <NumberField
            label="إجمالي الورقة (للمراجعة)"
            value={total}
            onChange={setTotal}
            unit={currencySymbol(accountCur)}
          />
          {filled.length > 0 && paperTotal > 0 && Math.abs(sum - paperTotal) > 0.5 && (
            <Callout title="الإجماليات مش متطابقة">
              {`مجموع البنود ${formatMoney(sum)} وإجمالي الورقة ${formatMoney(paperTotal)}. راجع قبل التسجيل.`}
            </Callout>
          )}
          {paper.nums.length > 0 && (
            <div className="tx-read-numbers">
              {paper.nums.map((number) => (
                <button
                  key={number}
                  type="button"
                  className="tx-chip"
                  onClick={() => setTotal(String(number))}
                >
                  <bdi className="tx-n">{number}</bdi>
                </button>
              ))}
            </div>
          )}
          <p>
            <span>
              {isSupplier ? "هيتسجل دائن (له) وبضاعة واردة" : "هيتسجل مدين (عليه) وبضاعة صادرة"}
            </span>
            <span>، والمخزون مايتغيرش</span>
            {" - "}
            <span>{`${formatCount(count)} حركة`}</span>
            {" - "}
            {"بعملة "}
            <span>{currencyName(accountCur)}</span>
            {filled.length > 0 && (
              <>
                {" - "}
                {"المجموع "}
                <Sum value={formatMoney(sum)} unit={currencySymbol(accountCur)} />
              </>
            )}
          </p>
          <details className="tx-fold">
            <summary>النص المقروء من الصورة</summary>
            <pre className="tx-anywhere" dir="auto" data-nolang="1">
              {paper.raw || "لم يتم قراءة نص"}
            </pre>
          </details>
        </Section>
      </div>
      <aside className="tx-stack is-stuck">
        {photo && (
          <figure className={isLarge ? "tx-photo is-large" : "tx-photo"}>
            <img src={photo} alt="الورقة" />
            <Button variant="secondary" compact onClick={() => setIsLarge(!isLarge)}>
              {isLarge ? "صغّر الصورة" : "كبّر الصورة"}
            </Button>
          </figure>
        )}
        {refusal && (
          <Callout title="مشكلة" alert>
            {refusal}
          </Callout>
        )}
        <div className="tx-paybar">
          <MissingNote text={missing} />
          <div>
            <small>
              <span>{isSupplier ? "دائن (له)" : "مدين (عليه)"}</span>
              {" · "}
              <span>{`${formatCount(count)} حركة`}</span>
            </small>
            <b>
              <Sum
                value={formatMoney(filled.length > 0 ? sum : paperTotal)}
                unit={currencySymbol(accountCur)}
              />
            </b>
          </div>
          <Button variant="ghost" onClick={onCancel}>
            إلغاء
          </Button>
          <Button disabled={missing !== ""} onClick={post}>
            تسجيل في الحساب
          </Button>
        </div>
      </aside>
    </div>
  );
}
