import { useState } from "react";

import { MissingNote } from "../../core/forms/MissingNote.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { todayShort } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { BoxChoice } from "./BoxChoice.tsx";
import { withOpening } from "./boxEntries.ts";
import { type ChangeBoxes, openingText } from "./cashBoxes.ts";

interface OpeningBalanceFormProps {
  boxes: readonly CashBox[];
  onChange: ChangeBoxes;
}

/** What lay in a box before its first entry, told later. */
export function OpeningBalanceForm({ boxes, onChange }: OpeningBalanceFormProps) {
  const [form, setForm] = useState({ id: "", amount: "" });
  const [isSure, setIsSure] = useState(false);
  const set = (fields: Partial<typeof form>) => {
    setForm({ ...form, ...fields });
    setIsSure(false);
  };
  const box = boxes.find(({ id }) => id === form.id);
  const amount = typedAmount(form.amount);
  const missing = (!box && "اختار الحساب") || (amount > 0 ? "" : "اكتب المبلغ.");

  const record = () => {
    if (!isSure) {
      setIsSure(true);
      return;
    }
    const open = (list: CashBox[]) => withOpening(list, form.id, amount, todayShort(), newId);
    if (onChange(open, { done: "اتسجل الرصيد الافتتاحي" })) set({ id: "", amount: "" });
  };
  return (
    <Group label="تسجيل رصيد افتتاحي لحساب موجود" heading>
      <BoxChoice
        label="الحساب"
        boxes={boxes}
        value={box?.id ?? ""}
        onChange={(id) => set({ id })}
        withCurrency
      />
      <NumberField
        label="المبلغ"
        placeholder="0"
        value={form.amount}
        onChange={(text) => set({ amount: text })}
      />
      {isSure && box && (
        <Callout title="تأكيد" alert>
          {"هيتسجل رصيد افتتاحي "}
          <Sum value={formatMoney(amount)} unit={currencySymbol(box.cur)} />
          {" في «"}
          <span data-nolang="1">{box.name}</span>
          {`» بتاريخ ${todayShort()}.`}
          {box.e.some(({ t }) => t === openingText) && (
            <span> تنبيه: فيه رصيد افتتاحي متسجل قبل كده في الحساب ده.</span>
          )}
        </Callout>
      )}
      <div className="tx-actions">
        <PlainButton variant="secondary" disabled={missing !== ""} onClick={record}>
          {isSure ? "تأكيد التسجيل" : "تسجيل رصيد افتتاحي"}
        </PlainButton>
        <MissingNote text={missing} />
      </div>
    </Group>
  );
}
