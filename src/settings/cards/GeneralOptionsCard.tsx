import { type CSSProperties, useState } from "react";

import type { Tell } from "../../core/messages.ts";
import type { Settings } from "../../core/records/settings.ts";
import { currencyName, currencyOptions } from "../../core/values/currencies.ts";
import { Callout } from "../../kit/Callout.tsx";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { type ChangeSettings, readOverdueDays, readVat } from "../settingsRules.ts";

interface GeneralOptionsCardProps {
  st: Settings;
  onSave: ChangeSettings;
  onMsg: Tell;
}

// Three currencies side by side on a phone.
const shortAnswers = { "--tx-col": "88px" } as CSSProperties;

export function GeneralOptionsCard({ st, onSave, onMsg }: GeneralOptionsCardProps) {
  const [openedWith] = useState(st.bc);
  const [vatText, setVatText] = useState(String(st.vat));
  const [daysText, setDaysText] = useState(String(st.od));
  const save = (fields: Partial<Settings>, done?: string) =>
    onSave((settings) => ({ ...settings, ...fields }), { done, forMs: 2500 });

  const saveBase = (code: string) => {
    if (code === "USD") save({ bc: code }, "العملة الأساسية: الدولار");
    else if (save({ bc: code }))
      onMsg(`تأكد إنك مسجل سعر ${currencyName(code)} مقابل الدولار في أسعار الصرف`);
  };
  const saveVat = () => {
    const vat = readVat(vatText);
    if (vat === undefined) return onMsg("اكتب نسبة من 0 إلى 100");
    return save({ vat }, "تم حفظ نسبة الضريبة");
  };
  const saveDays = () => {
    const od = readOverdueDays(daysText);
    if (od === undefined) return onMsg("اكتب عدد أيام من 1 إلى 365");
    return save({ od }, "تم الحفظ");
  };
  // Up to six answers stand in sight.
  const BaseCurrency = currencyOptions.length > 6 ? SelectField : ChoiceRow;
  return (
    <Group label="خيارات عامة" heading>
      <div style={shortAnswers}>
        <BaseCurrency
          label="العملة الأساسية (إجماليات لوحة المتابعة والتقارير)"
          value={st.bc || "EGP"}
          onChange={saveBase}
          options={currencyOptions}
        />
      </div>
      {st.bc !== openedWith && (
        <Callout tone="note" title="تنبيه">
          الكاشير وأسعار بيع الأصناف بقت بالعملة دي كمان، من غير تحويل.
        </Callout>
      )}
      <div className="tx-fields">
        <div className="tx-stack">
          <NumberField
            label="ضريبة القيمة المضافة % (الكاشير)"
            unit="%"
            value={vatText}
            onChange={setVatText}
          />
          <PlainButton variant="secondary" disabled={isUnclearNumber(vatText)} onClick={saveVat}>
            حفظ نسبة الضريبة
          </PlainButton>
        </div>
        <div className="tx-stack">
          <NumberField
            label="حد التأخير بالأيام (للتنبيه في لوحة المتابعة)"
            inputMode="numeric"
            unit="يوم"
            value={daysText}
            onChange={setDaysText}
          />
          <PlainButton variant="secondary" disabled={isUnclearNumber(daysText)} onClick={saveDays}>
            حفظ
          </PlainButton>
        </div>
      </div>
    </Group>
  );
}
