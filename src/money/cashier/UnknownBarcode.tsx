import { useState } from "react";

import { StockItemPicker } from "../../core/pickers/StockItemPicker.tsx";
import type { StockItem } from "../../core/records/stock.ts";
import { Button } from "../../kit/Button.tsx";
import { Callout } from "../../kit/Callout.tsx";
import { mostListed, RecordChoice } from "./RecordChoice.tsx";

interface UnknownBarcodeProps {
  code: string;
  /** The items that carry it: none or several. */
  matches: readonly StockItem[];
  items: readonly StockItem[];
  onLink: (item: StockItem) => void;
  onPick: (item: StockItem) => void;
  /** A slip of the scanner. */
  onClose: () => void;
}

/** A barcode that doesn't tell which item it is. */
export function UnknownBarcode({
  code,
  matches,
  items,
  onLink,
  onPick,
  onClose,
}: UnknownBarcodeProps) {
  const [chosen, setChosen] = useState("");
  const close = (
    <Button variant="ghost" onClick={onClose}>
      إغلاق
    </Button>
  );
  const number = <bdi className="tx-n">{code}</bdi>;
  if (matches.length > 0)
    return (
      <Callout
        alert
        title={<>الباركود {number} على أكتر من صنف. اختار المقصود.</>}
        actions={
          <>
            {matches.map((item) => (
              <Button key={item.id} variant="secondary" onClick={() => onPick(item)}>
                <span data-nolang="1">{item.name}</span>
              </Button>
            ))}
            {close}
          </>
        }
      />
    );
  const item = items.find(({ id }) => id === chosen);
  return (
    <Callout
      alert
      title={<>الباركود {number} مش مربوط بصنف. اختار الصنف لربطه (مرة واحدة).</>}
      actions={
        <>
          <Button disabled={!item} onClick={() => item && onLink(item)}>
            ربط وإضافة للسلة
          </Button>
          {close}
        </>
      }
    >
      {items.length > mostListed ? (
        <>
          {item && <b data-nolang="1">{item.name}</b>}
          <StockItemPicker items={items} label="الصنف" onPick={({ id }) => setChosen(id)} />
        </>
      ) : (
        <RecordChoice
          label="الصنف"
          none="اختار الصنف"
          records={items}
          value={chosen}
          onChange={setChosen}
        />
      )}
    </Callout>
  );
}
