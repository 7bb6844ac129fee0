import { flushAll } from "../../core/storage/flushAll.ts";
import { areBooksShut, shutText } from "../../core/storage/storageTrouble.ts";
import type { Outcome } from "../../settings/backup/outcome.ts";
import { currentBooks } from "../books.ts";
import { backupUnderWay } from "./backupUnderWay.ts";
import { putBack } from "./keepOrPutBack.ts";
import { mergeBackupText } from "./mergeBackupText.ts";
import { restoreFromBackupText } from "./restoreFromBackupText.ts";
import { makeRestorePoint } from "./restorePoints.ts";

const noWayBackText =
  "تعذر حفظ نسخة بحالتك الحالية، فما اتغيّرتش أي بيانات. احذف نقطة استرجاع قديمة أو فضّي مساحة على الجهاز وجرّب تاني.";
const wayBackText = "اتحفظت نسخة بحالتك قبل الاسترجاع علشان تقدر ترجع لها.";
const failedText = "تعذر تطبيق النسخة دي، فبياناتك رجعت زي ما كانت.";

/** Keeps the books as they are before something replaces or joins them. False when that is not possible. */
export const keepWayBack = (label: string): Promise<boolean> =>
  makeRestorePoint("pre", label).then(
    () => true,
    () => false,
  );

/** Puts a backup in the place of the books, or joins the two. When it can't, nothing has changed. */
export async function applyBackup(text: string, way: "merge" | "replace"): Promise<Outcome> {
  if (areBooksShut()) return { ok: false, text: shutText };
  backupUnderWay.set(true);
  try {
    return await replaceOrJoin(text, way);
  } finally {
    backupUnderWay.set(false);
  }
}

async function replaceOrJoin(text: string, way: "merge" | "replace"): Promise<Outcome> {
  if (!(await keepWayBack("تلقائي قبل الاسترجاع (للتراجع)")))
    return { ok: false, text: noWayBackText };
  const before = currentBooks();
  try {
    const outcome = await (way === "merge" ? mergeBackupText(text) : restoreFromBackupText(text));
    // What single screens keep comes last: it has to lie there too before anybody is told.
    await flushAll();
    return outcome.ok ? { ...outcome, text: `${outcome.text} ${wayBackText}` } : outcome;
  } catch {
    // Records that nobody foresaw: half of them over the books is worse than none.
    putBack(before);
    await flushAll();
    return { ok: false, text: failedText };
  }
}
