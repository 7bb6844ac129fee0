import type { Note } from "../../core/records/notes.ts";
import { remember } from "../../core/values/remember.ts";
import { normalizeForSearch } from "../../core/values/textKeys.ts";
import { noteColors } from "./noteColors.ts";

export const newNote = (id: string, ts: number): Note => ({
  id,
  t: "",
  b: "",
  c: "",
  pin: false,
  ts,
});

export const isBlank = ({ t, b }: Note) => !t.trim() && !b.trim();

/** The note in place of its former version; a new one comes first. */
export const putNote = (notes: readonly Note[], note: Note): Note[] =>
  notes.some(({ id }) => id === note.id)
    ? notes.map((known) => (known.id === note.id ? note : known))
    : [note, ...notes];

/** Notes that hold the text, pinned ones first, then the newest. */
export function findNotes(notes: readonly Note[], search: string): Note[] {
  const wanted = normalizeForSearch(search);
  return notes
    .filter((note) => !wanted || searchedText(note).includes(wanted))
    .sort((a, b) => Number(b.pin) - Number(a.pin) || b.ts - a.ts);
}

const searchedText = remember(({ t, b }: Note) => normalizeForSearch(`${t} ${b}`));

export const paperOf = ({ c }: Pick<Note, "c">) =>
  (noteColors.find(([key]) => key === c) ?? noteColors[0]!)[1];
