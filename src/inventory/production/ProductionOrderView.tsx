import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { type Missing, MissingNote } from "../../core/forms/MissingNote.tsx";
import type { ProductionOrder } from "../../core/records/production.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { currencyOptions, currencySymbol } from "../../core/values/currencies.ts";
import { daysFromToday } from "../../core/values/dates.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { unclearNumberText } from "../../kit/unclearNumber.ts";
import { MoneyLabel } from "./MoneyLabel.tsx";
import {
  hasUnreadableFigures,
  lastPurchaseCost,
  productionCost,
  productionCostSuggestions,
} from "./productionCost.ts";
import { ProductionCosts } from "./ProductionCosts.tsx";
import { ProductionItemPicker } from "./ProductionItemPicker.tsx";
import { ProductionRawLine } from "./ProductionRawLine.tsx";

interface ProductionOrderViewProps {
  order: ProductionOrder;
  inv: readonly StockItem[];
  /** Whether they are stored: what is not stays as typed. */
  onChange: (fields: Partial<ProductionOrder>) => boolean;
  onExecute: () => void;
  onUndo: () => void;
  onDelete: () => void;
  onClose: () => void;
}

/** One order. Every key is stored; the stock moves only when the order is executed. */
export function ProductionOrderView(props: ProductionOrderViewProps) {
  const { inv, onChange, onExecute, onUndo, onDelete, onClose } = props;
  // What a full device refused to store stays in the fields.
  const [refused, setRefused] = useState<Partial<ProductionOrder>>();
  const order = { ...props.order, ...refused };
  const set = (fields: Partial<ProductionOrder>) => {
    const typed = { ...refused, ...fields };
    setRefused(onChange(typed) ? undefined : typed);
  };
  const { no, fin, qty, cur, raws, ex, done, dd = "", note } = order;
  const product = findRecord(inv, fin);
  const symbol = currencySymbol(cur);
  const cost = productionCost(order);
  const missing = missingInOrder(order, product);
  const setCost = (place: number, fields: Partial<(typeof ex)[number]>) =>
    set({ ex: ex.map((line, i) => (i === place ? { ...line, ...fields } : line)) });
  const undo = () => {
    const question = `إنتاج يوم ${dd} هيخرج من المخزن. لتشغيلة جديدة اعمل أمر تصنيع جديد. تلغي تنفيذه؟`;
    // Whoever opens the order of an earlier day mostly wants to make the same again.
    if (daysFromToday(dd) === 0 || confirmQuestion(question)) onUndo();
  };

  return (
    <div className="tx-cols">
      <div className="tx-stack">
        <Group
          id={orderPlaces.product}
          label={`أمر تصنيع ${no}`}
          heading
          actions={
            <Button variant="ghost" compact onClick={onClose}>
              رجوع للأوامر
            </Button>
          }
        >
          <p>
            {done
              ? `الأمر ده اتنفذ في ${dd}. ألغِ التنفيذ لو عايز تعدّل.`
              : "كل اللي بتكتبه بيتحفظ لوحده. المخزون مبيتغيرش غير لما تدوس «تنفيذ الأمر»."}
          </p>
          {done ? (
            product && <b data-nolang="1">{product.name}</b>
          ) : (
            <ProductionItemPicker
              label="المنتج التام (اللي هيتعمل)"
              inv={inv}
              item={product}
              onPick={({ id }) => set({ fin: id })}
            />
          )}
          <div className="tx-fields">
            <NumberField
              id={orderPlaces.quantity}
              label="الكمية الناتجة"
              value={qty}
              readOnly={done}
              unit={product?.unit && <span data-nolang="1">{product.unit}</span>}
              onChange={(text) => set({ qty: text })}
            />
          </div>
          {!done && (
            <ChoiceRow
              label="العملة"
              value={cur}
              onChange={(code) => set({ cur: code })}
              options={currencyOptions}
            />
          )}
        </Group>
        <Group id={orderPlaces.materials} label="الخامات" heading>
          {raws.map((raw, place) => (
            // Known by its place, and by how many there are: the next line never comes under the same button.
            <ProductionRawLine
              key={`${place}/${raws.length}`}
              number={place + 1}
              raw={raw}
              symbol={symbol}
              inv={inv}
              isDone={done}
              onChange={(fields) =>
                set({ raws: raws.map((line, i) => (i === place ? { ...line, ...fields } : line)) })
              }
              costOf={(item) => lastPurchaseCost(item, cur)}
              onRemove={() => set({ raws: raws.filter((_, i) => i !== place) })}
            />
          ))}
          {!done && (
            <>
              <div className="tx-actions">
                <Button
                  variant="secondary"
                  onClick={() => set({ raws: [...raws, { id: "", q: "", c: "" }] })}
                >
                  + إضافة خامة
                </Button>
              </div>
              <p>تكلفة الوحدة بتتملي من آخر سعر شراء مسجل بنفس العملة، وتقدر تعدّلها.</p>
            </>
          )}
        </Group>
        <Group label="تكاليف تانية (بأرقامك)" heading>
          {ex.map(({ l, a }, place) => (
            <div key={`${place}/${ex.length}`} className="tx-raw">
              <div className="tx-fields is-pair">
                <TextField
                  label="البند"
                  value={l}
                  readOnly={done}
                  onChange={(text) => setCost(place, { l: text })}
                />
                <NumberField
                  label={<MoneyLabel text="المبلغ" symbol={symbol} />}
                  value={a}
                  readOnly={done}
                  onChange={(text) => setCost(place, { a: text })}
                />
              </div>
              {!done && (
                <button
                  type="button"
                  className="tx-link"
                  onClick={() => set({ ex: ex.filter((_, i) => i !== place) })}
                >
                  شيل البند
                </button>
              )}
            </div>
          ))}
          {!done && (
            <div className="tx-raw-chips">
              {productionCostSuggestions.map((label) => (
                <button
                  key={label}
                  type="button"
                  className="tx-chip"
                  onClick={() => set({ ex: [...ex, { l: label, a: "" }] })}
                >
                  {"+ "}
                  <span>{label}</span>
                </button>
              ))}
            </div>
          )}
          <TextField
            label="ملاحظة (اختياري)"
            value={note}
            onChange={(text) => set({ note: text })}
          />
        </Group>
      </div>
      <aside className="tx-stack">
        <ProductionCosts cost={cost} symbol={symbol} salePrice={product?.sp} />
        <div className="tx-paybar">
          {done ? (
            <Button variant="secondary" wide onClick={undo}>
              إلغاء التنفيذ (يرجّع المخزون)
            </Button>
          ) : (
            <>
              {missing && <MissingNote {...missing} />}
              <Button wide disabled={Boolean(refused ?? missing)} onClick={onExecute}>
                تنفيذ الأمر (يخصم الخامات ويضيف المنتج)
              </Button>
            </>
          )}
        </div>
        {!done && (
          <Button
            variant="ghost"
            needs="delete"
            onClick={() => {
              if (confirmQuestion("أمر التصنيع ده هيتمسح نهائي ومش هيرجع من السلة. تمسحه؟"))
                onDelete();
            }}
          >
            مسح الأمر
          </Button>
        )}
      </aside>
    </div>
  );
}

/** Ids of what the button's note leads to. */
const orderPlaces = {
  product: "order-product",
  quantity: "order-quantity",
  materials: "order-materials",
};

function missingInOrder(
  order: ProductionOrder,
  product: StockItem | undefined,
): Missing | undefined {
  if (!product) return { text: "اختار المنتج التام", field: orderPlaces.product };
  if (productionCost(order).q <= 0)
    return { text: "اكتب الكمية الناتجة", field: orderPlaces.quantity };
  if (order.raws.length === 0) return { text: "ضيف الخامات", field: orderPlaces.materials };
  return hasUnreadableFigures(order)
    ? { text: unclearNumberText, field: orderPlaces.materials }
    : undefined;
}
