import { useState } from "react";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import type { Note } from "../../core/records/notes.ts";
import { draw } from "../../kit/testPage.tsx";
import { newNote } from "./notes.ts";
import { NotesPanel } from "./NotesPanel.tsx";

const rent: Note = { ...newNote("nt-1", 5), t: "الإيجار", b: "أول الشهر" };

/** The panel over a device of its own; gives what is stored. */
function openNotes(...first: Note[]) {
  let stored = first;
  function Panel() {
    const [notes, setNotes] = useState(first);
    const change = (next: (now: Note[]) => Note[]) => {
      stored = next(stored);
      setNotes(stored);
      return true;
    };
    return <NotesPanel notes={notes} setNotes={change} />;
  }
  draw(<Panel />);
  return () => stored;
}

const title = page.getByLabelText("عنوان الملاحظة");
const text = page.getByLabelText("نص الملاحظة");

test.each([
  ["«رجوع»", () => page.getByRole("button", { name: "رجوع" }).click()],
  ["another section", async () => draw(null)],
  ["the closing of the page", async () => void dispatchEvent(new Event("pagehide"))],
])("what was typed a moment before %s is stored", async (_way, leave) => {
  const stored = openNotes(rent);
  await page.getByRole("button", { name: /الإيجار/ }).click();
  await text.fill("أول الشهر، 4500 جنيه");
  await leave();
  expect(stored()).toMatchObject([{ id: "nt-1", t: "الإيجار", b: "أول الشهر، 4500 جنيه" }]);
});

test("a new note saves itself; a blank one leaves no trace", async () => {
  const stored = openNotes(rent);
  await page.getByRole("button", { name: "+ ملاحظة جديدة" }).click();
  await expect.element(page.getByText("مسح")).not.toBeInTheDocument();
  await text.fill("  ");
  await page.getByText("حفظ").click();
  expect(stored()).toEqual([rent]);

  await page.getByRole("button", { name: "+ ملاحظة جديدة" }).click();
  await title.fill("الأكياس");
  await vi.waitFor(() => expect(stored().map(({ t }) => t)).toEqual(["الأكياس", "الإيجار"]));
});

test("a note that is deleted with words still waiting stays deleted", async () => {
  const stored = openNotes(rent);
  await page.getByRole("button", { name: /الإيجار/ }).click();
  await title.fill("إيجار المحل");
  await page.getByText("مسح").click();
  await new Promise((resolve) => setTimeout(resolve, 400));
  expect(stored()).toEqual([]);
});
