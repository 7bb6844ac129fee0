import { blobStore } from "../../core/storage/blobStore.ts";
import type { Store } from "../../core/storage/store.ts";
import { keepWhatIsLeft } from "../../core/storage/storedState.ts";
import { dropUnsavedDocuments } from "../../money/documents/unsavedDocument.ts";
import type { Outcome } from "../../settings/backup/outcome.ts";
import { archiveBlobKey } from "../../settings/backup/withArchiveBlocks.ts";
import { currentBooks, stores } from "../books.ts";
import type { StoreName } from "../storeList.ts";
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
  for (const [name, value] of Object.entries(plan.changesOf(before, Date.now())))
    if (value !== before[name as StoreName])
      (stores[name as StoreName] as Store<unknown>).replace(value);
  adoptBooks();

  const refusal = await keepOrPutBack(before, wereWhole);
  if (refusal) return refuse(refusal);
  restoreAreas(plan.fields);
  dropUnsavedDocuments();
  // What no backup carries begins anew: a damaged rest would hold up synchronisation for ever.
  await keepWhatIsLeft();
  // Only now nothing on the device needs the entries of the former archive any more.
  for (const { id } of before.archive)
    if (!(id in plan.archived)) await blobStore.del(archiveBlobKey(id));
  return { ok: true, text: before.sync.on ? `${restoredText} ${syncStoppedText}` : restoredText };
}

const refuse = (text: string): Outcome => ({ ok: false, text });
