import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { books, entry, party } from "../../../test/builders.ts";
import { fakeHost } from "../../../test/fakeHosts.ts";
import type { Party } from "../../core/records/party.ts";
import { blobStore } from "../../core/storage/blobStore.ts";
import * as flush from "../../core/storage/flushAll.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { shutText, storageTrouble } from "../../core/storage/storageTrouble.ts";
import { restorePointBlobKey } from "../../settings/backup/restorePoints.ts";
import { archiveBlobKey } from "../../settings/backup/withArchiveBlocks.ts";
import { currentBooks, stores } from "../books.ts";
import { applyPosting } from "../postings/applyPosting.ts";
import { deleteCustomers, updateParty } from "../postings/partyPosting.ts";
import type { Books, StoreName } from "../storeList.ts";
import { applyBackup } from "./applyBackup.ts";
import { archiveYears, undoArchive } from "./archiveYears.ts";
import { backupText } from "./backupText.ts";
import { backupUnderWay } from "./backupUnderWay.ts";
import { lookForChanges } from "./changeTracking.ts";
import { saveBackupFile } from "./fileBackup.ts";
import { makeRestorePoint, tidyRestorePoints } from "./restorePoints.ts";

const old = entry({ id: "e-1", d: "1/2/2020", db: 70 });
const shop = books({
  slot1: [party({ e: [old, entry({ id: "e-2", d: "1/2/2026", db: 5 })] })],
  slot2: [party({ id: "c-2", k: "s" })],
});

function open(values: Partial<Books>): void {
  for (const [name, value] of Object.entries(values))
    (stores[name as StoreName].replace as (next: unknown) => void)(value);
  lookForChanges();
}

// Node has no database: the stores live in memory, and the large texts in a map.
const blobs = new Map<string, string>();
const takes = vi.fn<(key: string) => boolean>();
const isStored = vi.fn<() => boolean>();
beforeAll(async () => {
  vi.stubGlobal("window", { setTimeout: () => 1 });
  await Promise.all(Object.values(stores).map(({ whenReady }) => whenReady));
});
beforeEach(() => {
  vi.restoreAllMocks();
  blobs.clear();
  takes.mockReturnValue(true);
  isStored.mockReturnValue(true);
  vi.spyOn(flush, "flushAll").mockImplementation(() => Promise.resolve(isStored()));
  vi.spyOn(blobStore, "put").mockImplementation((key, text) =>
    Promise.resolve(takes(key) && Boolean(blobs.set(key, text))),
  );
  vi.spyOn(blobStore, "get").mockImplementation((key) => Promise.resolve(blobs.get(key) ?? null));
  vi.spyOn(blobStore, "del").mockImplementation((key) => Promise.resolve(blobs.delete(key)));
  vi.spyOn(blobStore, "keys").mockImplementation(() => Promise.resolve([...blobs.keys()]));
  vi.spyOn(storageTrouble, "get").mockReturnValue({ failed: [], unsaved: {} });
  open(books());
  open(shop);
});

/** A device that is full: neither the text nor the list with it is taken. */
function fillDevice(): void {
  takes.mockReturnValue(false);
  const unsaved = { [stores.restorePoints.key]: "full" } as const;
  vi.spyOn(storageTrouble, "get").mockReturnValue({ failed: [], unsaved });
}

test("a ninth point takes the text of the oldest with it", async () => {
  for (let i = 0; i < 9; i++) await makeRestorePoint("manual", "نقطة استرجاع يدوية");
  const points = stores.restorePoints.get();
  expect(points).toHaveLength(8);
  expect([...blobs.keys()].sort()).toEqual(points.map(({ id }) => restorePointBlobKey(id)).sort());
  expect(stores.backupTimes.get().snap).toBe(points[0]?.ts);
});

test("without a way back nothing is replaced or joined", async () => {
  const before = currentBooks();
  const text = backupText().replace("أحمد", "غيره");
  fillDevice();
  expect((await applyBackup(text, "replace")).ok || (await applyBackup(text, "merge")).ok).toBe(
    false,
  );
  expect(stores.slot1.get()).toBe(before.slot1);
  expect(stores.restorePoints.get()).toEqual([]);
});

test.each(["merge", "replace"] as const)(
  "a device that does not take all of a backup (%s) gets its books back",
  async (way) => {
    const before = currentBooks();
    const text = backupText().replace('"c-1"', '"c-9"');
    // The restore point is taken, the new books are not.
    isStored.mockReturnValueOnce(true).mockReturnValueOnce(false);
    const { ok, text: told } = await applyBackup(text, way);
    expect([ok, told]).toEqual([false, expect.stringContaining("بياناتك رجعت زي ما كانت")]);
    expect([stores.slot1.get(), stores.slot2.get()]).toEqual([before.slot1, before.slot2]);
    expect(lookForChanges()).toBe(false);
  },
);

test("a backup whose records break something half-way is taken back", async () => {
  const before = currentBooks();
  const text = backupText().replace('"c-1"', '"c-9"');
  // Somebody who follows the accounts fails on what he is told of them.
  let entered = "";
  const stop = stores.slot2.subscribe(() => {
    stop();
    const change = (old: Party) => ({ ...old, ph: "0100" });
    const answer = applyPosting((now) => updateParty(now, { partyId: "c-1", change }));
    entered = answer.ok ? "" : answer.reason;
    throw new Error("no such field");
  });
  expect(await applyBackup(text, "replace")).toEqual({
    ok: false,
    text: "تعذر تطبيق النسخة دي، فبياناتك رجعت زي ما كانت.",
  });
  const parties = ({ slot1, slot2, slot3 }: Books) => [...slot1, ...slot2, ...slot3];
  expect(parties(currentBooks())).toEqual(parties(before));
  // What is entered meanwhile is refused, not lost.
  expect([entered, backupUnderWay.get()]).toEqual([expect.stringContaining("استنى"), false]);
});

test("a restore is told when what single screens keep is stored too", async () => {
  const text = JSON.stringify({ ...(JSON.parse(backupText()) as object), acc: { note: "سنة" } });
  let stored: string | null = null;
  isStored.mockImplementation(() => {
    stored = localStore.get("acct.acc.v1");
    return true;
  });
  await applyBackup(text, "replace");
  expect(stored).toBe('{"note":"سنة"}');
});

test("a file that was saved counts, also when no copy fits into the program", async () => {
  const phone = fakeHost({ kind: "android" });
  fillDevice();
  const outcome = await saveBackupFile();
  expect(outcome).toEqual({
    ok: true,
    text: "تم عمل النسخة وحفظ الملف. مساحة الجهاز ما كفتش نسخة داخل البرنامج.",
  });
  phone.remove();
  expect(phone.calls).toMatchObject([
    [
      "save",
      expect.stringMatching(/^Tabrixo-backup-/),
      "application/json",
      expect.stringContaining("tabrixo"),
    ],
  ]);
  expect(stores.backupTimes.get().file).toBeGreaterThan(0);
});

test.each([
  ["cancels the saving", { tabrixSave: "" }, "اتلغى الحفظ."],
  [
    "fails",
    {
      tabrixSave: () => {
        throw new Error("disk");
      },
    },
    "تعذر عمل النسخة.",
  ],
])("when the desktop %s there is no copy and no point", async (_, answers, text) => {
  const desktop = fakeHost({ kind: "desktop", answers });
  const { file } = stores.backupTimes.get();
  expect(await saveBackupFile()).toEqual({ ok: false, text });
  expect([stores.restorePoints.get(), stores.backupTimes.get().file]).toEqual([[], file]);
  desktop.remove();
});

test("at the start, texts of older programs leave the list, and texts of no point go", async () => {
  await makeRestorePoint("manual", "نقطة استرجاع يدوية");
  const [point] = stores.restorePoints.get();
  const { bl: _, ...bare } = point!;
  open({ restorePoints: [point!, { ...bare, id: "bk-old", data: "{}" }] });
  blobs.set(restorePointBlobKey("bk-lost"), "{}");
  await tidyRestorePoints();
  expect(stores.restorePoints.get()).toEqual([point, { ...bare, id: "bk-old", bl: 1 }]);
  expect([...blobs.keys()]).toEqual([point!.id, "bk-old"].map(restorePointBlobKey));
});

const year = { from: 2020, to: 2020, n: 1, accs: 1 };

test("an entry made while a year is archived is not lost, and the undo brings all back", async () => {
  takes.mockImplementationOnce(() => {
    const late = entry({ id: "e-late", d: "1/2/2026", db: 9 });
    stores.slot1.set(([first]) => [{ ...first!, e: [...first!.e, late] }]);
    return true;
  });
  expect(await archiveYears(year)).toMatchObject({ ok: true });
  expect(stores.slot1.get()[0]?.e.map(({ id }) => id)).toEqual([
    expect.stringMatching(/^e-arch-/),
    "e-2",
    "e-late",
  ]);
  lookForChanges();
  expect([stores.sync.get().tomb["e-1"], stores.bin.get()]).toEqual([undefined, []]);

  const [block] = stores.archive.get();
  // The device does not take the accounts: the text stays the only place of the entries.
  isStored.mockReturnValueOnce(false);
  expect(await undoArchive(block!)).toMatchObject({ ok: false });
  expect(blobs.has(archiveBlobKey(block!.id))).toBe(true);
  expect(stores.slot1.get()[0]?.e.map(({ id }) => id)).toEqual(["e-1", "e-2", "e-late"]);
});

test("an archive that broke off half-way is undone without doubling a line", async () => {
  const second = party({ id: "c-3", e: [entry({ id: "e-3", d: "1/2/2020", db: 8 })] });
  open({ slot3: [second] });
  expect(await archiveYears({ ...year, accs: 2 })).toMatchObject({ ok: true });
  // The page ended before the last account was stored.
  open({ slot3: [second] });
  expect(await undoArchive(stores.archive.get()[0]!)).toMatchObject({ ok: true });
  expect(stores.slot1.get()[0]?.e.map(({ id }) => id)).toEqual(["e-1", "e-2"]);
  expect(stores.slot3.get()).toEqual([second]);
});

test("no backup takes the place of books that a full device keeps shut", async () => {
  const [text, before] = [backupText(), currentBooks()];
  const shut = { failed: [stores.slot1.key], unsaved: {}, wasShut: true };
  vi.spyOn(storageTrouble, "get").mockReturnValue(shut);
  for (const way of ["replace", "merge"] as const)
    expect(await applyBackup(text, way)).toEqual({ ok: false, text: shutText });
  expect(currentBooks()).toEqual(before);
});

test("no year is archived while a part of the books can't be read", async () => {
  const failed = [stores.slot2.key];
  vi.spyOn(storageTrouble, "get").mockReturnValue({ failed, unsaved: {} });
  expect(await archiveYears(year)).toMatchObject({ ok: false });
  expect([stores.archive.get(), blobs.size]).toEqual([[], 0]);
});

test("no year is archived while synchronisation is on", async () => {
  open({ sync: { ...shop.sync, on: true } });
  expect(await archiveYears(year)).toMatchObject({ ok: false });
  expect([stores.archive.get(), blobs.size]).toEqual([[], 0]);
});

test("all customers go to the bin with their reason, suppliers stay", () => {
  expect(applyPosting(deleteCustomers).ok).toBe(true);
  lookForChanges();
  expect([...stores.slot1.get(), ...stores.slot2.get()].map(({ id }) => id)).toEqual(["c-2"]);
  expect(stores.bin.get()).toMatchObject([
    { kind: "party", why: "حذف كل العملاء بالرقم السري", p: { c: { id: "c-1" } } },
  ]);
});
