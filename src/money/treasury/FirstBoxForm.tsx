import { useState } from "react";

import { MissingNote } from "../../core/forms/MissingNote.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import { currencyName, currencySymbol, currencySymbols } from "../../core/values/currencies.ts";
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
import { type BoxType, boxTypes, newCashBox } from "./cashBoxes.ts";

const emptyForm = { name: "الخزينة", ty: "cash" as BoxType, cur: "EGP", opening: "" };

/** The box with which the treasury begins. The first press only asks. */
export function FirstBoxForm({ onNew }: { onNew: (box: CashBox) => boolean }) {
  const [form, setForm] = useState(emptyForm);
  const [isSure, setIsSure] = useState(false);
  const set = (fields: Partial<typeof form>) => {
    setForm({ ...form, ...fields });
    setIsSure(false);
  };
  const name = form.name.trim();
  const opening = typedAmount(form.opening);

  const create = () => {
    if (!isSure) {
      setIsSure(true);
      return;
    }
    if (!onNew(newCashBox({ ...form, opening }, todayShort(), newId))) return;
    setIsSure(false);
    setForm({ ...form, opening: "" });
  };
  return (
    <>
      <div className="tx-fields">
        <TextField label="اسم الحساب" value={form.name} onChange={(text) => set({ name: text })} />
        <NumberField
          label="الرصيد الافتتاحي (الفلوس اللي في الحساب دلوقتي)"
          placeholder="مثلا 5000"
          value={form.opening}
          onChange={(text) => set({ opening: text })}
        />
      </div>
      <ChoiceRow label="النوع" value={form.ty} onChange={(ty) => set({ ty })} options={boxTypes} />
      <ChoiceRow
        label="العملة"
        value={form.cur}
        onChange={(cur) => set({ cur })}
        options={Object.keys(currencySymbols).map((code) => ({
          value: code,
          label: `${currencyName(code)} ${currencySymbol(code)}`,
        }))}
      />
      {isSure && (
        <Callout title="تأكيد" alert>
          {"هيتم إنشاء «"}
          <span data-nolang="1">{name}</span>
          {opening > 0 ? (
            <>
              {"» برصيد افتتاحي "}
              <Sum value={formatMoney(opening)} unit={currencySymbol(form.cur)} />
              {" بتاريخ النهارده"}
            </>
          ) : (
            "» من غير رصيد افتتاحي"
          )}
          {". تقدر تعدّله أو تحذفه بعدين."}
        </Callout>
      )}
      <div className="tx-actions">
        <PlainButton disabled={!name || isUnclearNumber(form.opening)} onClick={create}>
          {isSure ? "تأكيد وإنشاء الحساب" : "إنشاء الحساب"}
        </PlainButton>
        {!name && <MissingNote text="اكتب اسم الحساب" />}
      </div>
    </>
  );
}
