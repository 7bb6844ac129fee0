import { useState } from "react";

import type { CollectionSettings } from "../../core/records/settings.ts";
import {
  reminderTemplates,
  type ReminderTone,
  reminderTones,
} from "../../core/values/reminders.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { TextField } from "../../kit/TextField.tsx";

interface TemplateEditorProps {
  ct: CollectionSettings;
  onCt: (settings: CollectionSettings) => boolean;
}

/** The user's own words for each tone; an empty text goes back to the built-in ones. */
export function TemplateEditor({ ct, onCt }: TemplateEditorProps) {
  const [tone, setTone] = useState<ReminderTone>("f");
  const [typed, setTyped] = useState<string>();
  const stored = ct.tpl?.[tone] || reminderTemplates[tone];
  const save = (text: string) => {
    if (onCt({ ...ct, tpl: { ...ct.tpl, [tone]: text } })) setTyped(undefined);
  };
  return (
    <>
      <Segments
        label="نص الرسالة حسب الأسلوب"
        value={tone}
        onChange={(next) => {
          setTone(next);
          setTyped(undefined);
        }}
        options={reminderTones}
      />
      <TextField
        label="نص رسالة التذكير"
        rows={6}
        value={typed ?? stored}
        onChange={setTyped}
        hint="الكلام اللي بين الأقواس بيتبدل ببيانات العميل."
        data-nolang="1"
      />
      <div className="tx-actions">
        <PlainButton
          variant="secondary"
          disabled={typed === undefined || typed === stored}
          onClick={() => save((typed ?? "").trim())}
        >
          حفظ النص
        </PlainButton>
        {ct.tpl?.[tone] && (
          <PlainButton variant="ghost" onClick={() => save("")}>
            رجوع للنص الأصلي
          </PlainButton>
        )}
      </div>
    </>
  );
}
