import { showMessage } from "../../core/messages.ts";
import type { RestorePoint } from "../../core/records/backup.ts";
import { textsAreRight } from "../../core/storage/oneWrite.ts";
import { areBooksShut, shutText } from "../../core/storage/storageTrouble.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import type { Outcome } from "../../settings/backup/outcome.ts";
import { restorePointText } from "../../settings/backup/restorePoints.ts";
import { stores } from "../books.ts";
import { backupUnderWay } from "./backupUnderWay.ts";
import { mergeBackupText } from "./mergeBackupText.ts";
import { restoreFromBackupText } from "./restoreFromBackupText.ts";
import { makeRestorePoint } from "./restorePoints.ts";

const noWayBackText =
  "تعذر حفظ نسخة بحالتك الحالية، فما اتغيّرتش أي بيانات. احذف نقطة استرجاع قديمة أو فضّي مساحة على الجهاز وجرّب تاني.";
const wayBackText = "اتحفظت نسخة بحالتك قبل الاسترجاع علشان تقدر ترجع لها.";
const putBackText =
  "البرنامج اتقفل قبل ما الاسترجاع يكمل، فبياناتك رجعت زي ما كانت قبله. تقدر تعيد الاسترجاع من شاشة النسخ الاحتياطي.";
const failedText = "تعذر تطبيق النسخة دي، فبياناتك رجعت زي ما كانت.";
const halfDoneText = 'الاسترجاع ما كملش. افتح النسخ الاحتياطي وارجع لنقطة "قبل استرجاع".';

/** Read once, at the start: later it may stand for a restore of this page, which is still at work. */
let leftBehind = textsAreRight().then(() => backupUnderWay.pointId());

/** Keeps the books as they are before something replaces or joins them. Nothing when that is not possible. */
export const keepWayBack = (label: string): Promise<RestorePoint | undefined> =>
  makeRestorePoint("pre", label).catch(() => undefined);

/** Puts a backup in the place of the books, or joins the two. When it can't, nothing has changed. */
export async function applyBackup(text: string, way: "merge" | "replace"): Promise<Outcome> {
  if (areBooksShut()) return { ok: false, text: shutText };
  const wayBack = await keepWayBack("تلقائي قبل الاسترجاع (للتراجع)");
  if (!wayBack) return { ok: false, text: noWayBackText };
  if (!(await backupUnderWay.begin(wayBack.id))) return { ok: false, text: noWayBackText };
  let outcome: Outcome;
  try {
    outcome = await (way === "merge" ? mergeBackupText(text) : restoreFromBackupText(text));
  } catch {
    // Records that nobody foresaw: half of them over the books is worse than none.
    return { ok: false, text: await putBack(wayBack.id, failedText) };
  }
  backupUnderWay.end();
  return outcome.ok ? { ...outcome, text: `${outcome.text} ${wayBackText}` } : outcome;
}

/** A page that ended in the middle left the books half old, half new. At the next start they become the old ones again. */
export async function finishBrokenOff(): Promise<void> {
  const mark = leftBehind;
  leftBehind = Promise.resolve(null);
  const pointId = await mark;
  if (pointId === null) return;
  await Promise.all(Object.values(stores).map(({ whenReady }) => whenReady));
  showMessage(await putBack(pointId, putBackText));
}

/** The mark goes in any case: left standing, it would undo at the next start what was entered since. */
async function putBack(pointId: string, doneText: string): Promise<string> {
  let isBack = false;
  try {
    const point = findRecord(stores.restorePoints.get(), pointId);
    const text = point && (await restorePointText(point));
    isBack = text ? (await restoreFromBackupText(text)).ok : false;
  } catch {
    // Told below: the restore point is still there.
  }
  backupUnderWay.end();
  return isBack ? doneText : halfDoneText;
}
