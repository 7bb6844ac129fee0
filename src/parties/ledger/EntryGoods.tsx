import { useState } from "react";

import { Glyph } from "../../core/icons/Glyph.tsx";
import { ItemNameField } from "../../core/pickers/ItemNameField.tsx";
import { StockItemPicker } from "../../core/pickers/StockItemPicker.tsx";
import type { StockItem } from "../../core/records/stock.ts";
import { formatQuantity, typedAmount } from "../../core/values/numbers.ts";
import { salePriceIn } from "../../core/values/salePrices.ts";
import { itemStock } from "../../core/values/stock.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import type { EntryForm } from "./newEntry.ts";

interface EntryGoodsProps {
  form: EntryForm;
  item: StockItem | undefined;
  items: readonly StockItem[];
  /** Of the account. */
  cur: string;
  onSet: (fields: Partial<EntryForm>) => void;
}

/** Which goods the entry takes from the stock or puts into it. Folded until it is asked for: many entries need none. */
export function EntryGoods({ form, item, items, cur, onSet }: EntryGoodsProps) {
  const [isOpen, setIsOpen] = useState(false);
  const isSale = form.kind === "sale";
  const caption = isSale ? "الصنف (يتخصم من المخزن تلقائيا)" : "الصنف (يتضاف للمخزن تلقائيا)";

  const pick = (picked: StockItem) => {
    const price = isSale && form.price.trim() === "" && salePriceIn(picked, cur);
    onSet({
      itemId: picked.id,
      newItem: "",
      ...(price && { price: String(price) }),
    });
  };
  const chosen = item?.name ?? (isOpen ? "" : form.newItem.trim());
  if (chosen) {
    const change = () => {
      setIsOpen(true);
      // The price that came with the goods goes with them.
      const isOwn = isSale && item && typedAmount(form.price) === salePriceIn(item, cur);
      onSet({ itemId: "", ...(isOwn && { price: "" }) });
    };
    return (
      <div className="tx-pick">
        <span className="tx-body">
          <small>{caption}: </small>
          <b data-nolang="1">{chosen}</b>
        </span>
        <PlainButton variant="secondary" compact onClick={change}>
          غيّر الصنف
        </PlainButton>
      </div>
    );
  }
  return (
    <div className="tx-stack">
      <button
        type="button"
        className="tx-fold"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      >
        <Glyph n="inv" s={20} />
        {caption}
        {!isOpen && <>: {"غير محدد"}</>}
        <span>
          <Glyph n={isOpen ? "up" : "dn"} />
        </span>
      </button>
      {isOpen && (
        <>
          <StockItemPicker items={items} label={caption} onPick={pick} info={stockText} />
          <ItemNameField
            label="أو اسم صنف جديد (يتفتح في المخزن تلقائيا)"
            value={form.newItem}
            onChange={(newItem) => onSet({ newItem })}
            placeholder="اكتب أول حرف وهتظهر الاقتراحات"
          />
        </>
      )}
    </div>
  );
}

const stockText = (item: StockItem) =>
  `الرصيد ${formatQuantity(itemStock(item))}${item.unit ? ` ${item.unit}` : ""}`;
