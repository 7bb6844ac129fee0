import { beforeEach, expect, test } from "vitest";

import { emptyDevice, openWindow } from "./testWindow.ts";

beforeEach(emptyDevice);

test("a large store keeps its records over a reload", async () => {
  const first = await openWindow();
  const parties = first.openStore<{ id: string }[]>("acct.slot2.v1", []);
  parties.set((list) => [...list, { id: "c-1" }]);
  await parties.whenReady;
  expect(parties.get()).toEqual([{ id: "c-1" }]);
  await first.flushChunks();
  first.close();

  const second = await openWindow();
  const again = second.openStore<{ id: string }[]>("acct.slot2.v1", []);
  await again.whenReady;
  expect(again.get()).toEqual([{ id: "c-1" }]);
  expect(again.state()).toBe("loaded");
});
