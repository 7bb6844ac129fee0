import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { useInSight } from "../../core/forms/useInSight.ts";
import type { StockMove } from "../../core/records/stock.ts";
import { recordDate } from "../../core/values/dates.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { type ChangeItems, withItem } from "../stockItems.ts";
import { moveWords } from "./moveWords.ts";
import { type MoveEditForm, moveEditForm, withEditedMove } from "./stockMoves.ts";

interface MoveEditorProps {
  itemId: string;
  move: StockMove;
  onChange: ChangeItems;
  onClose: () => void;
}

export function MoveEditor({ itemId, move, onChange, onClose }: MoveEditorProps) {
  const [form, setForm] = useState(() => moveEditForm(move));
  const set = (fields: Partial<MoveEditForm>) => setForm({ ...form, ...fields });
  const box = useInSight<HTMLElement>();
  const save = () => {
    const edit = (items: Parameters<typeof withItem>[0]) =>
      withItem(items, itemId, (item) => withEditedMove(item, form, Date.now()));
    if (onChange(edit)) onClose();
  };
  return (
    <section ref={box} className="tx-stack tx-inset" aria-label={moveWords.edit}>
      <h3 className="tx-head-text">{moveWords.edit}</h3>
      <div className="tx-fields">
        <DateField
          label="التاريخ"
          value={form.d}
          onChange={(d) => set({ d })}
          read={(d) => recordDate({ ...move, d })}
        />
        <TextField label="البيان" value={form.t} onChange={(t) => set({ t })} />
        <NumberField label="الكمية" value={form.q} onChange={(q) => set({ q })} />
      </div>
      <div className="tx-actions">
        <Button disabled={!form.t.trim() || typedAmount(form.q) === 0} onClick={save}>
          حفظ التعديل
        </Button>
        <Button variant="secondary" onClick={onClose}>
          إلغاء
        </Button>
      </div>
    </section>
  );
}
