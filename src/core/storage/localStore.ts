import { refusalOf, reportUnsaved } from "./storageTrouble.ts";

/** Small texts by key. Nothing here ever throws: storage may be full, or closed to the page. */
const smallStore = (open: () => Storage) => ({
  /** The stored text; null when there is none or it cannot be read. */
  get(key: string): string | null {
    try {
      return open().getItem(key);
    } catch {
      return null;
    }
  },
  /** False when the device did not take the text. */
  set: (key: string, text: string): boolean => refusalAt(open, key, text) === undefined,
  del(key: string): void {
    try {
      open().removeItem(key);
    } catch {
      // Storage that is closed to the page holds nothing to remove.
    }
  },
});

function refusalAt(open: () => Storage, key: string, text: string): "full" | "refused" | undefined {
  try {
    open().setItem(key, text);
    return undefined;
  } catch (error) {
    return refusalOf(error);
  }
}

/** Kept until the window closes. */
export const sessionStore = smallStore(() => sessionStorage);

export function clearSessionStore(): void {
  try {
    sessionStorage.clear();
  } catch {
    // Closed to the page: nothing is kept there.
  }
}

let note: (key: string) => void = () => {};
let isKeptElsewhere = () => false;

/** Tells of each text in local storage just before it changes. `keeps` answers whether the database keeps them too. */
export function followTexts(listener: typeof note, keeps: typeof isKeptElsewhere): void {
  note = listener;
  isKeptElsewhere = keeps;
}

const openLocal = () => localStorage;
const local = smallStore(openLocal);

/** Refused by local storage, which is small and full long before the device is. */
const waiting = new Map<string, string>();

/** Kept on the device. What local storage has refused is read here like all other texts. */
export const localStore: typeof local = {
  get: (key) => waiting.get(key) ?? local.get(key),
  set(key, text) {
    note(key);
    const isStored = local.set(key, text);
    if (isStored) waiting.delete(key);
    return isStored;
  },
  del(key) {
    note(key);
    waiting.delete(key);
    local.del(key);
  },
};

/** Stores a text that must not be lost. A refused one is told to the user where the database does not keep it either. */
export function keepText(key: string, text: string): void {
  note(key);
  waiting.set(key, text);
  keepWaitingTexts();
}

/** There may be room again. For the database this is no change: it has been told of each text. */
export function keepWaitingTexts(): void {
  for (const [key, text] of waiting) {
    const refusal = refusalAt(openLocal, key, text);
    if (!refusal) waiting.delete(key);
    reportUnsaved(key, isKeptElsewhere() ? undefined : refusal);
  }
}

/** True while a refused text is still waiting. */
export const hasWaitingTexts = () => waiting.size > 0;

/** Gives up what waits: the device is being emptied. */
export const dropWaitingTexts = () => waiting.clear();
