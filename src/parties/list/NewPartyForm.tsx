import { type CSSProperties, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { NewRecord } from "../../core/forms/NewRecord.tsx";
import { liveOfUser, useLive } from "../../core/live.ts";
import { currencyOptions } from "../../core/values/currencies.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { TextField } from "../../kit/TextField.tsx";

const emptyParty = { name: "", phone: "", cur: "EGP" };
// What was typed waits here while another section is open.
const newCustomer = liveOfUser(emptyParty);
const newSupplier = liveOfUser(emptyParty);

export interface NewPartyFormProps {
  onAdd: (texts: typeof emptyParty) => boolean;
}

const shortAnswers = { "--tx-col": "88px" } as CSSProperties;

interface NewPartyProps extends NewPartyFormProps {
  /** There is none yet: the form stands open. */
  isFirst: boolean;
  /** A supplier's form asks for no phone. */
  isCustomer?: boolean;
}

export function NewPartyForm({ onAdd, isFirst, isCustomer }: NewPartyProps) {
  const [isOpen, setIsOpen] = useState(false);
  const typed = isCustomer ? newCustomer : newSupplier;
  const texts = useLive(typed);
  const set = (fields: Partial<typeof emptyParty>) => typed.set({ ...texts, ...fields });
  const add = () => {
    if (onAdd(texts)) set({ name: "", phone: "" });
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
          value={texts.phone}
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
