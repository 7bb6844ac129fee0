import { message, showMessage } from "../frame/messages.ts";
import { mergeBackupText } from "./mergeBackupText.ts";
import { restoreFromBackupText } from "./restoreFromBackupText.ts";
import { makeRestorePoint } from "./restorePoints.ts";

const noWayBackText = "تعذر حفظ نسخة بحالتك الحالية، فما اتغيّرتش أي بيانات.";
const wayBackText = "اتحفظت نسخة بحالتك قبل الاسترجاع علشان تقدر ترجع لها.";

/** Keeps the books as they are before something replaces or joins them. False when that is not possible. */
export const keepWayBack = (label: string) =>
  makeRestorePoint("pre", label).then(
    () => true,
    () => false,
  );

/** Puts a backup in the place of the books, or joins the two. Tells the user; false when nothing was changed. */
export async function applyBackup(text: string, way: "merge" | "replace"): Promise<boolean> {
  if (!(await keepWayBack("تلقائي قبل الاسترجاع (للتراجع)"))) {
    showMessage(noWayBackText);
    return false;
  }
  const isDone = await (way === "merge" ? mergeBackupText(text) : restoreFromBackupText(text));
  // The user stands on the dashboard now, where this line is all he reads of it.
  if (isDone) showMessage(`${message.get()} ${wayBackText}`);
  return isDone;
}
