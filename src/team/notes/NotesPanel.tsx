import { useState } from "react";

import { NewBar } from "../../core/forms/NewBar.tsx";
import { TypedText } from "../../core/forms/TypedText.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { shortDate } from "../../core/language/dayTexts.ts";
import type { Change } from "../../core/records/change.ts";
import type { Note } from "../../core/records/notes.ts";
import { newId } from "../../core/values/ids.ts";
import { Empty } from "../../kit/Empty.tsx";
import { NoteEditor } from "./NoteEditor.tsx";
import { findNotes, newNote, paperOf, putNote } from "./notes.ts";

export interface NotesPanelProps {
  notes: readonly Note[];
  setNotes: Change<Note[]>;
}

const previewLength = 140;

/** Coloured notes with a search; one at a time is open. */
export function NotesPanel({ notes, setNotes }: NotesPanelProps) {
  const [search, setSearch] = useState("");
  const [open, setOpen] = useState<Note>();
  if (open) {
    return (
      <NoteEditor
        key={open.id}
        note={open}
        isStored={notes.some(({ id }) => id === open.id)}
        onSave={(note, along) => setNotes((now) => putNote(now, note), along)}
        onDelete={() =>
          setNotes((now) => now.filter(({ id }) => id !== open.id), { done: "تم حذف الملاحظة" })
        }
        onClose={() => setOpen(undefined)}
      />
    );
  }
  const found = findNotes(notes, search);
  return (
    <>
      <NewBar
        label="+ ملاحظة جديدة"
        heading="ملاحظات"
        onNew={() => setOpen(newNote(newId("nt"), Date.now()))}
      />
      <div className="tx-add-line">
        <input
          type="search"
          className="tx-input"
          aria-label="بحث في الملاحظات"
          placeholder="ابحث في الملاحظات"
          value={search}
          onChange={({ target }) => setSearch(target.value)}
        />
      </div>
      {found.length === 0 && (
        <Empty
          title={
            notes.length > 0
              ? "مفيش ملاحظة بالاسم ده."
              : 'لسه مفيش ملاحظات. اضغط "ملاحظة جديدة" وسجّل أي حاجة تفتكرها.'
          }
        />
      )}
      <ul className="tx-notes">
        {found.map((note) => (
          <li key={note.id}>
            <button
              type="button"
              className="tx-note-paper"
              style={{ background: paperOf(note) }}
              onClick={() => setOpen(note)}
            >
              <b>
                {note.pin && <Glyph n="pin" />}
                {note.t ? <TypedText text={note.t} /> : "بدون عنوان"}
              </b>
              <TypedText text={note.b.slice(0, previewLength)} />
              <small>{shortDate(note.ts)}</small>
            </button>
          </li>
        ))}
      </ul>
    </>
  );
}
