import { logActivity } from "../access/activityLog.ts";
import { hasAndroidSave, hostWindow } from "../host/host.ts";
import { bytesToBase64 } from "./base64.ts";
import { safeFileName } from "./fileNames.ts";

// Every file leaves through one of these. They answer with a text for the user, "" when there is nothing to say.
// A text that begins with "اتلغى" or "تعذر" means that no file was written.

const byteOrderMark = "\ufeff";
const cancelled = "اتلغى الحفظ.";

export async function saveFile(fileName: string, mime: string, text: string): Promise<string> {
  const name = safeFileName(fileName);
  try {
    if (typeof hostWindow.tabrixExport === "function") {
      const path = await hostWindow.tabrixExport(name, text);
      return path ? `تم حفظ الملف: ${path}` : cancelled;
    }
    if (hasAndroidSave()) hostWindow.tabrixAndroid?.save?.(name, mime, text);
    else download(new File([text], name, { type: mime }));
    return "";
  } catch {
    return "تعذر حفظ الملف.";
  }
}

/** Shares a text; where nothing can be shared it is saved. */
export async function shareTextFile(fileName: string, mime: string, text: string): Promise<string> {
  const name = safeFileName(fileName);
  log(`${/backup/i.test(name) ? "نسخة احتياطية" : "تصدير ملف"}: ${name}`);
  try {
    if (canShareOnPhone()) {
      hostWindow.tabrixAndroid?.share?.(name, mime, text);
      return "";
    }
    // Spreadsheets need the mark to read Arabic; strict readers of JSON refuse it.
    const isMarked = mime === "application/json" || text.startsWith(byteOrderMark);
    const file = new File([isMarked ? "" : byteOrderMark, text], name, { type: mime });
    if (await shareInBrowser(file, name)) return "";
  } catch (error) {
    if (isDismissed(error)) return "";
    // Saving is left.
  }
  return saveFile(name, mime, text);
}

/** Shares or saves a PDF. The title names it in the share sheet and in the activity log. */
export async function sharePdf(
  fileName: string,
  pdf: Uint8Array<ArrayBuffer>,
  title: string,
): Promise<string> {
  const name = safeFileName(fileName);
  log(`تصدير ملف PDF: ${title}`);
  try {
    const phone = hostWindow.tabrixAndroid;
    if (canShareOnPhone()) {
      phone?.share?.(name, "application/pdf;base64", bytesToBase64(pdf));
      return "";
    }
    const file = new File([pdf], name, { type: "application/pdf" });
    const isShared = await shareInBrowser(file, title).catch((error: unknown) => {
      if (isDismissed(error)) throw error;
      return false; // Saving is left.
    });
    if (isShared) return "";
    if (typeof hostWindow.tabrixExport === "function") {
      const path = await hostWindow.tabrixExport(name, `base64:${bytesToBase64(pdf)}`);
      return path ? `تم حفظ ملف PDF: ${path}` : cancelled;
    }
    if (hasAndroidSave()) phone?.save?.(name, "application/pdf;base64", bytesToBase64(pdf));
    else download(file);
    return "";
  } catch (error) {
    return isDismissed(error) ? "" : "تعذرت المشاركة.";
  }
}

/** Shares a picture on the phone, else downloads it; rejects when neither works. The screen has its own words. */
export async function sharePicture(
  fileName: string,
  picture: Blob,
): Promise<"shared" | "downloaded"> {
  const name = safeFileName(fileName);
  if (canShareOnPhone()) {
    const bytes = new Uint8Array(await picture.arrayBuffer());
    hostWindow.tabrixAndroid?.share?.(name, `${picture.type};base64`, bytesToBase64(bytes));
    return "shared";
  }
  download(new File([picture], name, { type: picture.type }));
  return "downloaded";
}

/** Prints the page as it stands; the title names the print job on the phone. */
export function printPage(title: string): void {
  const phone = hostWindow.tabrixAndroid;
  if (hasAndroidSave() && typeof phone?.print === "function")
    try {
      phone.print(title);
      return;
    } catch {
      // The web view's own print is left.
    }
  window.print();
}

const canShareOnPhone = () =>
  hasAndroidSave() && typeof hostWindow.tabrixAndroid?.share === "function";

/** False where the browser cannot share this file. */
async function shareInBrowser(file: File, title: string): Promise<boolean> {
  const offer = { files: [file], title };
  if (typeof navigator.share !== "function" || !navigator.canShare?.(offer)) return false;
  await navigator.share(offer);
  return true;
}

const isDismissed = (error: unknown) => error instanceof Error && error.name === "AbortError";

function download(file: File): void {
  const link = document.createElement("a");
  // Never released: a slow browser may still be reading it.
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  document.body.append(link);
  link.click();
  link.remove();
}

function log(action: string): void {
  try {
    logActivity(action);
  } catch {
    // The log must not stop an export.
  }
}
