import type { CSSProperties } from "react";

import { Callout } from "../../kit/Callout.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Button } from "../forms/Button.tsx";
import { DateField } from "../forms/DateField.tsx";
import { WholeNumbers } from "../forms/WholeNumbers.tsx";
import { Glyph } from "../icons/Glyph.tsx";
import { type DueForm, emptyDueForm } from "../records/due.ts";
import { currencySymbol } from "../values/currencies.ts";
import { addDays, formatDayMonthYear, parseDateThisYear } from "../values/dates.ts";
import { formatMoney } from "../values/numbers.ts";
import { EarlyReminderChoice } from "./EarlyReminderChoice.tsx";

interface DueSubFormProps {
  v: DueForm;
  /** Gets the whole form after every change. */
  onChange: (form: DueForm) => void;
  /** What is taken while no amount is typed. */
  defAmt: number;
  cur: string;
  /** The party's phone as stored; without one the form asks for it. */
  phone: string;
  /** A due to pay rather than to collect. */
  out?: boolean | undefined;
}

const quickDates: { label: string; date: (today: Date) => Date }[] = [
  { label: "بعد أسبوع", date: (today) => addDays(today, 7) },
  { label: "بعد 15 يوم", date: (today) => addDays(today, 15) },
  { label: "بعد شهر", date: (today) => addDays(today, 30) },
  { label: "آخر الشهر", date: (today) => new Date(today.getFullYear(), today.getMonth() + 1, 0) },
];

const shortAnswers = { "--tx-col": "88px" } as CSSProperties;

/** The due that goes with goods on account: one button until it is wanted. */
export function DueSubForm({ v, onChange, defAmt, cur, phone, out }: DueSubFormProps) {
  const word = out ? "سداد" : "تحصيل";
  const set = (fields: Partial<DueForm>) => onChange({ ...v, ...fields });
  if (!v.on) {
    return (
      <Button variant="secondary" wide className="tx-due-open" onClick={() => set({ on: true })}>
        <Glyph n="calendar" s={20} />
        <span>
          <b>{`+ ميعاد ${word} (تاريخ وساعة)`}</b>
          <small>بيتسجل في مواعيد التحصيل وبيظبط منبه الموبايل لوحده.</small>
        </span>
      </Button>
    );
  }
  const isUnreadable = v.d.trim() !== "" && parseDateThisYear(v.d) === null;
  const currency = currencySymbol(cur);
  return (
    <div className="tx-due">
      <div className="tx-head">
        <b className="tx-head-text">{`ميعاد ${word}`}</b>
        <Button variant="ghost" compact onClick={() => onChange({ ...emptyDueForm })}>
          إلغاء الميعاد
        </Button>
      </div>
      <div className="tx-quickpay">
        {quickDates.map(({ label, date }) => {
          const day = formatDayMonthYear(date(new Date()));
          return (
            <Button
              key={label}
              variant="secondary"
              compact
              selected={v.d === day}
              onClick={() => set({ d: day })}
            >
              {label}
            </Button>
          );
        })}
      </div>
      <div className="tx-fields">
        <DateField label={`تاريخ ال${word}`} value={v.d} onChange={(d) => set({ d })} />
        <TextField
          label="الساعة"
          aria-label="ساعة الميعاد"
          type="time"
          dir="ltr"
          value={v.tm}
          onChange={(tm) => set({ tm })}
        />
      </div>
      {isUnreadable && (
        <Callout alert tone="bad" title="التاريخ مش مفهوم. اكتبه زي 5/12 أو 5/12/2026." />
      )}
      <NumberField
        label={`المبلغ (${currency}) - لو سبته فاضي هياخد الباقي: ${formatMoney(defAmt)}`}
        value={v.amt}
        onChange={(amt) => set({ amt })}
      />
      <div style={shortAnswers}>
        <EarlyReminderChoice
          label="تذكير قبل الميعاد"
          value={v.pre}
          onChange={(pre) => set({ pre })}
        />
      </div>
      {phone ? (
        <small className="tx-soft">
          <WholeNumbers
            text={`الموبايل من الحساب: ${phone}. الرسالة للعميل بتتبعت بضغطتك من شاشة المواعيد.`}
          />
        </small>
      ) : (
        <TextField
          label="موبايل العميل (مش مسجل. هيتحفظ في الحساب)"
          type="tel"
          inputMode="tel"
          value={v.ph}
          onChange={(ph) => set({ ph })}
        />
      )}
      {!v.tm && (
        <small className="tx-soft">
          من غير ساعة هيتنبه الساعة العامة المظبوطة في إعدادات المواعيد.
        </small>
      )}
    </div>
  );
}
