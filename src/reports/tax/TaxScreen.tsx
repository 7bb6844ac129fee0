import { useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { StoredNumberField } from "../../core/forms/StoredNumberField.tsx";
import { fullDate } from "../../core/language/dayTexts.ts";
import { type Tell, underWay } from "../../core/messages.ts";
import { pdfFileName, todayDashed } from "../../core/paper/fileNames.ts";
import { shareDocumentPdf } from "../../core/paper/shareDocumentPdf.ts";
import type { Document } from "../../core/records/document.ts";
import type { Settings } from "../../core/records/settings.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { dmyToIsoDate } from "../../core/values/isoDates.ts";
import { formatMoney, formatSigned } from "../../core/values/numbers.ts";
import type { OtherSales } from "../../core/values/vocabulary.ts";
import { CopyButton } from "../../kit/CopyButton.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { bookGaps } from "../reportFrame.ts";
import { Calculators } from "./Calculators.tsx";
import { RatesForm } from "./RatesForm.tsx";
import { Results, TaxCard } from "./TaxCard.tsx";
import { type Deadline, lastMonth, taxDeadlines, taxFigures } from "./taxFigures.ts";
import { incompleteMark, taxDocument, taxSummary, taxTitle } from "./taxPaper.ts";
import { rateText, type TaxSettings, taxSettings } from "./taxSettings.ts";

interface TaxScreenProps {
  st: Pick<Settings, "tx" | "dc">;
  /** Saves the given fields alone, over the newest settings. */
  onSave: (fields: Partial<TaxSettings>) => void;
  docs: readonly Document[];
  /** The cashier sold something: his sales are no invoices. */
  otherSales: OtherSales;
  /** A store could not be read. */
  isIncomplete: boolean;
  onMsg: Tell;
}

type Card = "vat" | "profit" | "dates" | "calc" | "rates" | "summary";

const months = Array.from({ length: 12 }, (_, i) => ({
  value: String(i + 1),
  label: String(i + 1),
}));

/** What the taxes come to, as guidance: from recorded invoices and from the rates that the user typed. */
export function TaxScreen(props: TaxScreenProps) {
  const { st, onSave, docs, otherSales, isIncomplete, onMsg } = props;
  const [openCard, setOpenCard] = useState<Card>();
  const [at, setAt] = useState(lastMonth);
  const settings = taxSettings(st);
  const currency = st.dc || "EGP";
  const unit = currencySymbol(currency);
  const figures = useMemo(
    () => taxFigures(docs, currency, taxSettings({ tx: st.tx }), at),
    [docs, currency, st.tx, at],
  );
  const years = useMemo(() => yearsOf(docs), [docs]);
  const notes = [...bookGaps({ isIncomplete, otherSales }), ...figures.gaps];
  const paper = { currency, settings, at, figures, notes };

  const sendPdf = async () => {
    onMsg(underWay("جاري تجهيز الملف…"));
    const name = pdfFileName("ملخص-الاقرار-الضريبي", at.year, todayDashed());
    onMsg(await shareDocumentPdf(taxDocument(paper), name, taxTitle));
  };
  const card = (id: Card) => ({
    isOpen: openCard === id,
    onToggle: () => setOpenCard(openCard === id ? undefined : id),
  });
  const money = (label: string, amount: number, isTotal = false) => ({
    label,
    value: formatSigned(amount),
    unit,
    isTotal,
  });
  const { sales, purchases, vat } = figures;
  const isCompany = settings.ent === "co";
  const netLabel = vat < 0 ? "الصافي (رصيد دائن)" : "الصافي المستحق";
  return (
    <>
      <Hero
        low
        label={`ضريبة القيمة المضافة - شهر ${at.month}/${at.year}: ${vat < 0 ? "رصيد دائن" : "مستحق"}`}
        value={formatMoney(vat)}
        unit={unit}
        parts={[
          {
            label: `الضريبة التقديرية على الأرباح${incompleteMark(figures)}`,
            value: formatMoney(figures.tax),
          },
        ]}
      />
      <div className="tx-tax-row ac-noprint">
        <SelectField
          label="السنة"
          value={at.year}
          onChange={(year) => setAt({ ...at, year })}
          options={years.map((year) => ({ value: year, label: year }))}
        />
        <SelectField
          label="شهر القيمة المضافة"
          value={at.month}
          onChange={(month) => setAt({ ...at, month })}
          options={months}
        />
      </div>
      {notes.map((note) => (
        <p key={note}>{note}</p>
      ))}
      <p className="tx-soft">
        مش مؤكد: اكتب النسبة من مصدر رسمي (مصلحة الضرائب أو التأمينات). مفيش رقم جاهز هنا عشان ما
        نغلطش.
      </p>
      <TaxCard
        title="ضريبة القيمة المضافة"
        small="من فواتير البيع والشراء المسجلة"
        {...card("vat")}
      >
        <Results
          rows={[
            money(`المبيعات (${sales.n} مستند)`, sales.base),
            money("ضريبة المبيعات", sales.tax),
            money(`المشتريات (${purchases.n} مستند)`, purchases.base),
            money("ضريبة المشتريات", purchases.tax),
            { label: netLabel, value: formatMoney(vat), unit, isTotal: true },
          ]}
        />
      </TaxCard>
      <TaxCard
        title="الأرباح التقديرية وضريبتها"
        small={isCompany ? `شركة ${rateText(settings.pr)}` : "فرد بالشرائح"}
        {...card("profit")}
      >
        <StoredNumberField
          label="مصروفات أخرى مكتوبة بيدك"
          value={settings.oth}
          onCommit={(oth) => onSave({ oth })}
          unit={unit}
        />
        <Results
          rows={[
            money("مبيعات قبل الضريبة", figures.yearSales),
            money("مشتريات قبل الضريبة", figures.yearPurchases),
            money("مصروفات أخرى مكتوبة بيدك", figures.others),
            money("الربح التقديري", figures.profit, true),
            ...figures.rows.map(({ rate, amount, tax }, i) =>
              money(`شريحة فرد ${i + 1}: ${formatMoney(amount)} × ${rate}%`, tax),
            ),
            {
              label: "الضريبة التقديرية على الأرباح",
              value: formatMoney(figures.tax) + incompleteMark(figures),
              unit,
              isTotal: true,
            },
          ]}
        />
        {!figures.isComplete && (
          <p className="tx-is-out">
            الشرائح ناقصة: الربح أكبر من آخر شريحة ليها نهاية، فالضريبة دي أقل من الحقيقي. كمّل
            الشرائح في «النسب».
          </p>
        )}
      </TaxCard>
      <TaxCard
        title="مواعيد الإقرارات"
        small="إقرارات وتوريدات، والباقي على كل واحد"
        {...card("dates")}
      >
        <Rows>
          {taxDeadlines().map((deadline) => (
            <DeadlineRow key={deadline.label} {...deadline} />
          ))}
        </Rows>
      </TaxCard>
      <TaxCard title="حاسبات" small="مرتبات، خصم وإضافة، تأمينات، عقارية" {...card("calc")}>
        <Calculators settings={settings} unit={unit} />
      </TaxCard>
      <TaxCard title="النسب" small="النسب المستخدمة في الحساب (قابلة للتعديل)" {...card("rates")}>
        <RatesForm settings={settings} onChange={onSave} />
      </TaxCard>
      <TaxCard title={taxTitle} small="تنسخه أو تطلعه PDF" {...card("summary")}>
        {taxSummary(paper)
          .split("\n")
          .map((line) => (
            <p key={line}>{line}</p>
          ))}
        <ol className="tx-steps">
          <li>راجع النسب والمواعيد مع القانون الحالي ومع محاسبك.</li>
          <li>انسخ الملخص أو طلّعه PDF.</li>
          <li>انقل الأرقام بنفسك لبوابة الضرائب. البرنامج لا يقدم الإقرار ولا يدخل على البوابة.</li>
        </ol>
        <div className="tx-actions">
          <Button onClick={() => void sendPdf()}>مشاركة PDF</Button>
          <CopyButton text={() => [taxSummary(paper), ...notes].join("\n")}>نسخ الملخص</CopyButton>
        </div>
      </TaxCard>
    </>
  );
}

function DeadlineRow({ label, frequency, date, days }: Deadline) {
  return (
    <Row
      title={label}
      small={
        date ? (
          <>
            {frequency}
            {" · "}
            <span data-nolang="1">{fullDate(date)}</span>
          </>
        ) : (
          frequency
        )
      }
      end={
        days !== undefined && (
          <Tag tone={days === 0 ? "out" : days <= 7 ? "wait" : undefined}>
            {days === 0 ? "آخر يوم النهاردة" : `باقي ${days} يوم`}
          </Tag>
        )
      }
    />
  );
}

/** Of the invoices, and those of last month and today. */
function yearsOf(documents: readonly Document[]): string[] {
  const years = new Set([lastMonth().year, String(new Date().getFullYear())]);
  for (const { d } of documents) {
    const iso = dmyToIsoDate(d);
    if (iso) years.add(iso.slice(0, 4));
  }
  return [...years].sort().reverse();
}
