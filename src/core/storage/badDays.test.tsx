import { beforeEach, expect, test, vi } from "vitest";

import {
  changeRecord,
  deleteDatabase,
  emptyDevice,
  openWindow,
  type StorageWindow,
} from "./testWindow.ts";

type Party = { id: string; t?: string };
const key = "acct.slot1.v1";
const demo: Party[] = [{ id: "c-demo" }];
const ids = (list: Party[]) => list.map(({ id }) => id);
const add = (id: string) => (list: Party[]) => [...list, { id }];

async function open(page: StorageWindow) {
  const parties = page.openStore<Party[]>(key, demo);
  await parties.whenReady;
  return parties;
}

/** Three parties of one chunk each, stored by a window that is closed again. */
async function storeThree() {
  const page = await openWindow();
  const parties = await open(page);
  parties.set(["c-1", "c-2", "c-3"].map((id) => ({ id, t: "x".repeat(300_000) })));
  await page.flushAll();
  page.close();
}

beforeEach(async () => {
  await emptyDevice();
  await storeThree();
});

test("a damaged chunk is told, and later entries join the records when they can be read again", async () => {
  const whole = await changeRecord(`${key}:1`, (text) => `${String(text)} `);
  const page = await openWindow();
  const parties = await open(page);
  expect([ids(parties.get()), parties.state()]).toEqual([[], "failed"]);
  expect(page.hasFailedStore()).toBe(true);
  expect(page.storageTroubleText(page.storageTrouble.get())).not.toBe("");
  expect(await page.verifyAllKeys()).toMatchObject({
    ok: false,
    keys: 1,
    chunks: 3,
    bad: [`${key}:1`],
  });
  parties.set(add("c-4"));
  expect(localStorage.getItem(key)).toContain("c-4");
  page.close();

  const still = await openWindow();
  expect(ids((await open(still)).get())).toEqual(["c-4"]);
  still.close();

  await changeRecord(`${key}:1`, () => whole);
  const mended = await openWindow();
  const again = await open(mended);
  expect([ids(again.get()), again.state()]).toEqual([["c-1", "c-2", "c-3", "c-4"], "loaded"]);
  expect(localStorage.getItem(key)).toBeNull();
});

test("entries after a failed load find room beside the damaged records when the small storage is full", async () => {
  await changeRecord(`${key}:0`, () => undefined);
  const page = await openWindow();
  const parties = await open(page);
  parties.set((list) => [...list, { id: "c-4", t: "x".repeat(6_000_000) }]);
  expect(await page.flushAll()).toBe(true);
  page.close();
  const next = await openWindow();
  expect(ids((await open(next)).get())).toEqual(["c-4"]);
  expect(next.hasFailedStore()).toBe(true);
});

test("a restore takes the place of damaged records for good", async () => {
  await changeRecord(`${key}:2`, () => "[");
  const page = await openWindow();
  const parties = await open(page);
  parties.set(add("c-4"));
  parties.replace([{ id: "c-9" }]);
  await expect.poll(() => page.hasFailedStore()).toBe(false);
  page.close();
  const next = await openWindow();
  const again = await open(next);
  expect([ids(again.get()), again.state()]).toEqual([["c-9"], "loaded"]);
  expect(await next.loadKey(`${key}.damaged`).catch(String)).toContain("integrity");
});

/** Chromium keeps a long text as a file of its own: when that is gone, asking for it ends the whole transaction. */
function loseFileOf(name: string) {
  return (inside: Window) => {
    const { prototype } = (inside as StorageWindow["window"]).IDBObjectStore;
    const get = Reflect.get(prototype, "get") as (wanted: string) => IDBRequest;
    prototype.get = function (this: IDBObjectStore, wanted: string) {
      const request = get.call(this, wanted);
      if (wanted === name) this.transaction.abort();
      return request;
    };
  };
}

test("one lost piece leaves the others to a user without a backup", async () => {
  const page = await openWindow(loseFileOf(`${key}:1`));
  const parties = await open(page);
  expect(parties.state()).toBe("failed");
  expect(await page.verifyAllKeys()).toMatchObject({ ok: false, chunks: 3, bad: [`${key}:1`] });
  parties.set(add("c-4"));
  await page.keepWhatIsLeft();
  await expect.poll(() => page.hasFailedStore()).toBe(false);
  page.close();
  const again = await open(await openWindow());
  expect([ids(again.get()), again.state()]).toEqual([["c-1", "c-3", "c-4"], "loaded"]);
});

test("a restore over a list with a lost piece leaves its whole ones aside", async () => {
  const page = await openWindow(loseFileOf(`${key}:1`));
  (await open(page)).replace([{ id: "c-9" }]);
  await expect.poll(() => page.hasFailedStore()).toBe(false);
  page.close();
  expect(ids((await open(await openWindow())).get())).toEqual(["c-9"]);
  const aside = [0, 1, 2].map((i) => changeRecord(`${key}.damaged:${i}`, (text) => text));
  expect((await Promise.all(aside)).map((text) => typeof text)).toEqual([
    "string",
    "undefined",
    "string",
  ]);
});

test.each(["acct.duehour.v1", "acct.docs.begun.v1", "acct.pos.pay.v1", "acct.dp.log.v1"])(
  "a damaged trifle begins anew in silence: %s",
  async (name) => {
    localStorage.setItem(name, "{");
    const page = await openWindow();
    const trifle = page.openStore(name, 9);
    expect([trifle.get(), trifle.state(), page.hasFailedStore()]).toEqual([9, "loaded", false]);
  },
);

test("a database that the device has emptied is no first start", async () => {
  await deleteDatabase();
  const page = await openWindow();
  expect((await open(page)).state()).toBe("failed");
  expect(await page.verifyAllKeys()).toMatchObject({ ok: false, bad: [key] });
  page.close();
  // Also the next day: nothing may count as whole before a restore.
  const next = await openWindow();
  const parties = await open(next);
  expect(parties.state()).toBe("failed");
  parties.set(add("c-4"));
  await next.keepWhatIsLeft();
  await expect.poll(() => next.hasFailedStore()).toBe(false);
  next.close();
  const last = await open(await openWindow());
  expect([ids(last.get()), last.state()]).toEqual([["c-4"], "loaded"]);
});

test("a database that a full device has deleted is written again as a whole", async () => {
  const page = await openWindow();
  const parties = await open(page);
  const notes = page.openStore<Party[]>("acct.notes.v1", []);
  notes.set([{ id: "n-1" }]);
  await page.flushAll();
  await deleteDatabase();
  parties.set(add("c-4"));
  expect(await page.flushAll()).toBe(true);
  page.close();
  localStorage.clear();
  const next = await openWindow();
  expect(ids((await open(next)).get())).toEqual(["c-1", "c-2", "c-3", "c-4"]);
  const again = next.openStore<Party[]>("acct.notes.v1", []);
  await again.whenReady;
  expect(ids(again.get())).toEqual(["n-1"]);
});

test("a database that is deleted while a list is read is written again as a whole", async () => {
  let deletion: Promise<unknown> | undefined;
  const page = await openWindow((inside) => {
    // Each chunk takes a turn of its own, and the first turn lasts until the database is gone.
    let time = 0;
    inside.performance.now = () => (time += 20);
    const { prototype } = (inside as StorageWindow["window"]).MessagePort;
    const post = Reflect.get(prototype, "postMessage") as (message: unknown) => void;
    prototype.postMessage = function (this: MessagePort, message: unknown) {
      deletion ??= deleteDatabase();
      void deletion.then(() => post.call(this, message));
    };
  });
  page.installStorage();
  const parties = await open(page);
  parties.set(add("c-4"));
  await page.flushAll();
  page.close();
  expect(ids((await open(await openWindow())).get())).toEqual(["c-1", "c-2", "c-3", "c-4"]);
});

test("books that were cleared from the browser while they were open stay away", async () => {
  const page = await openWindow();
  page.installStorage();
  await open(page);
  page.openStore<Party[]>("acct.due.v1", []).set([{ id: "d-1" }]);
  await page.flushAll();
  const isReloaded = new Promise((resolve) =>
    page.window.frameElement?.addEventListener("load", resolve),
  );
  await deleteDatabase();
  localStorage.clear();
  await isReloaded;
  expect((await open(await openWindow())).get()).toEqual(demo);
});

/** From then on the window's own database does not open. */
const shutDatabase = ({ window }: StorageWindow) =>
  vi.spyOn(window.IDBFactory.prototype, "open").mockImplementation(() => {
    const request = { error: new DOMException("", "QuotaExceededError") } as IDBOpenDBRequest;
    setTimeout(() => void request.onerror?.(new Event("error")));
    return request;
  });

test("a full device keeps the books shut, and loses nothing of them once there is room", async () => {
  const page = await openWindow();
  const shut = shutDatabase(page);
  const parties = await open(page);
  parties.set(add("c-4"));
  await page.keepWhatIsLeft();
  shut.mockRestore();
  const items = page.openStore<Party[]>("acct.inv.v1", []);
  await items.whenReady;
  items.set([{ id: "i-1" }]);
  expect([await page.flushAll(), parties.state()]).toEqual([true, "failed"]);
  page.close();
  const next = await openWindow();
  expect(ids((await open(next)).get())).toEqual(["c-1", "c-2", "c-3", "c-4"]);
  expect(await next.loadKey("acct.inv.v1")).toMatchObject({ value: [{ id: "i-1" }] });
});

const patience = { timeout: 10_000 };

/** In this window a minute passes in half a second. */
function hurry(inside: Window) {
  const wait = inside.setTimeout.bind(inside);
  inside.setTimeout = ((work: () => void, ms = 0) => wait(work, ms / 100)) as typeof setTimeout;
}

test("what a device refuses for long is tried until it has room again", async () => {
  const page = await openWindow(hurry);
  const parties = await open(page);
  const refuse = vi.spyOn(page.window.IDBDatabase.prototype, "transaction");
  refuse.mockImplementation(() => {
    throw new DOMException("no", "UnknownError");
  });
  parties.set(add("c-4"));
  await expect.poll(() => page.stateOf(key).retry, patience).toBeGreaterThan(6);
  refuse.mockRestore();
  await expect.poll(() => page.storageTrouble.get().unsaved, patience).toEqual({});
  expect(page.isAnythingUnsaved()).toBe(false);
});

test("a page that the browser refuses its database for good stores all of it again", async () => {
  const page = await openWindow(hurry);
  await open(page);
  shutDatabase(page);
  await deleteDatabase();
  await expect.poll(() => page.isAnythingUnsaved(), patience).toBe(false);
  page.close();
  expect(ids((await open(await openWindow())).get())).toEqual(["c-1", "c-2", "c-3"]);
});

test("a credential that the device has refused or deleted is stored again", async () => {
  const page = await openWindow(hurry);
  const gemini = page.openStore("acct.gem.v1", { k: "", m: "" });
  await gemini.whenReady;
  const refuse = vi.spyOn(page.window.IDBObjectStore.prototype, "get").mockImplementation(() => {
    throw new DOMException("no", "UnknownError");
  });
  gemini.set({ k: "key", m: "" });
  const unsaved = () => page.storageTrouble.get().unsaved;
  await expect.poll(unsaved, patience).toMatchObject({ "acct.gem.v1.k": "refused" });
  refuse.mockRestore();
  const stored = () => page.secretStore.get("acct.gem.v1");
  await expect.poll(stored, patience).toBe("key");
  await expect.poll(unsaved).toEqual({});
  await deleteDatabase();
  await expect.poll(stored, patience).toBe("key");
});

test("without a database the small storage holds the records", async () => {
  await emptyDevice();
  const withoutDatabase = (page: Window) =>
    Object.defineProperty(page, "indexedDB", { value: undefined });
  const page = await openWindow(withoutDatabase);
  const parties = await open(page);
  parties.set(add("c-1"));
  expect([parties.state(), page.hasFailedStore()]).toEqual(["loaded", false]);
  expect(page.storeStatus).toMatchObject({ ok: false, err: "noidb" });
  expect(await page.verifyAllKeys()).toMatchObject({ ok: false, err: "noidb" });
  expect(await page.blobStore.put("acct.bkd.1", "text")).toBe(false);
  page.close();
  expect(ids((await open(await openWindow())).get())).toEqual(["c-demo", "c-1"]);
});

test.each([
  {
    name: "with the next change",
    act: (_: StorageWindow, change: () => void) => change(),
  },
  {
    name: "when the user comes back, who has made room",
    act: ({ window }: StorageWindow) =>
      void window.document.dispatchEvent(new Event("visibilitychange")),
  },
])(
  "a write that fails five times goes on waiting, is told, and is stored $name",
  async ({ act }) => {
    const page = await openWindow();
    page.installStorage();
    const parties = await open(page);
    const refuse = vi.spyOn(page.window.IDBObjectStore.prototype, "put").mockImplementation(() => {
      throw new DOMException("no", "UnknownError");
    });
    parties.set(add("c-4"));
    for (let i = 0; i < 6; i++) await page.flushKey(key);
    expect(page.stateOf(key)).toMatchObject({ dirty: true, retry: 6 });
    expect(page.storageTrouble.get().unsaved).toEqual({ [key]: "refused" });
    // A part of the page that starts anew gets the waiting value, not the older stored one.
    expect(await page.loadKey(key)).toMatchObject({ value: { length: 4 } });
    refuse.mockRestore();
    act(page, () => parties.set(add("c-5")));
    await expect.poll(() => page.isAnythingUnsaved()).toBe(false);
    expect(page.storageTrouble.get().unsaved).toEqual({});
  },
);

test.each([
  {
    name: "while it waited for its write, in the moment of closing",
    isWriting: false,
    msToLive: 0,
  },
  { name: "while another write ran", isWriting: true, msToLive: 100 },
])("what was typed $name is stored when the page is left", async ({ isWriting, msToLive }) => {
  const page = await openWindow();
  page.installStorage();
  const parties = await open(page);
  parties.set(add("c-4"));
  if (isWriting) void page.flushKey(key);
  parties.set(add("c-5"));
  page.window.dispatchEvent(new Event("pagehide"));
  if (msToLive) await new Promise((resolve) => setTimeout(resolve, msToLive));
  page.close();
  const again = await open(await openWindow());
  expect(ids(again.get())).toEqual(["c-1", "c-2", "c-3", "c-4", "c-5"]);
});

test("a change taken back while the page was being hidden leaves records that can be read", async () => {
  const page = await openWindow();
  page.installStorage();
  const parties = await open(page);
  const before = parties.get();
  const renamed = before.map((party, i) => (i === 0 ? { ...party, id: "c-9" } : party));
  for (const list of [renamed, before]) {
    parties.set(list);
    page.window.dispatchEvent(new Event("pagehide"));
  }
  await page.flushAll();
  page.close();
  const again = await open(await openWindow());
  expect([ids(again.get()), again.state()]).toEqual([["c-1", "c-2", "c-3"], "loaded"]);
});

test("a second window waits for the books, which two windows would tear apart", async () => {
  const first = await openWindow();
  first.installStorage();
  await open(first);
  const second = await openWindow();
  second.installStorage();
  const parties = second.openStore<Party[]>(key, demo);
  await expect.poll(() => second.isElsewhere(), { timeout: 4000 }).toBe(true);
  expect(parties.state()).toBe("loading");
  first.close();
  const third = await openWindow();
  third.installStorage();
  expect(ids((await open(third)).get())).toEqual(["c-1", "c-2", "c-3"]);
});

test("two windows without a lock leave records that can be read", async () => {
  const [one, two] = [await openWindow(), await openWindow()];
  const [first, second] = [await open(one), await open(two)];
  const rename = (at: number) => (list: Party[]) =>
    list.map((party, i) => (i === at ? { ...party, id: `new-${at}` } : party));
  first.set(rename(0));
  await one.flushAll();
  second.set(rename(1));
  await two.flushAll();
  const third = await open(await openWindow());
  expect([ids(third.get()), third.state()]).toEqual([["c-1", "new-1", "c-3"], "loaded"]);
});
