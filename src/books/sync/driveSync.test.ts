/*
 * Runs Drive synchronisation and the Google sign-in against a fake desktop host whose answers each
 * test chooses. The real stores and the real merge are used, so the tests look at three things:
 * which operations the host was asked for, which accounts the books hold and what the status tells
 * the user. `runDriveSync` keeps its running flag and its memory of the last exchange in its
 * module, and nothing resets them between tests. Each test therefore moves the clock until its
 * runs are over; a hanging one would make the next test's call merely queue up.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { books, party } from "../../../test/builders.ts";
import { type FakeHost, fakeHost } from "../../../test/fakeHosts.ts";
import type { SyncMeta } from "../../core/records/backup.ts";
import { stores } from "../books.ts";
import type { StoreName } from "../storeList.ts";
import { lookForChanges } from "./changeTracking.ts";
import { runDriveSync } from "./driveSync.ts";
import {
  finishSignInFromLink,
  resumeSync,
  startGoogleSignIn,
  stopDriveSync,
} from "./googleSignIn.ts";
import { setWayBack, strangeBooks } from "./syncDevice.ts";
import { isDriveFileDamaged, syncStatus } from "./syncStatus.ts";

const signedIn: SyncMeta = { mod: 1, tomb: {}, cid: "client", sec: "s", email: "a@b.c", on: true };
const file = (id: string) => JSON.stringify({ v: 5, customers: [party({ id })], mod: 3 });

let host: FakeHost;
const open = (answers: Record<string, unknown>) => {
  host = fakeHost({ kind: "desktop", answers: { tabrixSave: null, ...answers } });
};
/**
 * The order counts as well: a "put" without a "get" before it would mean writing over a file
 * nobody had read.
 */
const operations = () => host.calls.map(([, operation]) => operation);
const ids = () =>
  [stores.slot1, stores.slot2, stores.slot3].flatMap((slot) => slot.get().map(({ id }) => id));

beforeAll(async () => {
  // Timers asked of `window` never fire here. The pause before a repeated run uses the global
  // `setTimeout`, which the fake clock moves.
  vi.stubGlobal("window", { setTimeout: () => 1 });
  vi.stubGlobal("localStorage", { getItem: () => null, setItem: () => {}, removeItem: () => {} });
  vi.stubGlobal("document", { visibilityState: "visible" });
  await Promise.all(Object.values(stores).map(({ whenReady }) => whenReady));
});
beforeEach(() => {
  vi.useFakeTimers();
  for (const [name, value] of Object.entries({ ...books({ slot1: [party()] }), sync: signedIn }))
    (stores[name as StoreName].replace as (next: unknown) => void)(value);
  lookForChanges();
  // One test answers "yes", and that would otherwise stay for the next.
  strangeBooks.set("no");
});
afterEach(() => {
  host.remove();
  vi.useRealTimers();
});

test("the first run writes the file, the next finds nothing to do, and calls during a run lead to one more", async () => {
  let text = "";
  open({
    get: () => (text ? { ok: true, found: true, text } : { ok: true, found: false }),
    put: (_: string, args: string) => {
      text = (JSON.parse(args) as { text: string }).text;
      return { ok: true };
    },
  });
  const runs = [runDriveSync(), runDriveSync(), runDriveSync()];
  await vi.advanceTimersByTimeAsync(100);
  await Promise.all(runs);
  // The second and third call arrive during the first run and only leave a wish behind. At 100 the
  // repeat, due 800 after the run, has not begun.
  expect(operations()).toEqual(["get", "put"]);
  expect(syncStatus.get()).toMatchObject({ st: "ok", msg: "" });
  await vi.advanceTimersByTimeAsync(5000);
  // Two waiting calls give one repeat, and that one reads without writing because nothing has
  // changed since.
  expect(operations()).toEqual(["get", "put", "get"]);
});

test.each([
  ["is silent", undefined, /انتهى الوقت/, true],
  ["is signed out", { ok: false, err: "signed_out" }, /لازم تسجل الدخول/, false],
  ["may not reach the Drive", { ok: false, err: "drive_403_x" }, /Google Drive API/, true],
  ["gives half a file", { ok: true, found: true, text: file("c-9").slice(0, 40) }, /تالف/, true],
])("a host that %s changes nothing, and the next run may begin", async (_, get, says, staysOn) => {
  open({ get, put: { ok: true } });
  const run = runDriveSync();
  // Long enough for the wait on the silent host to run out; the other cases are over well before.
  await vi.advanceTimersByTimeAsync(121_000);
  await run;
  expect(syncStatus.get()).toMatchObject({ st: "err", msg: expect.stringMatching(says) as string });
  // No "put" after a failed read, so the file on the Drive stays as it was. Only being signed out
  // switches synchronisation off.
  expect([operations(), ids(), stores.sync.get().on]).toEqual([["get"], ["c-1"], staysOn]);
});

test("a damaged file is written anew when the user says so", async () => {
  open({ get: { ok: true, found: true, text: "{" }, put: { ok: true } });
  const first = runDriveSync();
  await vi.advanceTimersByTimeAsync(10);
  await first;
  expect(isDriveFileDamaged.get()).toBe(true);
  const second = runDriveSync({ isRewriting: true });
  await vi.advanceTimersByTimeAsync(10);
  await second;
  // The rewriting run reads the file again before it replaces it, and its success takes the damage
  // mark away.
  expect([operations(), isDriveFileDamaged.get()]).toEqual([["get", "get", "put"], false]);
});

test("after a sign-in, books without a common account wait for the user's word, and a way back is kept first", async () => {
  const keep = vi.fn<() => Promise<boolean>>().mockResolvedValue(true);
  setWayBack(keep);
  open({
    signin: { ok: true, signed: true, email: "x@y.z" },
    get: { ok: true, found: true, text: file("c-9") },
    put: { ok: true },
  });
  const steps = [startGoogleSignIn, runDriveSync, () => strangeBooks.set("yes"), runDriveSync];
  const seen: unknown[] = [];
  for (const step of steps) {
    const done = step();
    await vi.advanceTimersByTimeAsync(10);
    await done;
    // Pairs the number of accounts with the number of ways back kept. Both stay put through the
    // sign-in, the first run and the answer itself; only the run after "yes" keeps a way back and
    // brings c-9 in beside c-1.
    seen.push([ids().length, keep.mock.calls.length]);
  }
  expect(seen).toEqual([
    [1, 0],
    [1, 0],
    [1, 0],
    [2, 1],
  ]);
  expect(stores.sync.get().first).toBe(false);
});

test("a run that is under way when the user stops brings nothing in any more", async () => {
  open({ get: { ok: true, found: true, text: file("c-9") }, put: { ok: true }, signout: {} });
  // The stop switches `on` off before it waits for the host, so the file reaches a run that is no
  // longer wanted. The end is "idle" and not an error.
  const steps = [runDriveSync(), stopDriveSync()];
  await vi.advanceTimersByTimeAsync(10);
  await Promise.all(steps);
  expect([ids(), syncStatus.get().st]).toEqual([["c-1"], "idle"]);
});

test("an explicit stop holds, also when the host could not sign out", async () => {
  open({ signout: { ok: false }, status: { ok: true, signed: true, email: "a@b.c" } });
  const stop = stopDriveSync();
  await vi.advanceTimersByTimeAsync(10);
  await stop;
  // The host would say it is still signed in, but it isn't even asked: the stored `off` ends
  // `resumeSync` first.
  await resumeSync();
  expect(stores.sync.get()).toMatchObject({ on: false, email: "" });
  expect(operations()).toEqual(["signout"]);
});

test.each([
  ["bad_link", /لازم فيه code=/],
  ["pending_old", /ابدأ تسجيل الدخول من الأول.*\[تشخيص: port\]/],
])("a pasted link refused with %s says what to do", async (err, says) => {
  open({ paste: { ok: false, err }, diag: { diag: "port" } });
  const pasted = finishSignInFromLink("http://x", { cid: "", sec: "" });
  await vi.advanceTimersByTimeAsync(10);
  expect(await pasted).toBe(false);
  expect(syncStatus.get().msg).toMatch(says);
});
