import { useContext, useMemo, useState } from "react";

import { SectionWay } from "../../core/navigation/SectionWay.ts";
import { StockItemPicker } from "../../core/pickers/StockItemPicker.tsx";
import type { StockItem } from "../../core/records/stock.ts";
import { itemStock } from "../../core/values/stock.ts";
import { quantityText } from "../stockItems.ts";
import { askForNewItem } from "../stockTarget.ts";

interface ProductionItemPickerProps {
  label: string;
  inv: readonly StockItem[];
  /** The chosen item; absent when there is none, or when it was deleted. */
  item: StockItem | undefined;
  onPick: (item: StockItem) => void;
}

/** Chooses a material or product among the items in use. */
export function ProductionItemPicker({ label, inv, item, onPick }: ProductionItemPickerProps) {
  const [isChanging, setIsChanging] = useState(false);
  const canAddItems = useContext(SectionWay)("inv") !== undefined;
  const items = useMemo(() => inv.filter(({ blk }) => !blk), [inv]);
  if (item && !isChanging)
    return (
      <div className="tx-pick">
        <span className="tx-body">
          <small>{label}</small>{" "}
          <b data-nolang="1">{item.unit ? `${item.name} (${item.unit})` : item.name}</b>
        </span>
        <button type="button" className="tx-link" onClick={() => setIsChanging(true)}>
          غيّر
        </button>
      </div>
    );
  return (
    <div>
      {items.length === 0 ? (
        <p>{`${label}: لسه مفيش أصناف في المخزن. أضفها من «الأصناف» الأول.`}</p>
      ) : (
        <StockItemPicker
          label={label}
          items={items}
          info={stockInfo}
          hint="مفيش صنف بالاسم ده في القسم."
          onPick={(picked) => {
            setIsChanging(false);
            onPick(picked);
          }}
        />
      )}
      {canAddItems && (
        <button type="button" className="tx-link" onClick={askForNewItem}>
          لسه مش في المخزن؟ ضيفه كصنف جديد
        </button>
      )}
    </div>
  );
}

const stockInfo = (item: StockItem) => quantityText(itemStock(item), item.unit);
