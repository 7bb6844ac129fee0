import { expect, test, vi } from "vitest";

import { openStoreDatabase } from "./database.ts";
import { keepText, localStore } from "./localStore.ts";
import { wipeAllData } from "./wipeAllData.ts";

test("a wipe takes the books and leaves what is not the program's", async () => {
  for (const key of ["acct.set.v1", "tx-prefs-v1", "tx.glow.seen"]) localStorage.setItem(key, "1");
  const database = await openStoreDatabase();
  const transaction = database.transaction(database.objectStoreNames, "readwrite");
  transaction.objectStore(database.objectStoreNames[0]!).put("customers", "acct.slot1.v1:0");
  await new Promise((resolve) => (transaction.oncomplete = resolve));

  const reload = vi.fn<() => void>();
  wipeAllData(reload);
  await expect.poll(() => reload.mock.calls.length).toBe(1);

  expect(["acct.set.v1", "tx-prefs-v1", "tx.glow.seen"].map((key) => localStore.get(key))).toEqual([
    null,
    null,
    "1",
  ]);
  expect((await indexedDB.databases()).map(({ name }) => name)).not.toContain("tabrix");
  localStorage.clear();
});

test("a change that the device had refused does not come back after the wipe", () => {
  const setItem = vi.spyOn(Storage.prototype, "setItem").mockImplementation(() => {
    throw new DOMException("", "QuotaExceededError");
  });
  keepText("acct.due.v1", "[1]");
  setItem.mockRestore();
  wipeAllData(() => {});
  keepText("acct.other.v1", "[]"); // the next change tries all refused ones again
  expect(localStore.get("acct.due.v1")).toBeNull();
  localStorage.clear();
});

test("a wipe also takes the books of a page that the browser refuses its database", async () => {
  for (const way of ["open", "deleteDatabase"] as const)
    vi.spyOn(IDBFactory.prototype, way).mockImplementation(() => {
      throw new DOMException("Internal error.", "UnknownError");
    });
  await openStoreDatabase().catch(() => undefined);
  await openStoreDatabase();
  const reload = vi.fn<() => void>();
  wipeAllData(reload);
  await expect.poll(() => reload.mock.calls.length).toBe(1);
  vi.restoreAllMocks();
  expect((await indexedDB.databases()).map(({ name }) => name)).not.toContain("tabrix");
});
