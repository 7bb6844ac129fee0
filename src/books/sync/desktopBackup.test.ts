/*
 * Checks that `backUpToDesktop` waits for quiet before it hands over a copy. The real stores are
 * filled with test books, a fake desktop host records its calls, and fake timers move the clock,
 * so the copies can be counted at exact moments.
 */
import { afterEach, beforeAll, expect, test, vi } from "vitest";

import { books, party } from "../../../test/builders.ts";
import { type FakeHost, fakeHost } from "../../../test/fakeHosts.ts";
import { live } from "../../core/live.ts";
import { stores } from "../books.ts";
import type { StoreName } from "../storeList.ts";
import { backUpToDesktop } from "./desktopBackup.ts";

let host: FakeHost;
beforeAll(async () => {
  await Promise.all(Object.values(stores).map(({ whenReady }) => whenReady));
});
afterEach(() => {
  host.remove();
  vi.useRealTimers();
});

test("the desktop gets one copy a moment after the last of several changes", async () => {
  vi.useFakeTimers();
  vi.stubGlobal("window", { setTimeout: globalThis.setTimeout });
  for (const [name, value] of Object.entries(books()))
    (stores[name as StoreName].replace as (next: unknown) => void)(value);
  host = fakeHost({ kind: "desktop" });
  const copies = () =>
    host.calls.filter(([name]) => name === "tabrixAuto").map(([, text]) => text as string);
  const stop = backUpToDesktop(live(0));
  for (const name of ["أحمد", "منى"]) {
    stores.slot1.set((parties) => [...parties, party({ id: name, name })]);
    await vi.advanceTimersByTimeAsync(2000);
  }
  // The second change came at 2000 and restarted the 2500 wait, so at 4000 nothing is due. The
  // next 600 make it 2600 since that change, and one copy goes out.
  expect(copies()).toEqual([]);
  await vi.advanceTimersByTimeAsync(600);
  expect(copies()).toEqual([expect.stringMatching(/^\{"v":7,"customers":.*أحمد.*منى/) as string]);
  // Who is signed in and when the last backup was made is not in the copy.
  stores.backupTimes.set((times) => ({ ...times, file: 1 }));
  // Twice the quiet time, so a restarted timer would have shown itself.
  await vi.advanceTimersByTimeAsync(5000);
  expect(copies()).toHaveLength(1);
  stop();
});
