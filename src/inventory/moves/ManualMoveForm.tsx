import { useState } from "react";

import { DateField } from "../../core/forms/DateField.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { useFormOfDay } from "../../core/forms/useFormOfDay.ts";
import { inTransitWarehouse, mainWarehouse, type Warehouse } from "../../core/records/settings.ts";
import type { StockItem, StockMove } from "../../core/records/stock.ts";
import { currencyOptions } from "../../core/values/currencies.ts";
import { parseDayMonth, todayShort } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { isOwnWarehouse, warehouseStock } from "../../core/values/stock.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { type ChangeItems, quantityText, withItem } from "../stockItems.ts";
import { WarehouseChoice } from "../WarehouseChoice.tsx";
import { moveWords } from "./moveWords.ts";
import { QuantityLabel } from "./QuantityLabel.tsx";
import {
  type Direction,
  manualMove,
  type ManualMoveForm as Form,
  withMoves,
} from "./stockMoves.ts";

interface ManualMoveFormProps {
  item: StockItem;
  whs: readonly Warehouse[];
  onChange: ChangeItems;
}

const directions: { value: Direction; label: string }[] = [
  { value: "in", label: "وارد للمخزن" },
  { value: "out", label: "صادر من المخزن" },
];

/** With the id of the item for which the warehouse was chosen. */
const emptyForm = (): Form & { chosenFor: string } => ({
  w: mainWarehouse.id,
  chosenFor: "",
  dir: "in",
  d: todayShort(),
  t: "",
  q: "",
  c: "",
  cc: "EGP",
});

/** Goods that came or went without a document. */
export function ManualMoveForm({ item, whs, onChange }: ManualMoveFormProps) {
  const [form, setForm] = useFormOfDay(emptyForm);
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  /** The next movement, also that of another item, mostly has the same place and day. */
  const startNext = () => set({ t: "", q: "", c: "" });
  const [shownId, setShownId] = useState(item.id);
  if (shownId !== item.id) {
    setShownId(item.id);
    startNext();
  }
  // The chosen one may have been deleted meanwhile, here or on another device.
  const chosen = whs.find(({ id }) => id === form.w) ?? mainWarehouse;
  // Until one is chosen for it, nothing leaves a warehouse where none of it lies. Goods on the way come last.
  const sources = [chosen, mainWarehouse, ...whs.filter(isOwnWarehouse), inTransitWarehouse];
  const source =
    form.dir === "out" && form.chosenFor !== item.id
      ? sources.find(({ id }) => warehouseStock(item, id) > 0)
      : undefined;
  const warehouse = (source ?? chosen).id;

  const missing =
    (!form.t.trim() && "اكتب البيان الأول.") || (typedAmount(form.q) === 0 ? "اكتب الكمية" : "");
  const add = () => {
    const now = Date.now();
    const move = manualMove({ ...form, w: warehouse }, now, newId);
    const withMove = (items: StockItem[]) =>
      withItem(items, item.id, (old) => withMoves(old, [move], now));
    if (onChange(withMove, { done: savedText(move, item) })) startNext();
  };
  return (
    <Group label={moveWords.add} heading>
      {whs.length > 1 && (
        <WarehouseChoice
          label="المخزن"
          warehouses={whs}
          value={warehouse}
          onChange={(w) => set({ w, chosenFor: item.id })}
        />
      )}
      <ChoiceRow
        label={moveWords.kind}
        value={form.dir}
        onChange={(dir) => set({ dir })}
        options={directions}
      />
      <div className="tx-fields">
        <DateField
          label="التاريخ"
          value={form.d}
          onChange={(d) => set({ d })}
          read={parseDayMonth}
        />
        <TextField
          label="البيان"
          placeholder="مثال: بيع للعميل أحمد"
          value={form.t}
          onChange={(t) => set({ t })}
        />
        <NumberField
          label={<QuantityLabel unit={item.unit} />}
          value={form.q}
          onChange={(q) => set({ q })}
        />
      </div>
      {form.dir === "in" && (
        <div className="tx-fields">
          <NumberField
            label="سعر الوحدة (اختياري، لتقييم المخزون)"
            value={form.c}
            onChange={(c) => set({ c })}
          />
          <SelectField
            label="عملة السعر"
            value={form.cc}
            onChange={(cc) => set({ cc })}
            options={currencyOptions}
          />
        </div>
      )}
      <div className="tx-actions">
        <PlainButton disabled={missing !== "" || isUnclearNumber(form.c)} onClick={add}>
          {moveWords.save}
        </PlainButton>
        <MissingNote text={missing} />
      </div>
    </Group>
  );
}

/** Names the side: who enters spoiled goods may have left the form at "in". */
function savedText({ qi, qo }: StockMove, { unit }: StockItem): string {
  const quantity = quantityText(Math.abs(qi - qo), unit);
  return qi > qo
    ? `اتسجلت الحركة: ${quantity} وارد للمخزن.`
    : `اتسجلت الحركة: ${quantity} صادر من المخزن.`;
}
