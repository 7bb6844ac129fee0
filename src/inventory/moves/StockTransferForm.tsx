import { useState } from "react";

import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { fromTitle, toTitle } from "../../core/language/language.ts";
import { inTransitWarehouse, type Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { newId } from "../../core/values/ids.ts";
import { formatQuantity, typedAmount } from "../../core/values/numbers.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import type { ChangeList } from "../stockAccess.ts";
import type { ChangeItems } from "../stockItems.ts";
import { WarehouseChoice } from "../WarehouseChoice.tsx";
import { fullestWarehouse, warehouseName } from "../warehouses/warehouseSummary.ts";
import { MoveWord } from "./MoveWord.tsx";
import { QuantityLabel } from "./QuantityLabel.tsx";
import { transferStock, transferTexts } from "./stockMoves.ts";
import { overdrawnText, transferItem } from "./transferItem.ts";

interface StockTransferFormProps {
  item: StockItem;
  whs: readonly Warehouse[];
  onChange: ChangeItems;
  onWhs: ChangeList<Warehouse>;
}

const transitId = inTransitWarehouse.id;

/** Moves one item to another warehouse, at once or by way of the road. */
export function StockTransferForm({ item, whs, onChange, onWhs }: StockTransferFormProps) {
  const [form, setForm] = useState(() => {
    const from = fullestWarehouse(item, whs).id;
    return { from, to: whs.find(({ id }) => id !== from)?.id ?? "", q: "" };
  });
  const { from } = form;
  // A destination that is the source now, or gone, counts as none.
  const to = whs.some(({ id }) => id === form.to && id !== from) ? form.to : "";
  const quantity = typedAmount(form.q);
  const inTransit = warehouseStock(item, transitId);
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });

  /** True when it is stored. */
  const write = (source: string, target: string, text: string, done: string) => {
    const transfer = { from: source, to: target, text, lines: [{ itemId: item.id, quantity }] };
    return onChange((items) => transferStock(items, transfer, new Date(), newId), { done });
  };
  const move = () => {
    if (transferItem({ item, from, to, quantity, whs, onChange })) set({ q: "" });
  };
  const moved = `${formatQuantity(quantity)} ${item.unit} من ${item.name}`;
  const [source, target] = [warehouseName(whs, from), warehouseName(whs, to)];
  const send = () => {
    if (!to || to === transitId || from === transitId || quantity <= 0) return;
    if (warehouseStock(item, from) < quantity && !confirmQuestion(overdrawnText)) return;
    const hasTransit = whs.some(({ id }) => id === transitId);
    const withTransit = (list: Warehouse[]) =>
      list.some(({ id }) => id === transitId) ? list : [...list, inTransitWarehouse];
    if (!hasTransit && !onWhs(withTransit)) return;
    const done = `اتبعت ${moved} في الطريق إلى ${target}. الرصيد خرج من ${source} ودخل مخزن "في الطريق" لحد الاستلام.`;
    if (write(from, transitId, transferTexts.sending(source, target), done)) set({ q: "" });
  };
  const receive = () => {
    if (!to || to === transitId || quantity <= 0) return;
    if (inTransit < quantity && !confirmQuestion("الكمية أكبر من اللي في الطريق. تكمل؟")) return;
    const done = `اتستلم ${moved} في ${target}.`;
    if (write(transitId, to, transferTexts.receiving(target), done)) set({ q: "" });
  };
  return (
    <Group label="نقل بين المخازن" heading>
      <WarehouseChoice
        label={fromTitle}
        warehouses={whs}
        value={from}
        onChange={(id) => set({ from: id })}
      />
      <WarehouseChoice
        label={toTitle}
        warehouses={whs.filter(({ id }) => id !== from)}
        value={to}
        onChange={(id) => set({ to: id })}
      />
      <NumberField
        label={<QuantityLabel unit={item.unit} />}
        value={form.q}
        onChange={(q) => set({ q })}
      />
      <div className="tx-actions">
        <PlainButton disabled={!to || quantity === 0} onClick={move}>
          <MoveWord />
        </PlainButton>
        <PlainButton
          variant="secondary"
          disabled={!to || from === transitId || quantity === 0}
          onClick={send}
        >
          إرسال في الطريق
        </PlainButton>
        {inTransit > 0 && (
          <PlainButton
            variant="secondary"
            disabled={!to || to === transitId || quantity === 0}
            onClick={receive}
          >{`استلام من الطريق (${formatQuantity(inTransit)})`}</PlainButton>
        )}
        {quantity === 0 && <MissingNote text="اكتب الكمية" />}
      </div>
      <p>
        إرسال في الطريق: الرصيد بيخرج من المخزن المصدر ويفضل في مخزن "في الطريق" لحد ما تستلمه في
        المخزن اللي اخترته في "إلى". مفيش حاجة بتتدمج أو بتتمسح.
      </p>
    </Group>
  );
}
