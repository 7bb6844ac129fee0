import { localStore } from "../storage/localStore.ts";

type Language = "ar" | "en";

export interface LangPrefs {
  /** Language of the interface. */
  app: Language;
  /** Language in which invoices, vouchers and PDF documents start. */
  doc: Language;
}

export const langPrefsKey = "acct.lang.v1";

/** What is stored now; the page itself keeps the language with which it started. */
export function readLangPrefs(): LangPrefs {
  const stored = readStored();
  const app = stored?.app === "en" ? "en" : "ar";
  const doc = stored?.doc;
  return { app, doc: doc === "ar" || doc === "en" ? doc : app };
}

export function saveLangPrefs(prefs: LangPrefs): void {
  localStore.set(langPrefsKey, JSON.stringify(prefs));
}

function readStored(): Partial<Record<keyof LangPrefs, unknown>> | null {
  try {
    return JSON.parse(localStore.get(langPrefsKey) ?? "null") as ReturnType<typeof readStored>;
  } catch {
    return null; // An unreadable choice is no choice: Arabic.
  }
}
