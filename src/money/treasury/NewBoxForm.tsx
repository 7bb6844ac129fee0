import { useState } from "react";

import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { NewRecord } from "../../core/forms/NewRecord.tsx";
import { currencyOptions, currencySymbol } from "../../core/values/currencies.ts";
import { todayShort } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { type BoxType, boxTypes, type ChangeBoxes, newCashBox } from "./cashBoxes.ts";

interface NewBoxFormProps {
  /** There is no box yet: the form stands open. */
  isFirst: boolean;
  onChange: ChangeBoxes;
  /** Gets the id of the new box. */
  onCreated: (id: string) => void;
}

/** One more box, bank account or wallet. Only an opening balance is asked about twice. */
export function NewBoxForm({ isFirst, onChange, onCreated }: NewBoxFormProps) {
  const [isOpen, setIsOpen] = useState(false);
  const [form, setForm] = useState({ name: "", ty: "cash" as BoxType, cur: "EGP", opening: "" });
  const [isSure, setIsSure] = useState(false);
  const opening = typedAmount(form.opening);

  const create = () => {
    if (opening > 0 && !isSure) {
      setIsSure(true);
      return;
    }
    const box = newCashBox({ ...form, opening }, todayShort(), newId);
    if (!onChange((boxes) => [...boxes, box])) return;
    setForm({ ...form, name: "", opening: "" });
    setIsSure(false);
    setIsOpen(false);
    onCreated(box.id);
  };
  return (
    <NewRecord
      label="حساب جديد"
      heading="الخزينة والحسابات النقدية"
      isOpen={isOpen || isFirst}
      onOpen={setIsOpen}
    >
      <TextField
        label="اسم الحساب"
        placeholder="الخزينة، بنك مصر، فودافون كاش…"
        value={form.name}
        onChange={(name) => setForm({ ...form, name })}
      />
      <ChoiceRow
        label="النوع"
        value={form.ty}
        onChange={(ty) => setForm({ ...form, ty })}
        options={boxTypes}
      />
      <ChoiceRow
        label="العملة"
        value={form.cur}
        onChange={(cur) => setForm({ ...form, cur })}
        options={currencyOptions}
      />
      <NumberField
        label="رصيد افتتاحي (اختياري)"
        placeholder="الفلوس اللي في الحساب دلوقتي"
        value={form.opening}
        onChange={(text) => {
          setForm({ ...form, opening: text });
          setIsSure(false);
        }}
      />
      {isSure && (
        <Callout title="تأكيد الرصيد الافتتاحي" alert>
          {"هيتسجل رصيد افتتاحي "}
          <Sum value={formatMoney(opening)} unit={currencySymbol(form.cur)} />
          {" في «"}
          <span data-nolang="1">{form.name.trim()}</span>
          {`» بتاريخ ${todayShort()}. تقدر تحذفه بعدين من حركات الحساب.`}
        </Callout>
      )}
      <div className="tx-actions">
        <PlainButton
          variant="secondary"
          disabled={!form.name.trim() || isUnclearNumber(form.opening)}
          onClick={create}
        >
          {isSure ? "تأكيد وإنشاء الحساب" : "إنشاء الحساب"}
        </PlainButton>
        {!form.name.trim() && <MissingNote text="اكتب اسم الحساب" />}
      </div>
    </NewRecord>
  );
}
