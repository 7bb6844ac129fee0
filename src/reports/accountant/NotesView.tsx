import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { formatDayDate } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { TextField } from "../../kit/TextField.tsx";
import { type AccountantNote, addNote, toggleNote } from "./accountantNotes.ts";

type Notes = readonly AccountantNote[];

interface NotesViewProps {
  notes: Notes;
  onChange: (change: (notes: Notes) => Notes) => void;
}

export function NotesView({ notes, onChange }: NotesViewProps) {
  const [text, setText] = useState("");
  const add = () => {
    onChange((newest) => addNote(newest, text, newId));
    setText("");
  };
  return (
    <Section label="ملاحظات للمحاسب" heading>
      <TextField
        label="اكتب ملاحظة أو سؤال"
        placeholder="مثال: راجع فاتورة رقم ..."
        value={text}
        onChange={setText}
      />
      <div className="tx-actions">
        <Button disabled={!text.trim()} onClick={add}>
          إضافة
        </Button>
      </div>
      {notes.length === 0 && <p>مفيش ملاحظات.</p>}
      <ul className="tx-rows">
        {notes.map(({ id, t, d, done }) => (
          <li key={id} className="tx-pack-note">
            <p data-nolang="1">{done ? <s>{t}</s> : t}</p>
            <small className="tx-soft">{formatDayDate(d)}</small>
            <div className="tx-actions">
              <Button
                variant="secondary"
                compact
                onClick={() => onChange((newest) => toggleNote(newest, id))}
              >
                {done ? "إعادة فتح" : "تم"}
              </Button>
              <Button
                variant="ghost"
                compact
                onClick={() => onChange((newest) => newest.filter((note) => note.id !== id))}
              >
                حذف
              </Button>
            </div>
          </li>
        ))}
      </ul>
    </Section>
  );
}
