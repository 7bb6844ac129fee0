import { useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { BarcodeField, barcodeTakenText } from "../BarcodeField.tsx";
import { withItem } from "../stockItems.ts";
import { hasOtherBarcode, withPriceAndBarcode } from "./itemEdit.ts";
import type { ItemViewProps } from "./ItemView.tsx";

type PriceAndBarcodeProps = Pick<
  ItemViewProps,
  "item" | "items" | "onChange" | "onMsg" | "isScanning" | "onScan"
>;

const saleWays = [
  { value: "0", label: "بالقطعة (+1 لكل مسح)" },
  { value: "1", label: "بالوزن أو الكمية (اكتبها بعد المسح)" },
];

export const priceId = "item-price";

/** How the cashier finds and sells the item. Who receives new goods may price them, but changes no price. */
export function PriceAndBarcode(props: PriceAndBarcodeProps) {
  const { item, items, onChange, onMsg, isScanning, onScan } = props;
  const [price, setPrice] = useState("");
  const [barcode, setBarcode] = useState("");
  // A price just typed can still be put right.
  const [isNew] = useState(!item.sp);
  if (!isNew && !hasRight("del")) return null;
  const isTaken = hasOtherBarcode(items, item.id, barcode);
  const save = () => {
    if (isTaken) {
      onMsg(barcodeTakenText);
      return;
    }
    const edit = (now: typeof item) => withPriceAndBarcode(now, { price, barcode }, Date.now());
    if (!onChange((list) => withItem(list, item.id, edit))) return;
    setPrice("");
    setBarcode("");
  };
  return (
    <Group id={priceId} label="الكاشير" heading>
      <NumberField
        label={`سعر البيع في الكاشير (الحالي: ${item.sp ? formatMoney(item.sp) : "غير محدد"})`}
        value={price}
        onChange={setPrice}
      />
      <BarcodeField
        label={`الباركود (الحالي: ${item.bc || "غير محدد"})`}
        value={barcode}
        onChange={setBarcode}
        isTaken={isTaken}
        isScanning={isScanning}
        onScan={onScan}
      />
      <ChoiceRow
        label="طريقة البيع في الكاشير"
        value={item.wt ? "1" : "0"}
        onChange={(way) =>
          onChange((list) => withItem(list, item.id, (now) => ({ ...now, wt: way === "1" })))
        }
        options={saleWays}
      />
      <div className="tx-actions">
        <PlainButton
          variant="secondary"
          disabled={(!price.trim() && !barcode.trim()) || isUnclearNumber(price)}
          onClick={save}
        >
          حفظ السعر والباركود
        </PlainButton>
      </div>
    </Group>
  );
}
