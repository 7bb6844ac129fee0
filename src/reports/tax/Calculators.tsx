import { type ReactNode, useState } from "react";

import { formatMoney, round2 } from "../../core/values/numbers.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Results } from "./TaxCard.tsx";
import { shareOf } from "./taxFigures.ts";
import { rateText, type TaxSettings, typedFigure } from "./taxSettings.ts";

interface CalculatorsProps {
  settings: TaxSettings;
  unit: string;
}

/** A typed amount times the typed rates: nothing here is kept. */
export const Calculators = ({ settings, unit }: CalculatorsProps) => (
  <>
    <PayrollTax settings={settings} unit={unit} />
    <Withholding settings={settings} unit={unit} />
    <SocialInsurance settings={settings} unit={unit} />
    <RealEstateTax settings={settings} unit={unit} />
  </>
);

interface CalculatorProps {
  title: string;
  children: ReactNode;
}

const Calculator = ({ title, children }: CalculatorProps) => (
  <section className="tx-stack">
    <h3>{title}</h3>
    {children}
  </section>
);

const result = (label: string, amount: number, unit: string, isTotal = false) => ({
  label,
  value: formatMoney(amount),
  unit,
  isTotal,
});
/** The rate beside a result: without one the result is 0 for another reason than the amount. */
const rateRow = (label: string, rate: string) => ({ label, value: rateText(rate) });

function PayrollTax({ settings, unit }: CalculatorsProps) {
  const [base, setBase] = useState("");
  return (
    <Calculator title="ضريبة المرتبات">
      <NumberField label="وعاء ضريبة المرتبات" value={base} onChange={setBase} unit={unit} />
      <Results
        rows={[
          rateRow("نسبة ضريبة المرتبات", settings.pay),
          result("ضريبة المرتبات", shareOf(typedFigure(base), settings.pay), unit, true),
        ]}
      />
    </Calculator>
  );
}

function Withholding({ settings: { wh }, unit }: CalculatorsProps) {
  const [base, setBase] = useState("");
  const [chosen, setChosen] = useState("0");
  // The list may have become shorter since.
  const place = Math.min(Number(chosen), wh.length - 1);
  const rate = wh[place]?.r ?? "";
  return (
    <Calculator title="الخصم والإضافة">
      <div className="tx-fields">
        <SelectField
          label="نوع التعامل"
          value={String(place)}
          onChange={setChosen}
          options={wh.map(({ n }, i) => ({ value: String(i), label: n || `نوع رقم ${i + 1}` }))}
        />
        <NumberField label="قيمة التعامل" value={base} onChange={setBase} unit={unit} />
      </div>
      <Results
        rows={[
          rateRow("نسبة الخصم", rate),
          result("ضريبة الخصم", shareOf(typedFigure(base), rate), unit, true),
        ]}
      />
    </Calculator>
  );
}

function SocialInsurance({ settings: { sie, sic }, unit }: CalculatorsProps) {
  const [wage, setWage] = useState("");
  const base = typedFigure(wage);
  const [employee, employer] = [shareOf(base, sie), shareOf(base, sic)];
  return (
    <Calculator title="التأمينات الاجتماعية">
      <NumberField label="الأجر التأميني" value={wage} onChange={setWage} unit={unit} />
      <Results
        rows={[
          result(`حصة العامل (${rateText(sie)})`, employee, unit),
          result(`حصة صاحب العمل (${rateText(sic)})`, employer, unit),
          result("إجمالي التأمينات", round2(employee + employer), unit, true),
        ]}
      />
    </Calculator>
  );
}

function RealEstateTax({ settings: { re, mt }, unit }: CalculatorsProps) {
  const [base, setBase] = useState("");
  const net = round2(typedFigure(base) * (1 - typedFigure(mt) / 100));
  return (
    <Calculator title="الضريبة العقارية">
      <NumberField label="القيمة الإيجارية السنوية" value={base} onChange={setBase} unit={unit} />
      <Results
        rows={[
          result(`الصافي بعد الخصم (${rateText(mt)})`, net, unit),
          result(`الضريبة العقارية (${rateText(re)})`, shareOf(net, re), unit, true),
        ]}
      />
    </Calculator>
  );
}
