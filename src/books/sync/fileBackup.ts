/*
 * Makes a full copy of the books, gives it to the user as a file and keeps the same text as a
 * restore point inside the program. The text is built once, so both hold the same state.
 * `handOver` reports a file that was not saved by throwing, which ends the work before the backup
 * time is noted or a restore point is made. What the file lacks is added to the answer.
 */
import { logActivity } from "../../core/access/activityLog.ts";
import { hasDesktopSave, hostWindow } from "../../core/host/host.ts";
import { good, showMessage } from "../../core/messages.ts";
import { saveFile } from "../../core/paper/outlets.ts";
import { hasFailedStore } from "../../core/storage/storageTrouble.ts";
import { backupFileName, wrapBackup } from "../../settings/backup/backupFile.ts";
import type { Outcome } from "../../settings/backup/outcome.ts";
import { unreadableBlocks } from "../../settings/backup/withArchiveBlocks.ts";
import { yearsText } from "../../settings/backup/yearArchive.ts";
import { stores } from "../books.ts";
import { makeFullBackupText } from "./backupText.ts";
import { currentCounts, makeRestorePoint } from "./restorePoints.ts";

/**
 * Keyed by the message of the thrown error. Others, such as "refused", get the general sentence.
 */
const failures: Readonly<Record<string, string>> = {
  pw: "كلمة السر لازم تكون 6 حروف أو أكتر.",
  nocrypto: "التشفير مش متاح على المتصفح ده.",
  cancelled: "اتلغى الحفظ.",
};

/** Hands the user a file with the whole books, encrypted when there is a password, and keeps the same copy here. */
export async function saveBackupFile(password?: string): Promise<Outcome> {
  logActivity("نسخة احتياطية تلقائية");
  // Only a missing password means a plain file.
  const isEncrypted = password !== undefined;
  let text: string;
  try {
    text = await makeFullBackupText();
    const file = await wrapBackup(text, currentCounts(), password);
    await handOver(backupFileName(isEncrypted), file);
  } catch (error) {
    const reason = error instanceof Error ? error.message : "";
    return { ok: false, text: failures[reason] ?? "تعذر عمل النسخة." };
  }
  // Half a copy must not stop the reminders.
  if (!hasFailedStore()) stores.backupTimes.set((times) => ({ ...times, file: Date.now() }));
  showMessage(good("تم عمل نسخة احتياطية.", 3000));
  const [pointLabel, done, onlyFile] = isEncrypted ? encryptedTexts : plainTexts;
  // The user already has the file, so a restore point that fails changes the answer's wording and
  // not its `ok`.
  const isKept = await makeRestorePoint("manual", pointLabel, text).then(
    () => true,
    () => false,
  );
  return { ok: true, text: [isKept ? done : onlyFile, ...(await missingFromFile())].join(" ") };
}

/** Name of the restore point; the answer with it, and when the device had no room for it. */
const plainTexts = [
  "نسخة يدوية (ملف)",
  "تم عمل النسخة وحفظ الملف وحفظ نسخة داخل البرنامج.",
  "تم عمل النسخة وحفظ الملف. مساحة الجهاز ما كفتش نسخة داخل البرنامج.",
] as const;
const encryptedTexts = [
  "نسخة مشفّرة (ملف)",
  "تم عمل النسخة وحفظ الملف (مشفّر) وحفظ نسخة داخل البرنامج.",
  "تم عمل النسخة وحفظ الملف (مشفّر). مساحة الجهاز ما كفتش نسخة داخل البرنامج.",
] as const;

async function handOver(name: string, file: string): Promise<void> {
  if (hasDesktopSave()) {
    // On the desktop an empty answer from the host counts as cancelled, and `name` is not passed
    // on.
    if (!(await hostWindow.tabrixSave?.(file))) throw new Error("cancelled");
    return;
  }
  const { tone } = await saveFile(name, "application/json", file);
  if (tone !== "done") throw new Error(tone === "plain" ? "cancelled" : "refused");
}

async function missingFromFile(): Promise<string[]> {
  // Archive years that can't be read are named one by one, so the user knows what the file doesn't
  // hold.
  const years = (await unreadableBlocks(stores.archive.get())).map(yearsText);
  return [
    years.length > 0 ? `أرشيف ${years.join("، ")} مش في الملف لأنه تالف على الجهاز.` : "",
    hasFailedStore() ? "الملف ناقص: فيه سجلات على الجهاز ما اتقرتش." : "",
  ].filter(Boolean);
}
