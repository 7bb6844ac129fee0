import { useEffect, useRef, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { useBeforeLeaving } from "../../core/forms/useBeforeLeaving.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { useOwnPage } from "../../core/navigation/useOwnPage.ts";
import type { Along } from "../../core/records/change.ts";
import type { Note } from "../../core/records/notes.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { toolWord } from "../dailyTools/toolWord.ts";
import { noteColors } from "./noteColors.ts";
import { isBlank, paperOf } from "./notes.ts";

interface NoteEditorProps {
  note: Note;
  isStored: boolean;
  onSave: (note: Note, along: Along) => boolean;
  onDelete: () => boolean;
  onClose: () => void;
}

const pauseMs = 300;

/** A note saves itself while it is written, and whatever still waits when it is left. */
export function NoteEditor(props: NoteEditorProps) {
  const { note, isStored, onSave, onDelete, onClose } = props;
  const [draft, setDraft] = useState(note);
  // What is not saved yet. Merely opened and closed at once, a note stays as it was.
  const waiting = useRef<Note>(undefined);
  const save = useRef(onSave);
  useEffect(() => {
    save.current = onSave;
  });
  const store = (written: Note | undefined, along: Along = { isTyping: true }) => {
    if (!written || isBlank(written)) return true;
    const isStored = save.current({ ...written, ts: Date.now() }, along);
    if (isStored) waiting.current = undefined;
    return isStored;
  };
  useEffect(() => {
    const timer = setTimeout(() => store(draft), pauseMs);
    return () => clearTimeout(timer);
  }, [draft]);
  useEffect(() => () => void store(waiting.current), []);
  useBeforeLeaving(() => void store(waiting.current));
  useOwnPage(true, onClose);
  const text = useRef<HTMLTextAreaElement>(null);
  useEffect(() => {
    if (isBlank(note)) text.current?.focus();
  }, [note]);

  const set = (fields: Partial<Note>) => {
    const next = { ...draft, ...fields };
    waiting.current = next;
    setDraft(next);
  };
  const saveAndClose = () => {
    if (store(draft, { done: "تم حفظ الملاحظة" })) onClose();
  };
  const remove = () => {
    if (!onDelete()) return;
    waiting.current = undefined;
    onClose();
  };
  return (
    <section
      className="tx-note-paper tx-note-edit"
      aria-label="ملاحظة"
      style={{ background: paperOf(draft) }}
    >
      <input
        className="tx-input"
        dir={draft.t ? "auto" : undefined}
        autoComplete="off"
        aria-label="عنوان الملاحظة"
        placeholder="عنوان الملاحظة"
        value={draft.t}
        onChange={({ target }) => set({ t: target.value })}
      />
      <textarea
        ref={text}
        className="tx-input"
        dir={draft.b ? "auto" : undefined}
        rows={10}
        aria-label="نص الملاحظة"
        placeholder="اكتب ملاحظتك هنا..."
        value={draft.b}
        onChange={({ target }) => set({ b: target.value })}
      />
      <div className="tx-note-papers">
        {noteColors.map(([key, colour]) => (
          <button
            key={key}
            type="button"
            aria-label={`لون ${key || "أبيض"}`}
            aria-pressed={draft.c === key}
            style={{ background: colour }}
            onClick={() => set({ c: key })}
          />
        ))}
        <PlainButton
          variant="ghost"
          compact
          selected={draft.pin}
          onClick={() => set({ pin: !draft.pin })}
        >
          {draft.pin ? (
            <>
              <Glyph n="pin" /> مثبّتة
            </>
          ) : (
            "تثبيت"
          )}
        </PlainButton>
      </div>
      <div className="tx-actions">
        <PlainButton onClick={saveAndClose}>حفظ</PlainButton>
        <PlainButton variant="secondary" onClick={onClose}>
          رجوع
        </PlainButton>
        {isStored && (
          <Button variant="ghost" needs="delete" onClick={remove}>
            {toolWord("مسح")}
          </Button>
        )}
      </div>
    </section>
  );
}
