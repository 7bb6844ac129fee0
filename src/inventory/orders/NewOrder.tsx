import { memo, useState } from "react";

import { DateField } from "../../core/forms/DateField.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { NewRecord } from "../../core/forms/NewRecord.tsx";
import { KnownNameField } from "../../core/pickers/KnownNameField.tsx";
import type { CustomerOrder } from "../../core/records/followUp.ts";
import type { Party } from "../../core/records/party.ts";
import { newId } from "../../core/values/ids.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { emptyOrderForm, missingInOrder, type OrderForm, orderOf } from "./orders.ts";

interface NewOrderProps {
  parties: readonly Party[];
  /** Known already, offered for one touch. */
  reps: readonly string[];
  /** True when the order is stored. */
  onAdd: (order: CustomerOrder) => boolean;
}

export const NewOrder = memo(function NewOrder({ parties, reps, onAdd }: NewOrderProps) {
  const [isOpen, setIsOpen] = useState(false);
  const [form, setForm] = useState(emptyOrderForm);
  const set = (fields: Partial<OrderForm>) => setForm({ ...form, ...fields });
  const missing = missingInOrder(form);
  const add = () => {
    if (!onAdd(orderOf(form, newId("o"), Date.now()))) return;
    // Whoever writes several orders down often has them from one customer.
    set({ what: "", amount: "", due: "" });
  };
  return (
    <NewRecord label="طلب جديد" heading="لوحة الطلبات" isOpen={isOpen} onOpen={setIsOpen}>
      <div className="tx-fields">
        <KnownNameField
          label="العميل"
          value={form.who}
          onChange={(who) => set({ who })}
          known={parties}
        />
        <TextField
          label="الطلب (إيه المطلوب)"
          placeholder="مثال: 20 كيس أرز"
          value={form.what}
          onChange={(what) => set({ what })}
        />
        <NumberField
          label="القيمة (اختياري)"
          unit="ج"
          value={form.amount}
          onChange={(amount) => set({ amount })}
        />
        <DateField
          label="موعد التسليم (اختياري)"
          value={form.due}
          onChange={(due) => set({ due })}
        />
        <div className="tx-name">
          <TextField
            label="المندوب (اختياري)"
            placeholder="اسم المندوب أو السواق"
            value={form.rep}
            onChange={(rep) => set({ rep })}
          />
          {reps.length > 0 && (
            <fieldset className="tx-chips" aria-label="المندوب">
              {reps.map((rep) => (
                <button
                  key={rep}
                  type="button"
                  className="tx-chip"
                  aria-pressed={rep === form.rep.trim()}
                  onClick={() => set({ rep })}
                >
                  <span data-nolang="1">{rep}</span>
                </button>
              ))}
            </fieldset>
          )}
        </div>
      </div>
      <div className="tx-actions">
        <PlainButton disabled={missing !== ""} onClick={add}>
          سجّل الطلب
        </PlainButton>
        <MissingNote text={missing} />
      </div>
      <p>
        متابعة الطلبات من أول ما يتسجل لحد ما يتسلم. ده بس متابعة حالة، مفيش قيود حسابية بتتعمل.
      </p>
    </NewRecord>
  );
});
