import { live } from "../live.ts";
import { namesOfStores } from "./storeNames.ts";

/** What the device's storage refuses at this moment, by storage key. */
export interface StorageTrouble {
  /** Stores whose records could not be read, or that the device has emptied. */
  readonly failed: readonly string[];
  /** Changes that wait in memory because the device did not take them. */
  readonly unsaved: Readonly<Record<string, "full" | "refused">>;
  /** The database would not open, as on a full device. */
  readonly wasShut?: boolean;
}

export const storageTrouble = live<StorageTrouble>({ failed: [], unsaved: {} });

/** The missing records may all be there at the next start: until then nothing may take their place. */
export const areBooksShut = ({ failed, wasShut } = storageTrouble.get()) =>
  Boolean(wasShut) && failed.length > 0;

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

export const reportShut = () => storageTrouble.set({ ...storageTrouble.get(), wasShut: true });

/** A full device or a failure of another kind. */
export const refusalOf = (error: unknown) =>
  (error as Error).name === "QuotaExceededError" ? "full" : "refused";

export const unreadableText =
  "جزء من سجلاتك على الجهاز ده مش راضي يتقرأ أو الجهاز مسحه. اقفل البرنامج وافتحه تاني، ولو التنبيه فضل استرجع آخر نسخة احتياطية. لحد ما يتصلح النسخ التلقائي والمزامنة واقفين.";
export const shutText =
  "مساحة الجهاز امتلأت أو مش راضية تتقرأ، فسجلاتك مش ظاهرة. فضّي مساحة، وبعدين اقفل البرنامج وافتحه تاني.";
export const unsavedText =
  "آخر تغييرات لسه ما اتحفظتش على الجهاز. سيب البرنامج مفتوح وانسخ نسخة احتياطية دلوقتي.";

const fullText =
  "مساحة التخزين امتلأت، وآخر تغييرات لسه ما اتحفظتش على الجهاز. سيب البرنامج مفتوح وانسخ نسخة احتياطية وفضّي مساحة.";

/** The one sentence that says what is wrong and what to do; empty when all is well. */
export function storageTroubleText(trouble: StorageTrouble): string {
  const { failed, unsaved } = trouble;
  const reasons = Object.values(unsaved);
  // First what would be lost by closing the program.
  if (reasons.includes("full")) return fullText;
  if (reasons.length > 0) return unsavedText;
  if (areBooksShut(trouble)) return shutText;
  return failed.length > 0 ? `${unreadableText} (${namesOfStores(failed).join(" + ")})` : "";
}
