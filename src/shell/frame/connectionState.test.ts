import { expect, test } from "vitest";

import { idleStatus } from "../../books/sync/syncStatus.ts";
import { connectionState } from "./connectionState.ts";

test.each([
  ["never signed in", { email: "" }, "off"],
  ["stopped by hand, or by a restore", { email: "a@b.c", off: true }, "off"],
  ["signed out by Google", { email: "a@b.c" }, "err"],
])("synchronisation is off: %s", (_, fields, tone) => {
  const sync = { on: false, ...fields };
  const ground = { isOnline: true, hasDrive: true, status: idleStatus };
  expect(connectionState({ ...ground, sync }).tone).toBe(tone);
});
