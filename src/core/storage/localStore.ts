import { refusalOf, reportUnsaved } from "./storageTrouble.ts";

/** Small texts by key. Nothing here ever throws: storage may be full, or closed to the page. */
function smallStore(open: () => Storage) {
  return {
    /** The stored text; null when there is none or it cannot be read. */
    get(key: string): string | null {
      try {
        return open().getItem(key);
      } catch {
        return null;
      }
    },
    /** False when the device did not take the text. */
    set: (key: string, text: string): boolean => write(open, key, text) === undefined,
    del(key: string): void {
      noteChange(open, key);
      try {
        open().removeItem(key);
      } catch {
        // Storage that is closed to the page holds nothing to remove.
      }
    },
  };
}

let changes = 0;
let follower: (key: string) => boolean = () => false;

/** Tells of each text in local storage just before it changes; the answer is whether the database keeps it too. */
export const followTexts = (listener: typeof follower) => void (follower = listener);

function noteChange(open: () => Storage, key: string): void {
  changes++;
  if (open === openLocal) follower(key);
}

function write(open: () => Storage, key: string, text: string): "full" | "refused" | undefined {
  noteChange(open, key);
  try {
    open().setItem(key, text);
    return undefined;
  } catch (error) {
    return refusalOf(error);
  }
}

const openLocal = () => localStorage;

/** Kept on the device. `changes` grows with every write: what was computed from stored texts is good until then. */
export const localStore = { ...smallStore(openLocal), changes: () => changes };

/** Kept until the window closes. */
export const sessionStore = smallStore(() => sessionStorage);

export function clearSessionStore(): void {
  try {
    sessionStorage.clear();
  } catch {
    // Closed to the page: nothing is kept there.
  }
}

const waiting = new Map<string, string>();

/**
 * Stores a text that must not be lost. A refused one is tried again with every later change, and told to the user where
 * the database does not keep it either: local storage is small, and full long before the device is.
 */
export function keepText(key: string, text: string): void {
  waiting.set(key, text);
  keepWaitingTexts();
}

export function keepWaitingTexts(): void {
  for (const [key, text] of waiting) {
    const refusal = write(openLocal, key, text);
    if (!refusal) waiting.delete(key);
    reportUnsaved(key, refusal && !follower(key) ? refusal : undefined);
  }
}

/** The newest text, also one that local storage has refused. */
export const newestText = (key: string) => waiting.get(key) ?? localStore.get(key);

/** True while a refused text is still waiting. */
export const hasWaitingTexts = () => waiting.size > 0;

/** Gives up what waits: the device is being emptied. */
export const dropWaitingTexts = () => waiting.clear();
