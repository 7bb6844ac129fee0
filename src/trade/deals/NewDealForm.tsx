import { Button } from "../../core/forms/Button.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { useFormOfDay } from "../../core/forms/useFormOfDay.ts";
import type { Deal } from "../../core/records/trade.ts";
import { currencyOptions } from "../../core/values/currencies.ts";
import { parseDayMonth, todayShort } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { dealOfForm, emptyDealForm } from "./dealForm.ts";
import { DealPlaces } from "./DealPlaces.tsx";
import type { DealsScreenProps } from "./DealsScreen.tsx";

interface NewDealFormProps extends Pick<
  DealsScreenProps,
  "ships" | "customers" | "suppliers" | "onChange"
> {
  count: number;
  /** Gets the id of the new deal. */
  onCreated: (id: string) => void;
}

export function NewDealForm({ count, onChange, onCreated, ...choices }: NewDealFormProps) {
  const [form, setForm] = useFormOfDay(emptyDealForm);
  const set = (fields: Partial<Deal>) => setForm({ ...form, ...fields });
  const create = () => {
    const id = newId("p");
    if (!onChange((deals) => [...deals, dealOfForm(form, id, deals.length)])) return;
    set({ no: "", t: "", d: todayShort() });
    onCreated(id);
  };
  return (
    <>
      <TextField
        label="اسم الصفقة"
        placeholder="مثال: سمسم درجة أولى - مطاحن النور"
        value={form.t}
        onChange={(t) => set({ t })}
      />
      <div className="tx-fields is-pair">
        <TextField
          label="رقم الصفقة"
          placeholder={String(count + 1)}
          value={form.no}
          onChange={(no) => set({ no })}
        />
        <DateField
          label="التاريخ"
          value={form.d}
          onChange={(d) => set({ d })}
          read={parseDayMonth}
        />
      </div>
      <ChoiceRow
        label="عملة الصفقة"
        value={form.cur}
        onChange={(cur) => set({ cur })}
        options={currencyOptions}
      />
      <DealPlaces value={form} onChange={set} {...choices} />
      <div className="tx-actions">
        <Button disabled={!form.t.trim()} onClick={create}>
          إنشاء الصفقة
        </Button>
        {!form.t.trim() && <MissingNote text="اكتب الاسم" />}
      </div>
    </>
  );
}
