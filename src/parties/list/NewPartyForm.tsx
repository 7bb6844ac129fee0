import { type CSSProperties, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { NewRecord } from "../../core/forms/NewRecord.tsx";
import { currencyOptions } from "../../core/values/currencies.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { TextField } from "../../kit/TextField.tsx";

/** A supplier's form asks for no phone. */
export interface NewPartyTexts {
  name: string;
  cur: string;
  phone?: string;
}

export interface NewPartyFormProps {
  texts: NewPartyTexts;
  onTexts: (texts: NewPartyTexts) => void;
  onAdd: (texts: NewPartyTexts) => boolean;
}

const shortAnswers = { "--tx-col": "88px" } as CSSProperties;

interface NewPartyProps extends NewPartyFormProps {
  /** There is none yet: the form stands open. */
  isFirst: boolean;
}

export function NewPartyForm({ texts, onTexts, onAdd, isFirst }: NewPartyProps) {
  const [isOpen, setIsOpen] = useState(false);
  const isCustomer = texts.phone !== undefined;
  const set = (fields: Partial<NewPartyTexts>) => onTexts({ ...texts, ...fields });
  const add = () => {
    if (onAdd(texts)) set({ name: "", ...(isCustomer && { phone: "" }) });
  };
  return (
    <NewRecord
      label={isCustomer ? "عميل جديد" : "مورد جديد"}
      heading={isCustomer ? "العملاء" : "الموردين"}
      isOpen={isOpen || isFirst}
      onOpen={setIsOpen}
    >
      <TextField
        label={isCustomer ? "اسم العميل" : "اسم المورد"}
        value={texts.name}
        onChange={(name) => set({ name })}
      />
      {isCustomer && (
        <TextField
          label="رقم الموبايل (للاتصال من مواعيد التحصيل)"
          type="tel"
          inputMode="tel"
          value={texts.phone ?? ""}
          onChange={(phone) => set({ phone })}
        />
      )}
      <div style={shortAnswers}>
        <ChoiceRow
          label="عملة الحساب"
          value={texts.cur}
          onChange={(cur) => set({ cur })}
          options={currencyOptions}
        />
      </div>
      <Button wide disabled={!texts.name.trim()} onClick={add}>
        {isCustomer ? "إضافة العميل" : "إضافة المورد"}
      </Button>
      {!texts.name.trim() && <MissingNote text="اكتب الاسم" />}
    </NewRecord>
  );
}
