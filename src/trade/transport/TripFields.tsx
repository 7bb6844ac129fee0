import { DateField } from "../../core/forms/DateField.tsx";
import { NoBoxNote } from "../../core/forms/NoBoxNote.tsx";
import { isEnglishUi } from "../../core/language/language.ts";
import type { LogisticsData } from "../../core/records/logistics.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Signed } from "../Signed.tsx";
import { isUnclearTripAmount, tripCost, type TripForm, tripNet, tripStatuses } from "./trips.ts";

interface TripFieldsProps {
  form: TripForm;
  data: LogisticsData;
  unit: string;
  onChange: (form: TripForm) => void;
}

const amounts = [
  ["fuel", "وقود"],
  ["dp", "أجر السواق"],
  ["tl", "رسوم طريق وغرامات"],
  ["ot", "مصاريف أخرى"],
] as const;

// In Arabic the word is also the name of the language, and that is what its phrase says.
const vehicleLabel = isEnglishUi ? "Vehicle" : "العربية";

const named = (records: readonly { id: string; n: string }[] = []) =>
  records.map(({ id, n }) => ({ value: id, label: n, isName: true }));

export function TripFields({ form, data, unit, onChange }: TripFieldsProps) {
  const set = (fields: Partial<TripForm>) => onChange({ ...form, ...fields });
  return (
    <>
      <div className="tx-fields">
        <TextField label="من (التحميل)" value={form.fr} onChange={(fr) => set({ fr })} />
        <TextField label="إلى (التسليم)" value={form.to} onChange={(to) => set({ to })} />
        <DateField label="التاريخ" fmt="iso" value={form.d} onChange={(d) => set({ d })} />
        <SelectField
          label={vehicleLabel}
          value={form.veh}
          onChange={(veh) => set({ veh })}
          options={[{ value: "", label: "غير محددة" }, ...named(data.veh)]}
        />
        <SelectField
          label="السواق"
          value={form.drv}
          onChange={(drv) => set({ drv })}
          options={[{ value: "", label: "غير محدد" }, ...named(data.drv)]}
        />
        <TextField label="الحمولة" value={form.cg} onChange={(cg) => set({ cg })} />
        <TextField label="العميل (اختياري)" value={form.cu} onChange={(cu) => set({ cu })} />
        <NumberField
          label={`أجرة النقل (${unit})`}
          isUnclear={isUnclearTripAmount}
          value={form.rev}
          onChange={(rev) => set({ rev })}
        />
        {amounts.map(([field, label]) => (
          <NumberField
            key={field}
            label={label}
            isUnclear={isUnclearTripAmount}
            value={form[field]}
            onChange={(text) => set({ [field]: text })}
          />
        ))}
        <SelectField
          label="الحالة"
          value={form.st}
          onChange={(st) => set({ st })}
          options={tripStatuses.map((status) => ({ value: status as string, label: status }))}
        />
        <TextField label="ملاحظة" value={form.note} onChange={(note) => set({ note })} />
      </div>
      <p>
        <span>تكلفة الرحلة:</span> <Sum value={formatMoney(tripCost(form))} unit={unit} />
        {" | "}
        <span>الصافي:</span> <Sum value={<Signed amount={tripNet(form)} />} unit={unit} />
      </p>
      {tripNet(form) !== 0 && <NoBoxNote />}
    </>
  );
}
