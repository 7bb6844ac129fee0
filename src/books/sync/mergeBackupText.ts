import { currentUser } from "../../core/access/currentUser.ts";
import { hasLock, isActiveAdmin } from "../../core/access/users.ts";
import { readSyncMeta } from "../../core/records/backup.ts";
import { isRecord } from "../../core/records/complete.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import type { Outcome } from "../../settings/backup/outcome.ts";
import { currentBooks, stores } from "../books.ts";
import { capTimes } from "../merge/changeMarks.ts";
import { isRemoved } from "../merge/mergeRecords.ts";
import { mergeSnapshots } from "../merge/mergeSnapshots.ts";
import { collectIds } from "../merge/recordChanges.ts";
import { areSettingsAlike, areUntouched } from "../merge/settingsParts.ts";
import { readSnapshot, type SyncSnapshot, type Times } from "../merge/syncSnapshot.ts";
import { binAfter } from "../postings/binCapture.ts";
import { type Refusal, refuse } from "../postings/posting.ts";
import { writeChanges } from "../postings/writePosting.ts";
import type { Books } from "../storeList.ts";
import { mergedStores, mergeRules, snapshotOf } from "./bookSnapshot.ts";
import { adoptBooks, areBooksWhole, lookForChanges } from "./changeTracking.ts";
import { keepOrPutBack } from "./keepOrPutBack.ts";
import { otherKinds } from "./otherKinds.ts";
import { joinUsers, restoreRefusals, withOwnUsers } from "./planRestore.ts";
import { restoreAreas } from "./restoreAreas.ts";

const archiveHereText =
  "الدمج مش متاح مع وجود أرشيف، لأنه ممكن يكرر حركات. استخدم الاسترجاع الكامل أو رجّع الأرشيف الأول.";
const archiveInsideText = "الملف ده فيه أرشيف، استخدم الاسترجاع الكامل مش الدمج.";
const unreadableText = "الملف غير صحيح.";

/** Joins the records of a backup text with the books. When it can't, nothing has changed. */
export async function mergeBackupText(text: string): Promise<Outcome> {
  lookForChanges();
  const before = currentBooks();
  const wereWhole = areBooksWhole();
  const plan = planMerge(text, before, Date.now(), currentUser()?.id);
  if (!plan.ok) return { ok: false, text: plan.reason };
  if (writeChanges(stores, plan.changes)) return { ok: false, text: restoreRefusals.full };
  adoptBooks();
  const refusal = await keepOrPutBack(before, wereWhole);
  if (refusal) return { ok: false, text: refusal };
  restoreAreas(plan.areas);
  return { ok: true, ...plan.answer };
}

interface MergePlan {
  ok: true;
  changes: Partial<Books>;
  /** What single screens keep for themselves, as `restoreAreas` takes it. */
  areas: Readonly<Record<string, unknown>>;
  answer: Pick<Outcome, "text" | "isWarning">;
}

/**
 * What joining a backup text changes in the books. `ownId` is the user who does it; without a login the first
 * administrator takes his place, so that somebody keeps the key.
 */
export function planMerge(
  text: string,
  books: Books,
  now: number,
  ownId = books.users.find(isActiveAdmin)?.id ?? "",
): MergePlan | Refusal {
  if (books.archive.length > 0) return refuse(archiveHereText);
  if (text.includes('"customersA"')) return refuse(archiveInsideText);
  let file: unknown;
  let theirs: SyncSnapshot;
  try {
    file = JSON.parse(text);
    theirs = readSnapshot(file, Object.keys(mergeRules));
  } catch {
    return refuse(unreadableText);
  }
  const ours = snapshotOf(books);
  const incoming = fromOutside(theirs, books, now, ownId);
  const merged = mergeSnapshots(ours, incoming, mergeRules).snapshot;
  const others = otherKinds(isRecord(file) ? file : {}, books);
  const areSettingsLeft =
    !areUntouched(incoming.set) && !areSettingsAlike(merged.set, incoming.set);
  const leftOut = areSettingsLeft ? [...others.leftOut, "الإعدادات"] : others.leftOut;
  const changes = { ...mergedStores(books, ours, merged, now), ...others.stores };
  // What the file's marks take from our books can be fetched from the bin, as the answer says.
  const capture = { at: now, why: "دمج ملف", random: now.toString(36).slice(-5) };
  return {
    ok: true,
    changes: { ...changes, bin: binAfter(books, { ...books, ...changes }, capture) },
    areas: others.areas,
    answer: mergeAnswer({
      removed: countRemoved(ours, merged.tomb),
      stayedAway: countRemoved(incoming, merged.tomb),
      leftOut,
    }),
  };
}

/**
 * A file is no device of the user's: it changes no user, and its times can't lie ahead of ours and win for ever. Whoever
 * merges it stays, also when he began anew on another phone and deleted his former self there.
 */
function fromOutside(
  { lists, tomb, chg, mod, set }: SyncSnapshot,
  books: Books,
  now: number,
  ownId: string,
): SyncSnapshot {
  const latest = Math.max(now, readSyncMeta(books.sync).mod);
  const urs = joinUsers(books, withoutPower(books, lists.urs ?? []));
  const { [ownId]: _, ...removed } = tomb;
  return {
    lists: { ...lists, urs: urs as unknown as SyncSnapshot["lists"][0] },
    tomb: capTimes(removed, latest),
    ...(chg && { chg: withOwnUsers(books, capTimes(chg, latest)) }),
    mod: Math.min(mod, latest),
    set,
  };
}

/**
 * A shop that has an administrator gets none from a stranger's file: he comes stopped. In a shop that works without a
 * lock nobody from outside may close the door: they all do. Only where nothing is yet they come as they are.
 */
function withoutPower(books: Books, added: readonly StoredRecord[]): readonly StoredRecord[] {
  const { lists } = snapshotOf(books);
  const isOpenShop =
    !hasLock(books.users) &&
    ["customers", "inv", "cash", "docs"].some((field) => lists[field]?.length);
  if (!isOpenShop && !books.users.some(isActiveAdmin)) return added;
  return added.map((user) => (isOpenShop || user.role === "admin" ? { ...user, off: true } : user));
}

function countRemoved({ lists }: SyncSnapshot, tomb: Times): number {
  const ids = new Set<string>();
  for (const [field, records] of Object.entries(lists))
    if (field !== "act") collectIds(records, ids);
  return [...ids].filter((id) => isRemoved(tomb, id)).length;
}

interface MergeCounts {
  /** Records of this device that the file's marks took away, and records of the file that were deleted here before. */
  removed: number;
  stayedAway: number;
  leftOut: readonly string[];
}

function mergeAnswer({ removed, stayedAway, leftOut }: MergeCounts): MergePlan["answer"] {
  const texts = [
    "تم دمج الملف مع بياناتك الحالية.",
    removed > 0 && `${removed} سجل ممسوح في الملف اتمسح من هنا كمان.`,
    stayedAway > 0 && `${stayedAway} سجل كان ممسوح قبل كده ما رجعش.`,
    removed + stayedAway > 0 ? "لو عايزه دوّر عليه في سلة المحذوفات." : "ما اتمسحش حاجة.",
    leftOut.length > 0 && `ما اتنقلش من الملف، لأن عندك منه على الجهاز ده: ${leftOut.join(" · ")}.`,
  ];
  return { text: texts.filter(Boolean).join(" "), isWarning: leftOut.length > 0 };
}
