import { useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { useInSight } from "../../core/forms/useInSight.ts";
import { ItemNameField } from "../../core/pickers/ItemNameField.tsx";
import type { LedgerEntry } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { recordDate } from "../../core/values/dates.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { changeText, editedEntry, entryTexts, hasLettersInNumbers } from "./entryEdit.ts";

interface EntryEditorProps {
  entry: LedgerEntry;
  items: readonly StockItem[];
  onSave: (entry: LedgerEntry) => boolean;
  onClose: () => void;
}

const numbers = [
  { field: "db", label: "مدين (عليه)" },
  { field: "cr", label: "دائن (له)" },
  { field: "qi", label: "بضائع وارد" },
  { field: "qo", label: "بضائع صادر" },
  { field: "p", label: "السعر (الإجمالي بيتحسب تلقائي)" },
] as const;

/** Corrects one stored line. It keeps what it was opened with: give it a new key for another line. */
export function EntryEditor({ entry, items, onSave, onClose }: EntryEditorProps) {
  const [texts, setTexts] = useState(() => entryTexts(entry));
  const itemNames = useMemo(() => items.map(({ name }) => name), [items]);
  const box = useInSight<HTMLDivElement>();
  const set = (field: keyof typeof texts) => (text: string) =>
    setTexts(changeText(texts, field, text));

  const save = () => {
    if (onSave(editedEntry(entry, texts))) onClose();
  };
  return (
    <Section label="تعديل الحركة" heading>
      <div id="tx-edit-box" ref={box} className="tx-stack">
        <div className="tx-fields">
          <DateField
            label="التاريخ"
            value={texts.d}
            onChange={set("d")}
            read={(d) => recordDate({ ...entry, d })}
          />
          <ItemNameField label="البيان" value={texts.t} onChange={set("t")} extra={itemNames} />
        </div>
        <div className="tx-fields is-pair">
          {numbers.map(({ field, label }) => (
            <NumberField key={field} label={label} value={texts[field]} onChange={set(field)} />
          ))}
        </div>
        <div className="tx-actions">
          <Button disabled={!texts.t.trim() || hasLettersInNumbers(texts)} onClick={save}>
            حفظ التعديل
          </Button>
          <Button variant="ghost" onClick={onClose}>
            إلغاء
          </Button>
          {!texts.t.trim() && <MissingNote text="اكتب البيان الأول." />}
        </div>
      </div>
    </Section>
  );
}
