import { useState } from "react";

import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { currencySymbol, moneyText } from "../../core/values/currencies.ts";
import { newId } from "../../core/values/ids.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { expenseCategories } from "../../core/values/vocabulary.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { BoxChoice } from "../treasury/BoxChoice.tsx";
import { typedEntry } from "../treasury/boxEntries.ts";
import { withEntries } from "../treasury/cashBoxes.ts";
import type { ExpensesScreenProps } from "./ExpensesScreen.tsx";

const categories = expenseCategories.map((category) => ({ value: category, label: category }));

const amountFieldId = "expense-amount";
const emptyForm = { amount: "", category: expenseCategories[0] ?? "", text: "", boxId: "" };

/** The next expense. Category and box stay for the one after it. */
export function ExpenseForm({ boxes, onChange }: ExpensesScreenProps) {
  const [form, setForm] = useState(emptyForm);
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const box = boxes.find(({ id }) => id === form.boxId) ?? boxes[0];
  const amount = typedAmount(form.amount);
  if (!box) return null;

  const record = () => {
    const { category } = form;
    const now = new Date();
    const expense = typedEntry(
      {
        k: "out",
        d: `${now.getDate()}/${now.getMonth() + 1}`,
        t: form.text.trim() || category,
        a: amount,
        cat: category,
      },
      newId,
    );
    const done = `اتسجل مصروف ${moneyText(amount, box.cur)} (${category}) من ${box.name}.`;
    if (onChange((newest) => withEntries(newest, box.id, [expense]), { done }))
      set({ amount: "", text: "" });
  };
  return (
    <>
      <NumberField
        id={amountFieldId}
        label="المبلغ"
        unit={currencySymbol(box.cur)}
        value={form.amount}
        onChange={(text) => set({ amount: text })}
      />
      <SelectField
        label="التصنيف"
        value={form.category}
        onChange={(category) => set({ category })}
        options={categories}
      />
      <TextField
        label="بيان (اختياري)"
        placeholder="مثال: إيجار شهر 11"
        value={form.text}
        onChange={(text) => set({ text })}
      />
      <BoxChoice
        label="الدفع من"
        boxes={boxes}
        value={box.id}
        onChange={(boxId) => set({ boxId })}
        withCurrency
      />
      <PlainButton wide disabled={amount <= 0} onClick={record}>
        سجّل المصروف
      </PlainButton>
      {amount <= 0 && <MissingNote text="اكتب المبلغ." field={amountFieldId} />}
      <p>
        بيتسجل لوحده في الخزينة اللي اخترتها كحركة صرف بالتصنيف ده، وبيظهر في تقرير المصاريف العامة.
        مفيش زر حفظ.
      </p>
    </>
  );
}
