import { expect, test } from "vitest";

import type { Note } from "../../core/records/notes.ts";
import { findNotes, newNote, paperOf, putNote } from "./notes.ts";

const note = (id: string, ts: number, fields: Partial<Note> = {}): Note => ({
  ...newNote(id, ts),
  ...fields,
});
const notes = [
  note("old-pin", 1, { pin: true, t: "تليفون المحاسب" }),
  note("new", 9, { b: "أرقام الأكياس" }),
  note("older", 5, { t: "الإيجار", c: "from tomorrow" }),
];
const ids = (found: Note[]) => found.map(({ id }) => id);

test.each([
  { search: " ", found: ["old-pin", "new", "older"] },
  { search: "ارقام الاكياس", found: ["new"] },
  { search: "ايجار", found: ["older"] },
  { search: "غيره", found: [] },
])("a search for «$search»", ({ search, found }) =>
  expect(ids(findNotes(notes, search))).toEqual(found),
);

test("a saved note takes its old place, a new one the first", () => {
  expect(ids(putNote(notes, note("new", 10)))).toEqual(["old-pin", "new", "older"]);
  expect(ids(putNote(notes, note("newest", 10)))).toEqual(["newest", "old-pin", "new", "older"]);
});

test("an unknown paper is white", () => expect(paperOf(notes[2]!)).toBe("#ffffff"));
