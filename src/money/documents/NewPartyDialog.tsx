import { useState } from "react";

import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import { currencyOptions } from "../../core/values/currencies.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Dialog } from "../../kit/Dialog.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";

export interface NewPartyDraft {
  name: string;
  phone: string;
  cur: string;
  isSupplier: boolean;
}

interface NewPartyDialogProps {
  isSupplier: boolean;
  /** False when it is not in the books: what was typed stays. */
  onAdd: (party: NewPartyDraft) => boolean;
  onClose: () => void;
}

/** A party that has no account yet, made without leaving the document. */
export function NewPartyDialog({ isSupplier, onAdd, onClose }: NewPartyDialogProps) {
  const [form, setForm] = useState({ name: "", phone: "", cur: "EGP" });
  useBackClose(true, onClose);
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  return (
    <Dialog
      title={isSupplier ? "مورد جديد" : "عميل جديد"}
      onClose={onClose}
      actions={
        <>
          <PlainButton
            disabled={!form.name.trim()}
            onClick={() => onAdd({ ...form, isSupplier }) && onClose()}
          >
            إضافة
          </PlainButton>
          <PlainButton variant="ghost" onClick={onClose}>
            إلغاء
          </PlainButton>
          {!form.name.trim() && <MissingNote text="اكتب الاسم" />}
        </>
      }
    >
      <TextField label="الاسم" value={form.name} onChange={(name) => set({ name })} autoFocus />
      {!isSupplier && (
        <TextField
          label="رقم الموبايل"
          type="tel"
          inputMode="tel"
          value={form.phone}
          onChange={(phone) => set({ phone })}
        />
      )}
      <ChoiceRow
        label="عملة الحساب"
        value={form.cur}
        onChange={(cur) => set({ cur })}
        options={currencyOptions}
      />
    </Dialog>
  );
}
