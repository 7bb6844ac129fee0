import { readSyncMeta } from "../../core/records/backup.ts";
import { blobStore } from "../../core/storage/blobStore.ts";
import type { Store } from "../../core/storage/store.ts";
import { keepWhatIsLeft } from "../../core/storage/storedState.ts";
import type { Outcome } from "../../settings/backup/outcome.ts";
import { archiveBlobKey } from "../../settings/backup/withArchiveBlocks.ts";
import { currentBooks, stores } from "../books.ts";
import { markChanges } from "../merge/changeMarks.ts";
import { collectIds, noChanges } from "../merge/recordChanges.ts";
import type { Books, StoreName } from "../storeList.ts";
import { trackedLists } from "./bookSnapshot.ts";
import { adoptBooks, areBooksWhole } from "./changeTracking.ts";
import { keepOrPutBack } from "./keepOrPutBack.ts";
import { planRestore, restoreRefusals } from "./planRestore.ts";
import { restoreAreas } from "./restoreAreas.ts";

const blockUnsavedText = "تعذر حفظ الأرشيف بشكل سليم. ما اتغيّرتش أي بيانات.";
const restoredText = "تم استرجاع النسخة الاحتياطية.";
const syncStoppedText =
  "المزامنة اتقفلت علشان النسخة دي ما تتخلطش مع اللي على Drive. تقدر تشغلها تاني من شاشة المزامنة.";

/**
 * Puts the books of a backup text in the place of those on the device. When it is refused, also by a full device, the
 * books are as they were.
 */
export async function restoreFromBackupText(text: string): Promise<Outcome> {
  const plan = planRestore(text, currentBooks());
  if (!plan.ok) return refuse(restoreRefusals[plan.reason]);
  for (const [id, entries] of Object.entries(plan.archived))
    if (!(await blobStore.put(archiveBlobKey(id), entries))) return refuse(blockUnsavedText);

  const before = currentBooks();
  const wereWhole = areBooksWhole();
  for (const [name, value] of Object.entries(plan.changesOf(before)))
    if (value !== before[name as StoreName])
      (stores[name as StoreName] as Store<unknown>).replace(value);
  reviveRestored(before);
  adoptBooks();

  const refusal = await keepOrPutBack(before, wereWhole);
  if (refusal) return refuse(refusal);
  restoreAreas(plan.fields);
  // What no backup carries begins anew: a damaged rest would hold up synchronisation for ever.
  await keepWhatIsLeft();
  // Only now nothing on the device needs the entries of the former archive any more.
  for (const { id } of before.archive)
    if (!(id in plan.archived)) await blobStore.del(archiveBlobKey(id));
  return { ok: true, text: before.sync.on ? `${restoredText} ${syncStoppedText}` : restoredText };
}

const refuse = (text: string): Outcome => ({ ok: false, text });

/**
 * Restored records are alive again for the other devices too. Synchronisation stops: half of an old state would mix with
 * the newer one on the Drive. Switched on again, it takes the Drive's version of every record.
 */
function reviveRestored({ sync: { on: wasOn } }: Books): void {
  const books = currentBooks();
  const { mod, tomb } = readSyncMeta(books.sync);
  const come = new Set<string>();
  for (const list of trackedLists(books)) collectIds(list, come);
  const times = wasOn ? [] : books.changeTimes;
  const marks = markChanges({ mod, tomb, times }, { ...noChanges(), come }, Date.now());
  const stopped = { on: false, off: true, mod: 0 };
  stores.sync.set((meta) => ({ ...meta, tomb: marks.tomb, ...(wasOn && stopped) }));
  if (wasOn) stores.changeTimes.set([]);
}
