import { logActivity } from "../access/activityLog.ts";
import { hasAndroidSave, hostWindow } from "../host/host.ts";
import { good, nothingToTell as dismissed, refused, type Told, underWay } from "../messages.ts";
import { bytesToBase64 } from "./base64.ts";
import { safeFileName } from "./fileNames.ts";

// Every file leaves through one of these. They answer what the user is to be told, an empty text when there is nothing
// to say; only where its tone is "done" has the file left.

const byteOrderMark = "\ufeff";
const cancelled = underWay("اتلغى الحفظ.");
const nothingToSay = good("");

export async function saveFile(fileName: string, mime: string, text: string): Promise<Told> {
  const name = safeFileName(fileName);
  try {
    if (typeof hostWindow.tabrixExport === "function") {
      const path = await hostWindow.tabrixExport(name, text);
      return path ? good(`تم حفظ الملف: ${path}`) : cancelled;
    }
    if (hasAndroidSave()) hostWindow.tabrixAndroid?.save?.(name, mime, text);
    else download(new File([text], name, { type: mime }));
    return nothingToSay;
  } catch {
    return refused("تعذر حفظ الملف.");
  }
}

/** Shares a text; where nothing can be shared it is saved. */
export async function shareTextFile(fileName: string, mime: string, text: string): Promise<Told> {
  const name = safeFileName(fileName);
  log(`${/backup/i.test(name) ? "نسخة احتياطية" : "تصدير ملف"}: ${name}`);
  try {
    if (canShareOnPhone()) {
      hostWindow.tabrixAndroid?.share?.(name, mime, text);
      return nothingToSay;
    }
    // Spreadsheets need the mark to read Arabic; strict readers of JSON refuse it.
    const isMarked = mime === "application/json" || text.startsWith(byteOrderMark);
    const file = new File([isMarked ? "" : byteOrderMark, text], name, { type: mime });
    if (await shareInBrowser(file, name)) return nothingToSay;
  } catch (error) {
    if (isDismissed(error)) return dismissed;
    // Saving is left.
  }
  return saveFile(name, mime, text);
}

/** Shares or saves a PDF. The title names it in the share sheet and in the activity log. */
export async function sharePdf(
  fileName: string,
  pdf: Uint8Array<ArrayBuffer>,
  title: string,
): Promise<Told> {
  const name = safeFileName(fileName);
  log(`تصدير ملف PDF: ${title}`);
  try {
    const phone = hostWindow.tabrixAndroid;
    if (canShareOnPhone()) {
      phone?.share?.(name, "application/pdf;base64", bytesToBase64(pdf));
      return nothingToSay;
    }
    const file = new File([pdf], name, { type: "application/pdf" });
    const isShared = await shareInBrowser(file, title).catch((error: unknown) => {
      if (isDismissed(error)) throw error;
      return false; // Saving is left.
    });
    if (isShared) return nothingToSay;
    if (typeof hostWindow.tabrixExport === "function") {
      const path = await hostWindow.tabrixExport(name, `base64:${bytesToBase64(pdf)}`);
      return path ? good(`تم حفظ ملف PDF: ${path}`) : cancelled;
    }
    if (hasAndroidSave()) phone?.save?.(name, "application/pdf;base64", bytesToBase64(pdf));
    else download(file);
    return nothingToSay;
  } catch (error) {
    return isDismissed(error) ? dismissed : refused("تعذرت المشاركة.");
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
