import { useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { BalanceText } from "../../core/forms/BalanceText.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { NewBar } from "../../core/forms/NewBar.tsx";
import { NoBoxNote } from "../../core/forms/NoBoxNote.tsx";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import { EarlyReminderChoice } from "../../core/pickers/EarlyReminderChoice.tsx";
import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import type { Party } from "../../core/records/party.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { ChangeDues } from "./dueChanges.ts";
import { instalmentSchedule } from "./instalments.ts";
import {
  duesOfForm,
  emptyNewDue,
  lacksDownPayment,
  lacksSale,
  missingInDue,
  type NewDueTexts,
  withoutSaved,
  withParty,
} from "./newDue.ts";

interface NewDueProps {
  parties: readonly Party[];
  setDues: ChangeDues;
  setPhone: (partyId: string, phone: string) => boolean;
  /** Something else on the screen is being worked on. */
  isQuiet: boolean;
}

const kinds = [
  { value: "o", label: "موعد واحد" },
  { value: "i", label: "بيع بالتقسيط" },
];
const directions: { value: NewDueTexts["dir"]; label: string }[] = [
  { value: "in", label: "لينا (هنحصّل)" },
  { value: "out", label: "علينا (هندفع)" },
];
const rhythms: { value: NewDueTexts["every"]; label: string }[] = [
  { value: "m", label: "شهريًا" },
  { value: "w", label: "أسبوعيًا" },
];

/** Makes a due, or all those of a sale in instalments. What is typed stays while the form is closed. */
export function NewDue({ parties, setDues, setPhone, isQuiet }: NewDueProps) {
  const [isOpen, setIsOpen] = useState(false);
  const [texts, setTexts] = useState(emptyNewDue);
  const set = (fields: Partial<NewDueTexts>) => setTexts({ ...texts, ...fields });
  const party = findRecord(parties, texts.party);
  const { isPlan } = texts;
  useBackClose(isOpen, () => setIsOpen(false));

  if (!isOpen)
    return <NewBar label="+ موعد جديد" isQuiet={isQuiet} onNew={() => setIsOpen(true)} />;

  const add = () => {
    if (!party) return;
    const phone = texts.ph.trim();
    const added = duesOfForm(texts, party, { now: Date.now(), newId });
    const along = isPlan
      ? { done: `اتعمل جدول التقسيط: ${added.length} قسط.`, forMs: 3000 }
      : { done: "تمت إضافة الموعد.", forMs: 2500 };
    if (!setDues((dues) => [...dues, ...added], along)) return;
    // Refused, it says so in the place of the good news.
    if (phone && phone !== (party.ph ?? "")) setPhone(party.id, phone);
    setTexts(withoutSaved(texts));
    setIsOpen(false);
  };
  const unit = party && currencySymbol(party.cur);
  const missing = missingInDue(texts, party);
  return (
    <div ref={showForm}>
      <Group label="موعد جديد" heading className="tx-due-form">
        <PartyPicker
          label="العميل أو المورد"
          parties={parties}
          value={texts.party}
          onChange={(id) => setTexts(withParty(texts, findRecord(parties, id)))}
          sup="suffix"
        />
        {party && (
          <small className="tx-soft">
            {"رصيده دلوقتي: "}
            <BalanceText party={party} />
          </small>
        )}
        <TextField
          label="رقم تليفون العميل (للاتصال والواتساب)"
          type="tel"
          inputMode="tel"
          readOnly={Boolean(party?.ph) && !hasRight("del")}
          value={texts.ph}
          onChange={(ph) => set({ ph })}
        />
        <ChoiceRow
          label="نوع الموعد"
          value={isPlan ? "i" : "o"}
          onChange={(kind) => set(kind === "i" ? { isPlan: true, dir: "in" } : { isPlan: false })}
          options={kinds}
        />
        {!isPlan && (
          <ChoiceRow
            label="الاتجاه"
            value={texts.dir}
            onChange={(dir) => set({ dir })}
            options={directions}
          />
        )}
        <div className="tx-fields">
          <NumberField
            label={
              <>
                {isPlan ? "إجمالي البيع" : "المبلغ"}
                {unit && (
                  <>
                    {" ("}
                    <span>{unit}</span>)
                  </>
                )}
              </>
            }
            value={texts.amt}
            onChange={(amt) => set({ amt })}
          />
          <DateField
            label={isPlan ? "تاريخ أول قسط" : "تاريخ الموعد"}
            value={texts.due}
            onChange={(due) => set({ due })}
          />
        </div>
        {isPlan && (
          <>
            <div className="tx-fields is-pair">
              <NumberField
                label="المقدم (اختياري)"
                value={texts.down}
                onChange={(down) => set({ down })}
              />
              <NumberField
                label="عدد الأقساط"
                inputMode="numeric"
                value={texts.count}
                onChange={(count) => set({ count })}
              />
            </div>
            <ChoiceRow
              label="كل كام"
              value={texts.every}
              onChange={(every) => set({ every })}
              options={rhythms}
            />
            <PlanPreview texts={texts} party={party} unit={unit ?? ""} />
          </>
        )}
        <TextField
          label="ساعة التنبيه (اختياري، لو فاضية بتاخد الساعة العامة)"
          aria-label="ساعة التنبيه"
          type="time"
          dir="ltr"
          value={texts.tm}
          onChange={(tm) => set({ tm })}
        />
        <EarlyReminderChoice
          label="تذكير قبل الموعد"
          value={texts.pre}
          onChange={(pre) => set({ pre })}
        />
        <TextField label="ملاحظة (اختياري)" value={texts.note} onChange={(note) => set({ note })} />
        <div className="tx-actions tx-form-end">
          <PlainButton disabled={missing !== ""} onClick={add}>
            {isPlan ? "إنشاء جدول التقسيط" : "إضافة الموعد"}
          </PlainButton>
          <PlainButton variant="ghost" onClick={() => setIsOpen(false)}>
            إلغاء
          </PlainButton>
          <MissingNote text={missing} />
        </div>
      </Group>
    </div>
  );
}

/** The button that opened it may stand far above. */
const showForm = (form: HTMLElement | null) => form?.scrollIntoView({ block: "start" });

interface PlanPreviewProps {
  texts: NewDueTexts;
  party: Party | undefined;
  unit: string;
}

function PlanPreview({ texts, party, unit }: PlanPreviewProps) {
  const lines = instalmentSchedule(texts);
  const first = lines[0];
  const down = typedAmount(texts.down);
  if (!first)
    return (
      <p>
        اكتب إجمالي البيع وتاريخ أول قسط وعدد الأقساط (المقدم لازم يكون أقل من الإجمالي) وهيظهر الجدول.
      </p>
    );
  return (
    <div className="tx-due-plan">
      <b>
        {`${lines.length} قسط × `}
        <bdi>{`${formatMoney(first.amt)} ${unit}`}</bdi>
      </b>
      <small className="tx-soft">
        {`أول قسط ${first.due}`}
        {" · "}
        {`آخر قسط ${lines.at(-1)?.due}`}
        {down > 0 && (
          <>
            {" · "}
            {`المقدم ${formatMoney(down)} مخصوم من الإجمالي`}
          </>
        )}
      </small>
      {party && lacksSale(texts, party) ? (
        <small className="tx-is-wait">
          دي مواعيد بس. لو البيعة مش متسجلة، اكتب بيها فاتورة بيع.
        </small>
      ) : (
        party && lacksDownPayment(texts, party) && <NoBoxNote />
      )}
    </div>
  );
}
