import { expect, test } from "vitest";

import { seenUntil, unreadMessages } from "./chat.ts";

test("a message from a phone years ahead ends no count, and a time kept from it heals", () => {
  const message = (id: string, t: number) => ({ id, t, by: "u-2", n: "منى", x: "" });
  const messages = [message("a", 5), message("b", 9000), message("c", 7)];
  expect([seenUntil(messages, 0, 10), seenUntil(messages, 9000, 10)]).toEqual([7, 7]);
  const later = [...messages, message("d", 12)];
  expect(unreadMessages(later, { seen: 7, self: "u-1" }, 20)).toBe(1);
});
