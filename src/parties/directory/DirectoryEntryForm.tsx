import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { contactKinds } from "../../core/values/vocabulary.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { DirectoryForm } from "./worldDirectory.ts";

interface DirectoryEntryFormProps {
  form: DirectoryForm;
  onForm: (form: DirectoryForm) => void;
  onSave: () => void;
  onClose: () => void;
}

/** An outside contact as the user writes it down. */
export function DirectoryEntryForm({ form, onForm, onSave, onClose }: DirectoryEntryFormProps) {
  const field = (name: keyof DirectoryForm) => ({
    value: form[name],
    onChange: (text: string) => onForm({ ...form, [name]: text }),
  });
  // A copied ready-made row may be of a kind that the form doesn't offer.
  const kinds = contactKinds.includes(form.kind) ? contactKinds : [form.kind, ...contactKinds];
  return (
    <>
      <div className="tx-fields">
        <TextField label="الاسم" {...field("name")} />
        <TextField label="الدولة" {...field("country")} />
        <TextField label="الأصناف" {...field("cats")} />
      </div>
      <ChoiceRow
        label="النوع"
        {...field("kind")}
        options={kinds.map((kind) => ({ value: kind, label: kind }))}
      />
      <div className="tx-fields">
        <TextField label="تليفون / واتساب" inputMode="tel" {...field("ph")} />
        <TextField label="إيميل" inputMode="email" {...field("em")} />
        <TextField label="الموقع" inputMode="url" {...field("site")} />
        <TextField label="ملاحظات" {...field("nt")} />
      </div>
      <div className="tx-actions">
        <PlainButton disabled={!form.name.trim()} onClick={onSave}>
          حفظ
        </PlainButton>
        <PlainButton variant="secondary" onClick={onClose}>
          إلغاء
        </PlainButton>
        {!form.name.trim() && <MissingNote text="اكتب الاسم" />}
      </div>
    </>
  );
}
