import type { RawMaterial } from "../../core/records/production.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { itemStock } from "../../core/values/stock.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { quantityText } from "../stockItems.ts";
import { MoneyLabel } from "./MoneyLabel.tsx";
import { orderFigure } from "./productionCost.ts";
import { ProductionItemPicker } from "./ProductionItemPicker.tsx";

interface ProductionRawLineProps {
  /** Counted from 1. */
  number: number;
  raw: RawMaterial;
  symbol: string;
  inv: readonly StockItem[];
  isDone: boolean;
  onChange: (fields: Partial<RawMaterial>) => void;
  /** The item's last purchase cost in the order's currency; 0 without one. */
  costOf: (item: StockItem) => number;
  onRemove: () => void;
}

export function ProductionRawLine(props: ProductionRawLineProps) {
  const { number, raw, symbol, inv, isDone, onChange, costOf, onRemove } = props;
  const item = findRecord(inv, raw.id);
  const [quantity, cost] = [orderFigure(raw.q), orderFigure(raw.c)];
  return (
    <div className="tx-raw">
      {isDone ? (
        <b data-nolang="1">{item?.name ?? "?"}</b>
      ) : (
        <ProductionItemPicker
          label={`خامة ${number}`}
          inv={inv}
          item={item}
          onPick={(picked) => onChange({ id: picked.id, c: String(costOf(picked) || "") })}
        />
      )}
      <div className="tx-fields is-pair">
        <NumberField
          label="الكمية"
          value={raw.q}
          readOnly={isDone}
          onChange={(q) => onChange({ q })}
        />
        <NumberField
          label={<MoneyLabel text="تكلفة الوحدة" symbol={symbol} />}
          value={raw.c}
          readOnly={isDone}
          onChange={(c) => onChange({ c })}
        />
      </div>
      {item && (
        <small className="tx-soft">
          {"المتاح في المخزن: "}
          <span data-nolang="1">{quantityText(itemStock(item), item.unit)}</span>
          {quantity > 0 && cost > 0 && (
            <>
              {" · "}
              {"الإجمالي "}
              <bdi>{`${formatMoney(quantity * cost)} ${symbol}`}</bdi>
            </>
          )}
        </small>
      )}
      {!isDone && item && quantity > itemStock(item) && (
        <small className="tx-is-wait">الكمية أكبر من المتاح في المخزن.</small>
      )}
      {!isDone && (
        <button type="button" className="tx-link" onClick={onRemove}>
          شيل الخامة
        </button>
      )}
    </div>
  );
}
