import { type KeyboardEvent, memo, useState } from "react";

import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import type { StockItem } from "../../core/records/stock.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber, unclearNumberText } from "../../kit/unclearNumber.ts";
import { addOne, type CartLine, changeLine, removeLine, takeOne } from "./cart.ts";
import { isLowered, keepsPrice } from "./sale.ts";
import { lineFieldId } from "./saleFields.ts";

interface CartPanelProps {
  cart: readonly CartLine[];
  items: readonly StockItem[];
  /** The sale's currency. */
  cur: string;
  onChange: (change: (cart: CartLine[]) => CartLine[]) => void;
  /** Enter in a field: on to the next item. */
  onDone: () => void;
}

export const CartPanel = memo(function CartPanel(props: CartPanelProps) {
  const { cart, items, cur, onChange, onDone } = props;
  const symbol = currencySymbol(cur);
  const onEnter = (event: KeyboardEvent) => {
    if (event.key === "Enter") onDone();
  };
  return (
    <Group
      id="pos-cart"
      label="السلة"
      heading
      actions={<span className="tx-tag">{cart.length}</span>}
    >
      {cart.length === 0 ? (
        <Empty icon={<NavIcon n="pos" />} title="السلة فاضية">
          <p>اضغط على أي صنف فوق عشان تضيفه.</p>
        </Empty>
      ) : (
        <ul className="tx-lines">
          {cart.map((line, place) => (
            // What is typed has no id: without its name, the next line would come under the same buttons.
            <li key={line.id ?? `${place} ${line.name}`} className="tx-line">
              <b data-nolang="1">{line.name}</b>
              <b>
                <span className="tx-sr">الإجمالي</span>{" "}
                <Sum
                  value={formatMoney(typedAmount(line.qty) * typedAmount(line.price))}
                  unit={symbol}
                />
              </b>
              <div className="tx-edit">
                <span className="tx-step">
                  <button
                    type="button"
                    aria-label="أنقص"
                    onClick={() => onChange((now) => takeOne(now, place))}
                  >
                    <Glyph n="minus" s={20} />
                  </button>
                  <input
                    id={lineFieldId("qty", line.id ?? place)}
                    className="tx-input is-num"
                    inputMode="decimal"
                    autoComplete="off"
                    aria-label={`الكمية ${place + 1}`}
                    aria-invalid={isUnclearNumber(line.qty) || undefined}
                    value={line.qty}
                    onKeyDown={onEnter}
                    onChange={({ target }) =>
                      onChange((now) => changeLine(now, place, { qty: target.value }))
                    }
                  />
                  <button
                    type="button"
                    aria-label="زوّد"
                    onClick={() => onChange((now) => addOne(now, place))}
                  >
                    <Glyph n="plus" s={20} />
                  </button>
                </span>
                <span className="tx-affix">
                  <input
                    id={lineFieldId("price", line.id ?? place)}
                    className="tx-input is-num"
                    inputMode="decimal"
                    autoComplete="off"
                    aria-label={`السعر ${place + 1}`}
                    aria-invalid={isUnclearNumber(line.price) || undefined}
                    value={line.price}
                    onKeyDown={onEnter}
                    onChange={({ target }) =>
                      onChange((now) => changeLine(now, place, { price: target.value }))
                    }
                  />
                  <span>{symbol}</span>
                </span>
                <button
                  type="button"
                  className="tx-link tx-is-out"
                  onClick={() => onChange((now) => removeLine(now, place))}
                >
                  حذف
                </button>
              </div>
              {[line.qty, line.price].some(isUnclearNumber) ? (
                <small className="tx-is-out">{unclearNumberText}</small>
              ) : (
                isLowered(line, items) &&
                !keepsPrice(line, cart, cur) && (
                  <small className="tx-is-wait">السعر ده هيبقى للكل. لزبون واحد؟ اكتب خصم.</small>
                )
              )}
            </li>
          ))}
        </ul>
      )}
      <ManualLine onAdd={(line) => onChange((now) => [...now, line])} />
    </Group>
  );
});

function ManualLine({ onAdd }: { onAdd: (line: CartLine) => void }) {
  const [isOpen, setOpen] = useState(false);
  const [name, setName] = useState("");
  const [price, setPrice] = useState("");
  const canAdd = name.trim() !== "" && !isUnclearNumber(price);
  const add = () => {
    if (!canAdd) return;
    onAdd({ name: name.trim(), qty: "1", price });
    setName("");
    setPrice("");
  };
  const onEnter = (event: KeyboardEvent) => {
    if (event.key === "Enter") add();
  };
  return (
    <>
      <button
        type="button"
        className="tx-fold tx-soft"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        + صنف يدوي (بدون مخزون)
        <span>
          <Glyph n={isOpen ? "up" : "dn"} />
        </span>
      </button>
      {isOpen && (
        <>
          <div className="tx-fields is-pair">
            <TextField
              label="صنف يدوي (بدون مخزون)"
              value={name}
              onChange={setName}
              onKeyDown={onEnter}
            />
            <NumberField label="سعره" value={price} onChange={setPrice} onKeyDown={onEnter} />
          </div>
          <PlainButton variant="secondary" disabled={!canAdd} onClick={add}>
            إضافة للسلة
          </PlainButton>
          {!name.trim() && <MissingNote text="اكتب الصنف" />}
        </>
      )}
    </>
  );
}
