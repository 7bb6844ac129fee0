import type { RestorePoint } from "../../core/records/backup.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { restorePointText } from "../../settings/backup/restorePoints.ts";
import { stores } from "../books/books.ts";
import { message, showMessage } from "../frame/messages.ts";
import { mergeBackupText } from "./mergeBackupText.ts";
import { restoreFromBackupText } from "./restoreFromBackupText.ts";
import { makeRestorePoint } from "./restorePoints.ts";

const noWayBackText =
  "تعذر حفظ نسخة بحالتك الحالية، فما اتغيّرتش أي بيانات. احذف نقطة استرجاع قديمة أو فضّي مساحة على الجهاز وجرّب تاني.";
const wayBackText = "اتحفظت نسخة بحالتك قبل الاسترجاع علشان تقدر ترجع لها.";
const putBackText =
  "البرنامج اتقفل قبل ما الاسترجاع يكمل، فبياناتك رجعت زي ما كانت قبله. تقدر تعيد الاسترجاع من شاشة النسخ الاحتياطي.";
const halfDoneText =
  'البرنامج اتقفل قبل ما الاسترجاع يكمل. افتح النسخ الاحتياطي وارجع لنقطة "قبل استرجاع".';

/** Holds the id of the point to go back to, while a backup is being written over the books. */
const underWayKey = "acct.bk.way.v1";
/** Read once: later it may stand for a restore of this page, which is still at work. */
let leftBehind = localStore.get(underWayKey);

/** Half a restore must not reach other devices. */
export const isBackupUnderWay = () => localStore.get(underWayKey) !== null;

/** Keeps the books as they are before something replaces or joins them. Nothing when that is not possible. */
export const keepWayBack = (label: string): Promise<RestorePoint | undefined> =>
  makeRestorePoint("pre", label).catch(() => undefined);

/** Puts a backup in the place of the books, or joins the two. Tells the user; false when nothing was changed. */
export async function applyBackup(text: string, way: "merge" | "replace"): Promise<boolean> {
  const wayBack = await keepWayBack("تلقائي قبل الاسترجاع (للتراجع)");
  if (!wayBack) {
    showMessage(noWayBackText);
    return false;
  }
  localStore.set(underWayKey, wayBack.id);
  const isDone = await (way === "merge" ? mergeBackupText(text) : restoreFromBackupText(text));
  localStore.del(underWayKey);
  // The user stands on the dashboard now, where this line is all he reads of it.
  if (isDone) showMessage(`${message.get()} ${wayBackText}`);
  return isDone;
}

/** A page that ended in the middle left the books half old, half new. At the next start they become the old ones again. */
export async function finishBrokenOff(): Promise<void> {
  if (leftBehind === null) return;
  const pointId = leftBehind;
  leftBehind = null;
  await Promise.all(Object.values(stores).map(({ whenReady }) => whenReady));
  const point = findRecord(stores.restorePoints.get(), pointId);
  const text = point && (await restorePointText(point));
  const isBack = Boolean(text) && (await restoreFromBackupText(text!));
  localStore.del(underWayKey);
  showMessage(isBack ? putBackText : halfDoneText);
}
