import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { ItemNameField } from "../../core/pickers/ItemNameField.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { barcodeTakenText } from "../BarcodeField.tsx";
import { withItem } from "../stockItems.ts";
import {
  applyEdit,
  formOf,
  hasOtherBarcode,
  hasOtherName,
  isUnchanged,
  type ItemEditForm,
} from "./itemEdit.ts";
import type { ItemViewProps } from "./ItemView.tsx";

type ItemEditorProps = Pick<ItemViewProps, "item" | "items" | "onChange">;

export function ItemEditor({ item, items, onChange }: ItemEditorProps) {
  // Only what was typed is kept: the other fields follow the item, which may change beside this form.
  const [typed, setTyped] = useState<Partial<ItemEditForm>>({});
  const form = { ...formOf(item), ...typed };
  const set = (fields: Partial<ItemEditForm>) => setTyped({ ...typed, ...fields });

  const name = form.n.trim();
  const isTaken = hasOtherName(items, item.id, form.n);
  const isCodeTaken = hasOtherBarcode(items, item.id, form.b);
  const isRenamed = name !== "" && name !== item.name;
  const save = () => {
    const edit = (now: typeof item) => applyEdit(now, { ...formOf(now), ...typed }, Date.now());
    const done = "تم حفظ تعديل الصنف.";
    if (onChange((list) => withItem(list, item.id, edit), { done })) setTyped({});
  };
  return (
    <Group label="تعديل الصنف" heading>
      <ItemNameField
        label="اسم الصنف"
        value={form.n}
        onChange={(n) => set({ n })}
        onPick={(n, unit) => set({ n, ...(unit && !form.u.trim() && { u: unit }) })}
      />
      {isTaken && <p className="tx-is-out">في صنف تاني بنفس الاسم. غيّر الاسم الأول.</p>}
      <div className="tx-fields is-pair">
        <TextField label="وحدة القياس" value={form.u} onChange={(u) => set({ u })} />
        <NumberField label="سعر البيع في الكاشير" value={form.p} onChange={(p) => set({ p })} />
        <TextField
          label="القسم"
          placeholder="مثال: مكسرات"
          value={form.s}
          onChange={(s) => set({ s })}
        />
        <NumberField label="حد أدنى للتنبيه" value={form.mn} onChange={(mn) => set({ mn })} />
      </div>
      <TextField
        label="باركود"
        value={form.b}
        onChange={(b) => set({ b })}
        error={isCodeTaken && barcodeTakenText}
      />
      <TextField
        label="ملاحظات"
        placeholder="أي ملاحظة عن الصنف"
        value={form.nt}
        onChange={(nt) => set({ nt })}
      />
      {isRenamed && (
        <p>
          تغيير الاسم بيظهر في المخزن والتقارير والفواتير الجديدة. الفواتير القديمة بتفضل بالاسم اللي
          اتكتبت بيه، والأرصدة والحركات ما بتتغيرش.
        </p>
      )}
      <div className="tx-actions">
        <Button
          needs="edit"
          disabled={
            !name ||
            isTaken ||
            isCodeTaken ||
            [form.p, form.mn].some(isUnclearNumber) ||
            isUnchanged(item, form)
          }
          onClick={save}
        >
          حفظ تعديل الصنف
        </Button>
      </div>
    </Group>
  );
}
