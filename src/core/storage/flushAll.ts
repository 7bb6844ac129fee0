import { flushChunks, hasDirtyChunks } from "./chunkStore.ts";
import { hasWaitingTexts, keepWaitingTexts } from "./localStore.ts";

/** Stores everything that still waits; false when the device refused a part of it. */
export async function flushAll(): Promise<boolean> {
  keepWaitingTexts();
  // Something may be entered while the rest is written, and a first failure often passes.
  if (!(await flushChunks())) await flushChunks();
  return !isAnythingUnsaved();
}

export const isAnythingUnsaved = () => hasDirtyChunks() || hasWaitingTexts();
