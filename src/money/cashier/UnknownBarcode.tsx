import { useState } from "react";

import { StockItemPicker } from "../../core/pickers/StockItemPicker.tsx";
import type { StockItem } from "../../core/records/stock.ts";
import { Callout } from "../../kit/Callout.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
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
    <PlainButton variant="ghost" onClick={onClose}>
      إغلاق
    </PlainButton>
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
              <PlainButton key={item.id} variant="secondary" onClick={() => onPick(item)}>
                <span data-nolang="1">{item.name}</span>
              </PlainButton>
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
          <PlainButton disabled={!item} onClick={() => item && onLink(item)}>
            ربط وإضافة للسلة
          </PlainButton>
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
