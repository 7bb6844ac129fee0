import { refusalOf, reportUnsaved } from "./storageTrouble.ts";

/** The device's small texts. Nothing here ever throws: storage may be full, or closed to the page. */
export const localStore = {
  /** The stored text; null when there is none or it cannot be read. */
  get(key: string): string | null {
    try {
      return localStorage.getItem(key);
    } catch {
      return null;
    }
  },
  /** False when the device did not take the text. */
  set: (key: string, text: string): boolean => write(key, text) === undefined,
  del(key: string): void {
    changes++;
    try {
      localStorage.removeItem(key);
    } catch {
      // Storage that is closed to the page holds nothing to remove.
    }
  },
  /** Grows with every write: what was computed from stored texts is good until then. */
  changes: () => changes,
};

let changes = 0;

function write(key: string, text: string): "full" | "refused" | undefined {
  changes++;
  try {
    localStorage.setItem(key, text);
    return undefined;
  } catch (error) {
    return refusalOf(error);
  }
}

const waiting = new Map<string, string>();

/** Stores a text that must not be lost: a refused one is told to the user and tried again with every later change. */
export function keepText(key: string, text: string): void {
  waiting.set(key, text);
  keepWaitingTexts();
}

export function keepWaitingTexts(): void {
  for (const [key, text] of waiting) {
    const refusal = write(key, text);
    if (!refusal) waiting.delete(key);
    reportUnsaved(key, refusal);
  }
}

/** True while a refused text is still waiting. */
export const hasWaitingTexts = () => waiting.size > 0;

/** Forgets what the page kept for this visit only. */
export function clearSessionStore(): void {
  try {
    sessionStorage.clear();
  } catch {
    // Closed to the page: nothing is kept there.
  }
}
