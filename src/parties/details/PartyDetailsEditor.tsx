import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import type { Party, TrustLevel } from "../../core/records/party.ts";
import { currencyOptions } from "../../core/values/currencies.ts";
import { todayShort } from "../../core/values/dates.ts";
import { Callout } from "../../kit/Callout.tsx";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { TextField } from "../../kit/TextField.tsx";
import {
  changedDetails,
  cleanSwiftCode,
  isSwiftCode,
  type PartyDetails,
  readDetails,
} from "./partyDetails.ts";

interface PartyDetailsEditorProps {
  party: Party;
  onSave: (details: PartyDetails) => boolean;
  onClose: () => void;
}

const levels: { value: TrustLevel; label: string }[] = [
  { value: "", label: "غير مصنف" },
  { value: "w", label: "قائمة بيضاء (موثوق)" },
  { value: "y", label: "تحت المراقبة" },
  { value: "r", label: "قائمة حمراء (خطر)" },
];

export function PartyDetailsEditor({ party, onSave, onClose }: PartyDetailsEditorProps) {
  const [opened] = useState(() => readDetails(party));
  const [form, setForm] = useState(opened);
  const set = (fields: Partial<PartyDetails>) => setForm({ ...form, ...fields });
  const text = (field: "name" | "ph" | "biz" | "bk" | "nt" | "wsrc", label: string) => (
    <TextField label={label} value={form[field]} onChange={(value) => set({ [field]: value })} />
  );
  /** A warning or a level dates from the day on which it was first noted. */
  const dated = (isNoted: unknown) => (isNoted && !form.wdt ? { wdt: todayShort() } : {});

  const save = () => {
    if (onSave(changedDetails(party, opened, form))) onClose();
  };
  return (
    <>
      <div className="tx-fields">
        {text("name", "الاسم")}
        <TextField
          label="رقم الموبايل"
          type="tel"
          inputMode="tel"
          value={form.ph}
          onChange={(ph) => set({ ph })}
        />
        {text("biz", "النشاط / شغله إيه")}
        {text("bk", "اسم البنك")}
        <TextField
          label="رقم الحساب البنكي / IBAN"
          value={form.bank}
          onChange={(bank) => set({ bank: bank.replace(/\s+/g, " ") })}
        />
        <TextField
          label="كود السويفت (SWIFT/BIC)"
          value={form.swift}
          onChange={(swift) => set({ swift: cleanSwiftCode(swift) })}
        />
      </div>
      {form.swift && !isSwiftCode(form.swift) && (
        <Callout tone="note" title="راجع السويفت">
          كود السويفت عادة 8 أو 11 حرف/رقم. تأكد منه قبل أي تحويل. هيتحفظ زي ما كتبته.
        </Callout>
      )}
      {text("nt", "ملاحظات")}
      <TextField
        label="ملاحظة تحذير (قضايا، نصب، أحكام، مشاكل سابقة). هتظهر بشكل واضح قبل أي تعامل"
        rows={3}
        value={form.warn}
        onChange={(warn) => set({ warn, ...dated(warn) })}
      />
      <ChoiceRow
        label="تصنيف الأمان"
        value={form.trust}
        onChange={(trust) => set({ trust, ...dated(trust) })}
        options={levels}
      />
      {(form.warn || form.trust) &&
        text("wsrc", "المصدر / السبب (رقم قضية، رابط، من قالك، تعامل سابق ناجح...)")}
      <ChoiceRow
        label="عملة الحساب"
        value={form.cur}
        onChange={(cur) => set({ cur })}
        options={currencyOptions}
      />
      {form.cur !== party.cur && party.e.length > 0 && (
        <Callout tone="note" title="تنبيه">
          تغيير العملة لا يحوّل المبالغ. الأرقام الحالية هتفضل زي ما هي وتتقرأ بالعملة الجديدة.
        </Callout>
      )}
      <div className="tx-actions">
        <Button disabled={!form.name.trim()} onClick={save}>
          حفظ
        </Button>
        <Button variant="ghost" onClick={onClose}>
          إلغاء
        </Button>
        {!form.name.trim() && <MissingNote text="اكتب الاسم" />}
      </div>
    </>
  );
}
