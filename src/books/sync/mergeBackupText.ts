import { readSyncMeta } from "../../core/records/backup.ts";
import type { Outcome } from "../../settings/backup/outcome.ts";
import { currentBooks, stores } from "../books.ts";
import { isRemoved } from "../merge/mergeRecords.ts";
import { mergeSnapshots } from "../merge/mergeSnapshots.ts";
import { collectIds } from "../merge/recordChanges.ts";
import { readSnapshot, type SyncSnapshot, type Times } from "../merge/syncSnapshot.ts";
import { writeChanges } from "../postings/writePosting.ts";
import type { Books } from "../storeList.ts";
import { mergedStores, mergeRules, snapshotOf } from "./bookSnapshot.ts";
import { adoptBooks, areBooksWhole, lookForChanges } from "./changeTracking.ts";
import { keepOrPutBack } from "./keepOrPutBack.ts";
import { joinUsers, restoreRefusals } from "./planRestore.ts";

const archiveHereText =
  "الدمج مش متاح مع وجود أرشيف، لأنه ممكن يكرر حركات. استخدم الاسترجاع الكامل أو رجّع الأرشيف الأول.";
const archiveInsideText = "الملف ده فيه أرشيف، استخدم الاسترجاع الكامل مش الدمج.";
const unreadableText = "الملف غير صحيح.";

/** Joins the records of a backup text with the books. When it can't, nothing has changed. */
export async function mergeBackupText(text: string): Promise<Outcome> {
  lookForChanges();
  const before = currentBooks();
  const wereWhole = areBooksWhole();
  const { answer, isMerged } = merge(text, before);
  const refusal = isMerged ? await keepOrPutBack(before, wereWhole) : answer;
  return { ok: !refusal, text: refusal || answer };
}

function merge(text: string, books: Books): { answer: string; isMerged: boolean } {
  const refuse = (answer: string) => ({ answer, isMerged: false });
  if (stores.archive.get().length > 0) return refuse(archiveHereText);
  if (text.includes('"customersA"')) return refuse(archiveInsideText);
  const ours = snapshotOf(books);
  let incoming: SyncSnapshot;
  let merged: SyncSnapshot;
  let changes: Partial<Books>;
  try {
    incoming = fromOutside(readSnapshot(text, Object.keys(mergeRules)), books);
    merged = mergeSnapshots(ours, incoming, mergeRules).snapshot;
    changes = mergedStores(books, ours, merged, Date.now());
  } catch {
    return refuse(unreadableText);
  }
  if (writeChanges(stores, changes)) return refuse(restoreRefusals.full);
  adoptBooks();
  return { answer: mergedText(countRemoved([ours, incoming], merged.tomb)), isMerged: true };
}

/** A file is no device of the user's: it changes no user, and its times can't lie ahead of ours and win for ever. */
function fromOutside({ lists, tomb, mod, set }: SyncSnapshot, books: Books): SyncSnapshot {
  const latest = Math.max(Date.now(), readSyncMeta(books.sync).mod);
  const capped = Object.entries(tomb).map(([id, time]) => [
    id,
    Math.sign(time) * Math.min(Math.abs(time), latest),
  ]);
  return {
    lists: {
      ...lists,
      urs: joinUsers(books, lists.urs ?? []) as unknown as SyncSnapshot["lists"][0],
    },
    tomb: Object.fromEntries(capped) as Times,
    mod: Math.min(mod, latest),
    set,
  };
}

function countRemoved(sides: readonly SyncSnapshot[], tomb: Times): number {
  const ids = new Set<string>();
  for (const { lists } of sides)
    for (const [field, records] of Object.entries(lists))
      if (field !== "act") collectIds(records, ids);
  return [...ids].filter((id) => isRemoved(tomb, id)).length;
}

const mergedText = (removed: number) =>
  removed === 0
    ? "تم دمج الملف مع بياناتك الحالية. ما اتمسحش حاجة."
    : `تم دمج الملف مع بياناتك الحالية. ${removed} سجل كان ممسوح قبل كده ما رجعش. لو عايزه رجّعه من سلة المحذوفات.`;
