import { showMessage } from "../messages.ts";
import { hasWaitingTexts, keepWaitingTexts } from "./localStore.ts";
import { flushWaiting, hasUnsavedStores } from "./oneWrite.ts";
import { unsavedText } from "./storageTrouble.ts";
import { keepsTexts } from "./textMirror.ts";

/** Stores everything that still waits; false when the device refused a part of it. */
export async function flushAll(): Promise<boolean> {
  keepWaitingTexts();
  await flushWaiting();
  // Something may be entered while the rest is written, and a first failure often passes.
  if (hasUnsavedStores()) await flushWaiting();
  return !isAnythingUnsaved();
}

/**
 * A browser may lose what a page stores while it is left, and the next start would take such a change back. What the
 * device refuses lies in this page alone: then it stays.
 */
export const reloadWhenStored = (reload = () => location.reload()) =>
  void flushAll().then((isStored) => (isStored ? reload() : showMessage(unsavedText)));

export const isAnythingUnsaved = () => hasUnsavedStores() || (hasWaitingTexts() && !keepsTexts());
