import type { NewId } from "../../core/values/ids.ts";

/** Notes and questions for the accountant, the newest first. */
export interface AccountantNotes {
  notes: readonly AccountantNote[];
}

export interface AccountantNote {
  id: string;
  t: string;
  /** When it was written, ms. */
  d: number;
  done: boolean;
}

export const noNotes: AccountantNotes = { notes: [] };

/** The stored notes; a record from a backup may hold anything. */
export const readNotes = (stored: AccountantNotes | null): readonly AccountantNote[] =>
  Array.isArray(stored?.notes)
    ? (stored.notes as readonly (AccountantNote | null)[]).filter(
        (note): note is AccountantNote => typeof note?.t === "string" && note.t !== "",
      )
    : [];

export const addNote = (
  notes: readonly AccountantNote[],
  text: string,
  newId: NewId,
  now = Date.now(),
): readonly AccountantNote[] => {
  const t = text.trim();
  return t ? [{ id: newId("an"), t, d: now, done: false }, ...notes] : notes;
};

export const toggleNote = (notes: readonly AccountantNote[], id: string) =>
  notes.map((note) => (note.id === id ? { ...note, done: !note.done } : note));
