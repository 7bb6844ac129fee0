import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import type { ChatMessage } from "../../core/records/notes.ts";
import { draw } from "../../kit/testPage.tsx";
import { newMessage, shownMessages } from "./chat.ts";
import { TeamChat } from "./TeamChat.tsx";

const day = (date: number, hour = 9) => new Date(2026, 2, date, hour).getTime();
const message = (id: string, t: number, by = "u-1"): ChatMessage => ({
  id,
  t,
  by,
  n: "منى",
  x: id,
});

test("the newest 300 stand under their days", () => {
  const many = Array.from({ length: 301 }, (_, i) => message(`m${i}`, day(5) + i));
  const shown = shownMessages([message("last", day(6)), ...many]);
  expect(shown).toHaveLength(300);
  expect(shown.filter(({ day: text }) => text).map(({ id, day: text }) => [id, text])).toEqual([
    ["m2", "05/03/2026"],
    ["last", "06/03/2026"],
  ]);
});

test("a message is cut, and a blank one is none", () => {
  const me = { id: "dv-1", n: "أنا" };
  expect(newMessage(` ${"س".repeat(2500)} `, me, () => "ch-1", 7)).toEqual({
    id: "ch-1",
    t: 7,
    by: "dv-1",
    n: "أنا",
    x: "س".repeat(2000),
  });
  expect(newMessage(" \n", me, () => "ch-1")).toBeUndefined();
});

test("who has no name sends nothing; a seller deletes only his own words", async () => {
  const setMsgs = vi.fn<() => boolean>(() => true);
  const screen = (named: boolean) => (
    <TeamChat
      msgs={[message("mine", day(5), "dv-1"), message("theirs", day(5, 10))]}
      setMsgs={setMsgs}
      syncOn
      syncAt="09:00"
      syncOkTs={day(5) - 1}
      onSync={() => {}}
      me={{ id: "dv-1", n: "أنا", admin: false }}
      named={named}
      setName={() => {}}
    />
  );
  draw(screen(false));
  const field = page.getByRole("textbox", { name: "الرسالة" });
  await field.fill("أهلا");
  field.element().dispatchEvent(new KeyboardEvent("keydown", { key: "Enter", bubbles: true }));
  expect(setMsgs).not.toHaveBeenCalled();
  await expect.element(page.getByRole("button", { name: "إرسال" })).toBeDisabled();
  expect(page.getByRole("button", { name: "حذف الرسالة" }).all()).toHaveLength(1);
  // Sent after the last run had read the books.
  await expect.element(page.getByText("على جهازك")).toBeVisible();

  draw(screen(true));
  const key = { key: "Enter", bubbles: true };
  field.element().dispatchEvent(new KeyboardEvent("keydown", { ...key, isComposing: true }));
  expect(setMsgs).not.toHaveBeenCalled();
  field.element().dispatchEvent(new KeyboardEvent("keydown", key));
  expect(setMsgs).toHaveBeenCalledTimes(1);
  await expect.element(field).toHaveValue("");
});
