import { useState } from "react";

import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import { SectionItemSearch } from "../../core/pickers/SectionItemSearch.tsx";
import type { WeighTicket } from "../../core/records/money.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { round6, typedAmount } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { findStockItem } from "../../core/values/stockPosting.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import type { WeighbridgeScreenProps } from "./WeighbridgeScreen.tsx";
import { unitOfItem, type WeighUnit, weighUnits } from "./weighTexts.ts";

/** What is known of a lorry after its first weight. */
export type NewWeighing = Pick<
  WeighTicket,
  "veh" | "drv" | "pid" | "pn" | "cur" | "dir" | "item" | "iid" | "w1" | "unit" | "price" | "note"
>;

const emptyForm = {
  veh: "",
  drv: "",
  pid: "",
  /** Id of an item of the stock, or the name of a new one. */
  itemId: "",
  itemName: "",
  w1: "",
  price: "",
  /** For which unit the price was typed. */
  pricedUnit: "t" as WeighUnit,
  note: "",
  /** What the user says of the goods that he weighs now. */
  ownUnit: undefined as WeighUnit | undefined,
};

const otherUnitTexts = {
  t: "السعر اللي كتبته كان للكيلو. اكتب سعر الطن.",
  kg: "السعر اللي كتبته كان للطن. اكتب سعر الكيلو.",
} satisfies Record<WeighUnit, string>;

const kilosIn = { t: 1000, kg: 1 } satisfies Record<WeighUnit, number>;

export function NewWeighingForm({
  tickets,
  parties,
  items,
  onNew,
}: Pick<WeighbridgeScreenProps, "tickets" | "parties" | "items" | "onNew">) {
  const [form, setForm] = useState(emptyForm);
  const [lastUnit, setLastUnit] = useState<WeighUnit>("t");
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });

  const party = findRecord(parties, form.pid);
  const chosen = findRecord(items, form.itemId);
  const name = chosen?.name ?? form.itemName.trim();
  // A typed name may be that of an item too: the posting finds it.
  const item = chosen ?? findStockItem(items, undefined, name) ?? { id: "", name, unit: "" };
  const itemUnit = unitOfItem(item, tickets);
  const unit = form.ownUnit ?? itemUnit ?? lastUnit;
  // Three tons of what lies there in kilos are not 3: only the price may be for the other unit.
  const stockUnit = itemUnit ?? unit;
  const unitLabel = itemUnit ? "السعر لكل" : "الكمية في المخزن بتتسجل بـ";
  const weight = typedAmount(form.w1);
  // A price for a ton is none for a kilo.
  const isForOtherUnit = form.price !== "" && form.pricedUnit !== unit;
  const priceText = isForOtherUnit ? "" : form.price;
  const price = typedAmount(priceText);
  const missing =
    (!form.veh.trim() && "اكتب رقم السيارة") ||
    (!party && "اختار العميل أو المورد") ||
    (!name && "اكتب الصنف") ||
    (weight <= 0 && "اكتب الوزنة الأولى") ||
    (isForOtherUnit || price < 0 || isUnclearNumber(priceText) ? "راجع السعر" : "");

  const save = () => {
    if (!party) return;
    const isStored = onNew({
      veh: form.veh.trim(),
      drv: form.drv.trim(),
      pid: party.id,
      pn: party.name,
      cur: party.cur,
      dir: party.k === "s" ? "in" : "out",
      item: name,
      ...(chosen && { iid: chosen.id }),
      w1: weight,
      unit: stockUnit,
      price: round6((price * kilosIn[stockUnit]) / kilosIn[unit]),
      note: form.note.trim(),
    });
    if (!isStored) return;
    setForm(emptyForm);
    setLastUnit(unit);
  };
  return (
    <>
      <div className="tx-fields is-pair">
        <TextField
          label="رقم السيارة"
          placeholder="مثال: ن ك أ 1234"
          value={form.veh}
          onChange={(veh) => set({ veh })}
        />
        <TextField label="اسم السائق (اختياري)" value={form.drv} onChange={(drv) => set({ drv })} />
      </div>
      <div>
        <PartyPicker
          label="العميل (بيع) أو المورد (شراء)"
          parties={parties}
          sup="suffix"
          value={form.pid}
          onChange={(pid) => set({ pid })}
        />
        {party && (
          <p className="tx-soft">
            {party.k === "s"
              ? "شراء: الصافي هيتضاف للمخزن تلقائيا."
              : "بيع: الصافي هيتخصم من المخزن تلقائيا."}
          </p>
        )}
      </div>
      {chosen ? (
        <div className="tx-pick">
          <span className="tx-body">
            <small>الصنف</small>
            <b data-nolang="1">{chosen.name}</b>
          </span>
          <PlainButton variant="secondary" compact onClick={() => set({ itemId: "" })}>
            تغيير
          </PlainButton>
        </div>
      ) : (
        <>
          {items.length > 0 && (
            <SectionItemSearch
              label="الصنف"
              items={items}
              onItem={({ id }) => set({ itemId: id, itemName: "", ownUnit: undefined })}
            />
          )}
          <TextField
            label={
              items.length > 0
                ? "أو اسم صنف جديد (يتفتح في المخزن تلقائيا)"
                : "اسم الصنف (يتفتح في المخزن تلقائيا)"
            }
            value={form.itemName}
            onChange={(itemName) => set({ itemName })}
          />
        </>
      )}
      <div className="tx-fields is-pair">
        <NumberField label="الوزنة الأولى (كجم)" value={form.w1} onChange={(w1) => set({ w1 })} />
        <div className="tx-field">
          <span>{unitLabel}</span>
          <Segments
            label={unitLabel}
            value={unit}
            onChange={(ownUnit) => set({ ownUnit })}
            options={weighUnits}
          />
        </div>
      </div>
      <NumberField
        label={
          unit === "t"
            ? "سعر الطن (اختياري، يسجل القيمة في الحساب)"
            : "سعر الكيلو (اختياري، يسجل القيمة في الحساب)"
        }
        unit={party && currencySymbol(party.cur)}
        value={priceText}
        onChange={(text) => set({ price: text, pricedUnit: unit })}
        error={isForOtherUnit && otherUnitTexts[unit]}
      />
      <TextField label="ملاحظة (اختياري)" value={form.note} onChange={(note) => set({ note })} />
      <div className="tx-actions tx-form-end">
        <PlainButton wide disabled={missing !== ""} onClick={save}>
          حفظ الوزنة الأولى
        </PlainButton>
        <MissingNote text={missing} />
      </div>
    </>
  );
}
