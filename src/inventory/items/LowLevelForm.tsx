import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { typedAmount } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { withItem } from "../stockItems.ts";
import { withLowLevel } from "./itemEdit.ts";
import type { ItemViewProps } from "./ItemView.tsx";

/** The stock at which the item is to be bought again; saved empty, it goes. */
export function LowLevelForm({ item, onChange }: Pick<ItemViewProps, "item" | "onChange">) {
  const [text, setText] = useState("");
  const save = () => {
    const level = typedAmount(text);
    if (onChange((items) => withItem(items, item.id, (now) => withLowLevel(now, level))))
      setText("");
  };
  return (
    <Group label="تنبيه النقص" heading>
      <NumberField
        label={`حد التنبيه للنقص (الحالي: ${item.min ?? "غير محدد"})`}
        value={text}
        onChange={setText}
      />
      <div className="tx-actions">
        <Button needs="edit" variant="secondary" disabled={isUnclearNumber(text)} onClick={save}>
          حفظ حد التنبيه
        </Button>
      </div>
    </Group>
  );
}
