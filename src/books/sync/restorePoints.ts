import type { RestorePoint } from "../../core/records/backup.ts";
import { blobStore } from "../../core/storage/blobStore.ts";
import { flushAll } from "../../core/storage/flushAll.ts";
import { storageTrouble } from "../../core/storage/storageTrouble.ts";
import { dayMs } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { countBooks } from "../../settings/backup/backupCounts.ts";
import { payloadDigest } from "../../settings/backup/payloadDigest.ts";
import {
  moveRestorePointsToBlobStore,
  restorePointBlobKey,
  restorePointStart,
  trimRestorePoints,
} from "../../settings/backup/restorePoints.ts";
import { currentBooks, stores } from "../books.ts";
import { partiesOf } from "../partySlots.ts";
import { makeFullBackupText } from "./backupText.ts";
import { areBooksWhole } from "./changeTracking.ts";

/** Points whose text is stored already while the list does not name them yet. */
const inTheMaking = new Set<string>();

/**
 * Keeps a copy of the whole books on this device. `text` saves building it a second time. Rejects when the device does
 * not take it: then there is no point, and nobody may rely on one.
 */
export async function makeRestorePoint(
  kind: RestorePoint["kind"],
  label: string,
  text?: string,
): Promise<RestorePoint> {
  const data = text ?? (await makeFullBackupText());
  const id = newId("bk");
  const sum = await payloadDigest(data);
  inTheMaking.add(id);
  try {
    const isStored = await blobStore.put(restorePointBlobKey(id), data);
    const point: RestorePoint = {
      id,
      ts: Date.now(),
      kind,
      label,
      sum,
      size: data.length,
      counts: currentCounts(),
      ...(isStored ? { bl: 1 } : { data }),
    };
    await changePoints((points) => [point, ...points]);
    await flushAll();
    if (storageTrouble.get().unsaved[stores.restorePoints.key]) {
      await changePoints((points) => points.filter((other) => other !== point));
      throw new Error("unsaved");
    }
    await changePoints(trimRestorePoints);
    stores.backupTimes.set((times) => ({
      ...times,
      snap: point.ts,
      ...(kind === "auto" && { auto: point.ts }),
    }));
    return point;
  } finally {
    inTheMaking.delete(id);
  }
}

export const deleteRestorePoint = (pointId: string) =>
  changePoints((points) => points.filter(({ id }) => id !== pointId));

/** Once a day, for books that are worth it. A failure waits for the next day's visit. */
export async function keepDailyPoint(): Promise<void> {
  const { auto } = stores.backupTimes.get();
  if (!areBooksWhole() || Date.now() - auto <= dayMs || currentCounts().acc === 0) return;
  await makeRestorePoint("auto", "نسخة تلقائية يومية").catch(() => undefined);
}

/** At the start: texts that older programs kept inside the list move out of it, and texts that no list names go. */
export async function tidyRestorePoints(): Promise<void> {
  await stores.restorePoints.whenReady;
  const moved = await moveRestorePointsToBlobStore(stores.restorePoints.get());
  const byId = new Map(moved?.map((point) => [point.id, point]));
  // Meanwhile points may have come and gone.
  if (moved) await changePoints((points) => points.map((point) => byId.get(point.id) ?? point));

  const keys = await blobStore.keys(restorePointStart);
  if (stores.restorePoints.state() !== "loaded") return;
  const ids = [...stores.restorePoints.get().map(({ id }) => id), ...inTheMaking];
  const named = new Set(ids.map(restorePointBlobKey));
  for (const key of keys) if (!named.has(key)) await blobStore.del(key);
}

export function currentCounts() {
  const books = currentBooks();
  const parties = partiesOf(books.slot1, books.slot2, books.slot3).all;
  return countBooks({ ...books, parties });
}

/** A point that leaves the list takes its text with it. */
async function changePoints(change: (points: RestorePoint[]) => RestorePoint[]): Promise<void> {
  const before = stores.restorePoints.get();
  stores.restorePoints.set(change);
  const kept = new Set(stores.restorePoints.get().map(({ id }) => id));
  for (const { id } of before) if (!kept.has(id)) await blobStore.del(restorePointBlobKey(id));
}
