import { useState } from "react";

import { MissingNote } from "../../core/forms/MissingNote.tsx";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatQuantity, typedAmount } from "../../core/values/numbers.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import type { ChangeItems } from "../stockItems.ts";
import { WarehouseChoice } from "../WarehouseChoice.tsx";
import { MoveWord } from "./MoveWord.tsx";
import { QuantityLabel } from "./QuantityLabel.tsx";
import { transferItem } from "./transferItem.ts";

interface QuickTransferFormProps {
  item: StockItem;
  /** Id of the warehouse whose list is shown. */
  from: string;
  whs: readonly Warehouse[];
  onChange: ChangeItems;
  onClose: () => void;
}

/** Under the row of an item: sends some of it to another warehouse. */
export function QuickTransferForm(props: QuickTransferFormProps) {
  const { item, from, whs, onChange, onClose } = props;
  const others = whs.filter(({ id }) => id !== from);
  const [to, setTo] = useState(others[0]?.id ?? "");
  const [text, setText] = useState("");
  const stock = warehouseStock(item, from);
  const quantity = typedAmount(text);
  const move = () => {
    if (transferItem({ item, from, to, quantity, whs, onChange })) onClose();
  };
  return (
    <div className="tx-stack tx-inset">
      <WarehouseChoice label="انقل إلى" warehouses={others} value={to} onChange={setTo} />
      <NumberField
        label={<QuantityLabel unit={item.unit} />}
        placeholder={`المتاح ${formatQuantity(stock)}`}
        value={text}
        onChange={setText}
        autoFocus
      />
      <div className="tx-actions">
        <PlainButton disabled={!to || quantity <= 0} onClick={move}>
          <MoveWord />
        </PlainButton>
        <PlainButton variant="secondary" onClick={() => setText(`${stock}`)}>
          كل الرصيد
        </PlainButton>
        <PlainButton variant="ghost" onClick={onClose}>
          إلغاء
        </PlainButton>
        {quantity <= 0 && <MissingNote text="اكتب الكمية" />}
      </div>
    </div>
  );
}
