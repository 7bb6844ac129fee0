import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { useFormOfDay } from "../../core/forms/useFormOfDay.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { Tell } from "../../core/messages.ts";
import type { CashBox } from "../../core/records/cash.ts";
import { currencyName } from "../../core/values/currencies.ts";
import { parseDayMonth, todayShort } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { expenseCategories } from "../../core/values/vocabulary.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { type EntryKind, savedText, typedEntry } from "./boxEntries.ts";
import { type ChangeBoxes, withEntries } from "./cashBoxes.ts";
import { QuickBatch } from "./QuickBatch.tsx";

const kinds: { value: EntryKind; label: string }[] = [
  { value: "in", label: "وارد / قبض" },
  { value: "out", label: "مصروف / صرف" },
];
const categoryOptions = [
  { value: "", label: "غير مصروف عام" },
  ...expenseCategories.map((category) => ({ value: category, label: category })),
];

const emptyForm = () => ({
  kind: "out" as EntryKind,
  date: todayShort(),
  text: "",
  amount: "",
  category: "",
  phone: "",
});

interface CashEntryFormProps {
  box: CashBox;
  onChange: ChangeBoxes;
  onMsg: Tell;
}

/** The next entry of a box, one by one or a whole batch. */
export function CashEntryForm({ box, onChange, onMsg }: CashEntryFormProps) {
  const [form, setForm] = useFormOfDay(emptyForm);
  const [isBatchOpen, setIsBatchOpen] = useState(false);
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });

  const draft = {
    k: form.kind,
    d: form.date.trim(),
    t: form.text.trim(),
    a: typedAmount(form.amount),
    cat: form.kind === "out" ? form.category : "",
  };
  const missing = (!draft.t && "اكتب البيان الأول.") || (draft.a === 0 ? "اكتب المبلغ." : "");
  const add = () => {
    const phone = form.phone.trim();
    const t = phone ? `${draft.t} · موبايل ${phone}` : draft.t;
    const entry = typedEntry({ ...draft, t }, newId);
    if (onChange((boxes) => withEntries(boxes, box.id, [entry]), { done: savedText(entry, box) }))
      set({ text: "", amount: "", phone: "" });
  };
  return (
    <Group label="حركة جديدة" heading className="ac-noprint">
      <ChoiceRow
        label="نوع الحركة"
        value={form.kind}
        onChange={(kind) => set({ kind })}
        options={kinds}
      />
      <div className="tx-fields">
        <DateField
          label="التاريخ"
          value={form.date}
          onChange={(date) => set({ date })}
          read={parseDayMonth}
        />
        {!isBatchOpen && (
          <>
            <TextField
              label="البيان"
              placeholder="مثال: نولون شحن، عمال، تحصيل"
              value={form.text}
              onChange={(text) => set({ text })}
            />
            {box.ty === "wallet" && (
              <TextField
                label="رقم موبايل المستلم / المرسل (اختياري)"
                type="tel"
                placeholder="01xxxxxxxxx"
                value={form.phone}
                onChange={(phone) => set({ phone })}
              />
            )}
            <NumberField
              label={
                <>
                  المبلغ (<span>{currencyName(box.cur)}</span>)
                </>
              }
              value={form.amount}
              onChange={(amount) => set({ amount })}
            />
          </>
        )}
        {form.kind === "out" && (
          <SelectField
            label="تصنيف المصروف (للتقارير)"
            value={form.category}
            onChange={(category) => set({ category })}
            options={categoryOptions}
          />
        )}
      </div>
      <div className="tx-actions">
        {!isBatchOpen && (
          <Button disabled={missing !== ""} onClick={add}>
            إضافة الحركة
          </Button>
        )}
        <Button variant="secondary" onClick={() => setIsBatchOpen(!isBatchOpen)}>
          {isBatchOpen ? (
            "إغلاق الإدخال السريع"
          ) : (
            <>
              <Glyph n="bolt" /> إدخال سريع لدفعة حركات
            </>
          )}
        </Button>
        {!isBatchOpen && <MissingNote text={missing} />}
      </div>
      <QuickBatch
        box={box}
        isOpen={isBatchOpen}
        draft={draft}
        texts={form}
        onTexts={set}
        onChange={onChange}
        onMsg={onMsg}
      />
    </Group>
  );
}
