import { useState } from "react";

import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { normalizeForSearch } from "../values/textKeys.ts";

interface NewSectionFormProps {
  /** Everything trimmed, no name twice. True when the section was stored: only then the form empties itself. */
  onSave: (name: string, unit: string, items: string[]) => boolean;
}

const blank = { name: "", unit: "", item: "", items: [] as string[] };

/** Collects a new section's name, unit and item names. "إلغاء" keeps what was typed. */
export function NewSectionForm({ onSave }: NewSectionFormProps) {
  const [isOpen, setIsOpen] = useState(false);
  const [form, setForm] = useState(blank);
  const change = (changes: Partial<typeof blank>) => setForm({ ...form, ...changes });

  if (!isOpen)
    return (
      <Rows>
        <Row
          title="+ قسم جديد بأصنافه"
          small="اكتب اسم القسم وضيف جواه أسماء الأصناف اللي بتختار منها بعدين."
          onClick={() => setIsOpen(true)}
        />
      </Rows>
    );

  const name = form.name.trim();
  const items = withItem(form.items, form.item);

  function save() {
    if (!onSave(name, form.unit.trim(), items)) return;
    setForm(blank);
    setIsOpen(false);
  }

  return (
    <Group label="قسم جديد" heading>
      <div className="tx-fields">
        <TextField
          label="اسم القسم"
          placeholder="مثال: مكسرات"
          value={form.name}
          onChange={(text) => change({ name: text })}
        />
        <TextField
          label="وحدة القياس (اختياري)"
          placeholder="كجم / قطعة"
          value={form.unit}
          onChange={(text) => change({ unit: text })}
        />
      </div>
      <div className="tx-fields">
        <TextField
          label="صنف جوه القسم"
          placeholder="مثال: فول سوداني بالقشر"
          value={form.item}
          onChange={(text) => change({ item: text })}
        />
        <PlainButton
          variant="secondary"
          disabled={!form.item.trim()}
          onClick={() => change({ items, item: "" })}
        >
          إضافة الصنف
        </PlainButton>
      </div>
      {form.items.length > 0 && (
        <div className="tx-actions">
          {form.items.map((item) => (
            <button
              key={item}
              type="button"
              className="tx-chip"
              title="اضغط للحذف"
              onClick={() => change({ items: form.items.filter((other) => other !== item) })}
            >
              <span data-nolang="">{item}</span> ×
            </button>
          ))}
        </div>
      )}
      <div className="tx-actions">
        <PlainButton disabled={!name} onClick={save}>
          حفظ القسم{items.length > 0 && ` (${items.length} صنف)`}
        </PlainButton>
        <PlainButton variant="ghost" onClick={() => setIsOpen(false)}>
          إلغاء
        </PlainButton>
      </div>
      <p className="tx-soft">
        الأصناف هنا اختيارات جاهزة بس. مفيش رصيد ولا حركة بتتعمل لحد ما تضيف الصنف للمخزن.
      </p>
    </Group>
  );
}

/** The names with one more, unless it is blank or there already. */
function withItem(items: string[], typed: string): string[] {
  const item = typed.trim();
  const key = normalizeForSearch(item);
  return !item || items.some((other) => normalizeForSearch(other) === key)
    ? items
    : [...items, item];
}
