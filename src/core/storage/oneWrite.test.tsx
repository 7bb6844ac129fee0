import { beforeEach, expect, test, vi } from "vitest";

import { emptyDevice, openWindow, type StorageWindow } from "./testWindow.ts";

type Entry = { id: string; t?: string };
const goodsKey = "acct.inv.v1";
const duesKey = "acct.due.v1";

beforeEach(emptyDevice);

async function openBooks(page: StorageWindow) {
  const goods = page.openStore<Entry[]>(goodsKey, []);
  const dues = page.openStore<Entry[]>(duesKey, []);
  await Promise.all([goods.whenReady, dues.whenReady]);
  /** One event that touches a large store and a small one. */
  const post = (id: string) =>
    [goods, dues].forEach((store) => store.set((list) => [...list, { id }]));
  const held = () =>
    [goods, dues].map((store) =>
      store
        .get()
        .map(({ id }) => id)
        .join(),
    );
  return { post, held, dues };
}

async function booksAtNextStart() {
  const page = await openWindow();
  const { held } = await openBooks(page);
  return held();
}

function putLocalStorage(texts: Record<string, string>) {
  localStorage.clear();
  for (const [key, text] of Object.entries(texts)) localStorage.setItem(key, text);
}
const localTexts = () => Object.fromEntries(Object.entries<string>(localStorage));

test("what an event changed is one transaction, whichever stores it touched", async () => {
  const page = await openWindow();
  const { post } = await openBooks(page);
  post("1");
  await page.flushAll();
  expect(page.storeStatus.writes).toBe(1);
});

test("the page opens anew when its last change is stored, and never without it", async () => {
  const page = await openWindow();
  await page.flushAll();
  const put = vi.spyOn(page.window.IDBObjectStore.prototype, "put");
  put.mockImplementation(() => {
    throw new DOMException("no", "QuotaExceededError");
  });
  page.localStore.set(duesKey, "[]");
  const isUnsaved = vi.fn<(answer: boolean) => void>();
  const reload = () => isUnsaved(page.isAnythingUnsaved());
  page.reloadWhenStored(reload);
  expect(await page.flushAll()).toBe(false);
  put.mockRestore();
  page.reloadWhenStored(reload);
  await expect.poll(() => isUnsaved.mock.calls).toEqual([[false]]);
});

test.each([
  {
    name: "local storage came to the disk before the database had the event",
    isStored: false,
    left: (after: Record<string, string>) => after,
    books: ["1", "1"],
  },
  {
    name: "half of local storage came to the disk",
    isStored: true,
    left: (after: Record<string, string>, before: Record<string, string>) => ({
      ...after,
      [duesKey]: before[duesKey]!,
      "acct.run.v1": "-",
    }),
    books: ["1,2", "1,2"],
  },
  {
    name: "local storage had not come to the disk yet",
    isStored: true,
    left: (_: unknown, before: Record<string, string>) => before,
    books: ["1,2", "1,2"],
  },
  { name: "local storage was lost", isStored: true, left: () => ({}), books: ["1,2", "1,2"] },
])("a page that was killed when $name opens on whole events", async ({ isStored, left, books }) => {
  const page = await openWindow();
  const { post } = await openBooks(page);
  post("1");
  await page.flushAll();
  const before = localTexts();
  post("2");
  const after = localTexts();
  if (isStored) await page.flushAll();
  page.close();
  putLocalStorage(left(after, before));
  expect(await booksAtNextStart()).toEqual(books);
  // Put right once, it stays so.
  expect(await booksAtNextStart()).toEqual(books);
});

test("half an event is not kept either when local storage was full to the last letter", async () => {
  const page = await openWindow();
  const { post, dues } = await openBooks(page);
  post("1");
  await page.flushAll();
  let filler = "";
  for (let size = 4_000_000; size >= 1; size = Math.floor(size / 2))
    try {
      for (;;) {
        localStorage.setItem("filler", filler + "x".repeat(size));
        filler += "x".repeat(size);
      }
    } catch {
      // half of it may still fit
    }
  dues.set([{ id: "2" }]);
  expect(localStorage.getItem(duesKey)).toContain("2");
  page.close();
  expect(await booksAtNextStart()).toEqual(["1", "1"]);
});

test.each(["acct.docs.begun.v1", "acct.dp.log.v1"])(
  "what a saved invoice leaves beside the books is stored with them: %s",
  async (key) => {
    const page = await openWindow();
    const { post } = await openBooks(page);
    post("1");
    page.openStore<Entry[]>(key, []).set([{ id: "1" }]);
    await page.flushAll();
    expect(page.storeStatus.writes).toBe(1);
    page.close();
    localStorage.clear();
    const next = (await openWindow()).openStore<Entry[]>(key, []);
    await next.whenReady;
    expect(next.get()).toEqual([{ id: "1" }]);
  },
);

test("texts that an older version has written since count, also after a crash that follows", async () => {
  const page = await openWindow();
  const { post } = await openBooks(page);
  post("1");
  await page.flushAll();
  page.close();
  localStorage.setItem(duesKey, '[{"id":"older"}]');
  const next = await openWindow();
  const { held, post: postNext } = await openBooks(next);
  expect(held()).toEqual(["1", "older"]);
  postNext("2");
  next.close();
  expect(await booksAtNextStart()).toEqual(["1", "older"]);
});

test("what was entered while the database could not be read counts, the rest is the database's", async () => {
  const page = await openWindow();
  const { post } = await openBooks(page);
  const notes = page.openStore<Entry[]>("acct.notes.v1", []);
  post("1");
  await page.flushAll();
  const before = localTexts();
  notes.set([{ id: "n-1" }]);
  await page.flushAll();
  page.close();
  putLocalStorage(before);

  const blind = await openWindow((inside) =>
    Object.defineProperty(inside, "indexedDB", { value: undefined }),
  );
  const { dues } = await openBooks(blind);
  expect(blind.hasFailedStore()).toBe(true);
  dues.set((list) => [...list, { id: "2" }]);
  blind.close();

  const next = await openWindow();
  const { held } = await openBooks(next);
  const again = next.openStore<Entry[]>("acct.notes.v1", []);
  await again.whenReady;
  expect([...held(), again.get()]).toEqual(["1", "1,2", [{ id: "n-1" }]]);
});

test("a write refused when late entries join the books brings no old version back later", async () => {
  const page = await openWindow();
  const { post } = await openBooks(page);
  post("1");
  await page.flushAll();
  page.close();
  const blind = await openWindow((inside) =>
    Object.defineProperty(inside, "indexedDB", { value: undefined }),
  );
  (await openBooks(blind)).post("2");
  blind.close();

  const refusing = await openWindow();
  const put = vi.spyOn(refusing.window.IDBObjectStore.prototype, "put");
  put.mockImplementation(() => {
    throw new DOMException("no", "UnknownError");
  });
  const { held } = await openBooks(refusing);
  expect(held()).toEqual(["1,2", "1,2"]);
  put.mockRestore();
  const goods = refusing.openStore<Entry[]>(goodsKey, []);
  goods.set((list) => list.map((item) => ({ ...item, t: "newer" })));
  expect(await refusing.flushAll()).toBe(true);
  refusing.close();

  const next = await openWindow();
  await openBooks(next);
  const names = next.openStore<Entry[]>(goodsKey, []).get();
  expect(names).toEqual([
    { id: "1", t: "newer" },
    { id: "2", t: "newer" },
  ]);
});
