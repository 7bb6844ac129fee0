import { beforeEach, expect, test, vi } from "vitest";

import { deleteDatabase, emptyDevice, openWindow, type StorageWindow } from "./testWindow.ts";

type Party = { id: string; t?: string };
const key = "acct.slot2.v1";
const openParties = ({ openStore }: StorageWindow, fallback: Party[] = []) =>
  openStore<Party[]>(key, fallback);
const add = (party: Party) => (list: Party[]) => [...list, party];

beforeEach(emptyDevice);

/** A device on which the large store holds these parties, each in a chunk of its own. */
async function deviceWith(...ids: string[]) {
  const first = await openWindow();
  const parties = openParties(first);
  parties.set(() => ids.map((id) => ({ id, t: "x".repeat(300_000) })));
  await parties.whenReady;
  await first.flushAll();
  first.close();
}

test("changes made before the load run on the stored records", async () => {
  await deviceWith("c-1");
  const page = await openWindow();
  const parties = openParties(page);
  parties.set(add({ id: "c-2" }));
  parties.set(add({ id: "c-3" }));
  await parties.whenReady;
  expect(parties.get().map(({ id }) => id)).toEqual(["c-1", "c-2", "c-3"]);
  expect(() => openParties(page).set([])).not.toThrow();
});

test("a whole value set before the load is a programmer's fault", async () => {
  const page = await openWindow();
  expect(() => openParties(page).set([{ id: "c-1" }])).toThrow("before it had loaded");
});

test("changes that follow each other are one write of the last value", async () => {
  const page = await openWindow();
  const parties = openParties(page);
  await parties.whenReady;
  for (const id of ["c-1", "c-2", "c-3"]) parties.set(add({ id }));
  await expect.poll(() => page.storeStatus.writes).toBe(1);
  expect(page.isAnythingUnsaved()).toBe(false);
  expect(page.stateOf(key).chunks[0]?.str).toBe('[{"id":"c-1"},{"id":"c-2"},{"id":"c-3"}]');
});

test("a local copy moves into the database and goes only when it reads back whole", async () => {
  const exact = '[{"id":"c-1"}]';
  localStorage.setItem(key, exact);
  localStorage.setItem("acct.pd.v1", ` ${exact}`);
  const page = await openWindow();
  const parties = openParties(page);
  const designs = page.openStore<Party[]>("acct.pd.v1", []);
  await Promise.all([parties.whenReady, designs.whenReady]);
  expect([parties.get(), designs.get()]).toEqual([[{ id: "c-1" }], [{ id: "c-1" }]]);
  expect(localStorage.getItem(key)).toBeNull();
  expect(localStorage.getItem("acct.pd.v1")).toBe(` ${exact}`);
});

test.each(["{", "null", '{"a":1}', '"text"'])(
  "a small text %j in the place of a list is put aside, not overwritten",
  async (damaged) => {
    localStorage.setItem("acct.due.v1", damaged);
    const page = await openWindow();
    const dues = page.openStore<Party[]>("acct.due.v1", []);
    expect([dues.get(), dues.state()]).toEqual([[], "failed"]);
    dues.set(add({ id: "d-1" }));
    expect(localStorage.getItem("acct.due.v1")).toBe('[{"id":"d-1"}]');
    expect(localStorage.getItem("acct.due.v1.damaged")).toBe(damaged);

    const next = await openWindow();
    const again = next.openStore<Party[]>("acct.due.v1", []);
    expect([again.get(), again.state()]).toEqual([[{ id: "d-1" }], "failed"]);
    again.replace([{ id: "d-2" }]);
    expect([again.state(), next.hasFailedStore()]).toEqual(["loaded", false]);
    expect(localStorage.getItem("acct.due.v1.damaged")).toBeNull();
  },
);

test("what a full small storage refuses lies in the database, and is no trouble", async () => {
  const page = await openWindow();
  const dues = page.openStore<Party[]>("acct.due.v1", []);
  fillLocalStorage();
  dues.set(add({ id: "d-1", t: "x".repeat(2000) }));
  expect(await page.flushAll()).toBe(true);
  expect(page.storageTrouble.get().unsaved).toEqual({});
  page.close();

  const next = await openWindow();
  const again = next.openStore<Party[]>("acct.due.v1", []);
  await again.whenReady;
  expect([again.get().length, next.storageTrouble.get().unsaved]).toEqual([1, {}]);
  expect(next.localStore.get("acct.due.v1")).toContain("d-1");
  again.set(add({ id: "d-2" }));
  await next.flushAll();
  // It is long: what changes beside it must not write it again.
  const put = vi.spyOn(next.window.IDBObjectStore.prototype, "put");
  next.openStore("acct.notes.v1", "").set("n");
  expect(await next.flushAll()).toBe(true);
  expect(put.mock.calls.map(([, name]) => name)).toEqual(["text:acct.notes.v1", "texts"]);
  for (const name of Object.keys(localStorage))
    if (name.startsWith("filler")) localStorage.removeItem(name);
  next.openStore("acct.dueint.v1", 6).set(7);
  expect(localStorage.getItem("acct.due.v1")).toContain("d-2");
});

test("without a database a refused text goes on waiting, and is told", async () => {
  const page = await openWindow((inside) =>
    Object.defineProperty(inside, "indexedDB", { value: undefined }),
  );
  const dues = page.openStore<Party[]>("acct.due.v1", []);
  await dues.whenReady;
  fillLocalStorage();
  dues.set(add({ id: "d-1", t: "x".repeat(2000) }));
  expect(page.storageTrouble.get().unsaved).toEqual({ "acct.due.v1": "full" });
  expect(await page.flushAll()).toBe(false);
});

function fillLocalStorage() {
  let size = 4_000_000;
  for (let i = 0; size >= 100; i++)
    try {
      localStorage.setItem(`filler ${i}`, "x".repeat(size));
    } catch {
      size = Math.floor(size / 2); // half of it may still fit
    }
}

test("a credential is stored only in protected form, a plain one is taken over", async () => {
  localStorage.setItem("acct.gem.v1", '{"k":"plain-key","m":"model"}');
  const page = await openWindow();
  const gemini = page.openStore("acct.gem.v1", { k: "", m: "" });
  await gemini.whenReady;
  expect(gemini.get()).toEqual({ k: "plain-key", m: "model" });
  expect(localStorage.getItem("acct.gem.v1")).toBe('{"k":"","m":"model"}');
  gemini.set({ k: "new-key", m: "" });
  await expect.poll(() => page.secretStore.get("acct.gem.v1")).toBe("new-key");
  await deleteDatabase();
  gemini.set({ k: "newest-key", m: "" });
  await expect.poll(() => page.secretStore.get("acct.gem.v1")).toBe("newest-key");
  page.close();

  const next = await openWindow();
  const again = next.openStore("acct.gem.v1", { k: "", m: "" });
  expect(again.state()).toBe("loading");
  await again.whenReady;
  expect([again.get(), again.state()]).toEqual([{ k: "newest-key", m: "" }, "loaded"]);
  expect(Object.values<string>(localStorage).join()).not.toMatch(/new(est)?-key/);
});
