import { live, useLive } from "../live.ts";
import { storageFullText } from "./storedSize.ts";
import { namesOfStores } from "./storeNames.ts";

/** What the device's storage refuses at this moment, by storage key. */
export interface StorageTrouble {
  /** Stores whose records could not be read, or that the device has emptied. */
  readonly failed: readonly string[];
  /** Changes that wait in memory because the device did not take them. */
  readonly unsaved: Readonly<Record<string, "full" | "refused">>;
}

export const storageTrouble = live<StorageTrouble>({ failed: [], unsaved: {} });

/** While this is true nothing may be backed up by itself or synchronised: the books on screen are not whole. */
export const hasFailedStore = () => storageTrouble.get().failed.length > 0;

export function reportFailedLoad(key: string, isFailed: boolean): void {
  const trouble = storageTrouble.get();
  if (trouble.failed.includes(key) === isFailed) return;
  const others = trouble.failed.filter((other) => other !== key);
  storageTrouble.set({ ...trouble, failed: isFailed ? [...others, key] : others });
}

export function reportUnsaved(key: string, reason: "full" | "refused" | undefined): void {
  const trouble = storageTrouble.get();
  if (trouble.unsaved[key] === reason) return;
  const { [key]: _, ...unsaved } = trouble.unsaved;
  storageTrouble.set({ ...trouble, unsaved: reason ? { ...unsaved, [key]: reason } : unsaved });
}

/** A full device or a failure of another kind. */
export const refusalOf = (error: unknown) =>
  error instanceof DOMException && error.name === "QuotaExceededError" ? "full" : "refused";

export const unreadableText =
  "جزء من سجلاتك على الجهاز ده مش راضي يتقرأ أو الجهاز مسحه. اقفل البرنامج وافتحه تاني، ولو التنبيه فضل استرجع آخر نسخة احتياطية. لحد ما يتصلح النسخ التلقائي والمزامنة واقفين.";
export const unsavedText =
  "آخر تغييرات لسه ما اتحفظتش على الجهاز. سيب البرنامج مفتوح وانسخ نسخة احتياطية دلوقتي.";

/** The one sentence that says what is wrong and what to do; empty when all is well. */
export function storageTroubleText({ failed, unsaved }: StorageTrouble): string {
  const reasons = Object.values(unsaved);
  if (reasons.includes("full")) return storageFullText;
  if (reasons.length > 0) return unsavedText;
  return failed.length > 0 ? `${unreadableText} (${namesOfStores(failed).join(" + ")})` : "";
}

export const useStorageTrouble = () => storageTroubleText(useLive(storageTrouble));
