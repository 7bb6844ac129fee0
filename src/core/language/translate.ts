import { loadScript } from "../host/loadScript.ts";
import type { LangPrefs } from "./langPrefs.ts";
import { createTranslator } from "./translator.ts";

declare global {
  interface Window {
    /** What `english.js` leaves. */
    tabrixEnglish?: [arabic: string, english: string][];
  }
}

let translator: ReturnType<typeof createTranslator> | undefined;

/** The English of an interface text, or the text unchanged when a part of it has no phrase or before `loadEnglish`. */
export const translateToEnglish = (text: string): string => translator?.(text) ?? text;

/**
 * The phrases are a script of their own, a fifth of the program: only pages and papers in English load it. The
 * development server and the tests read the tables themselves. Rejects when the script can't be had.
 */
export async function loadEnglish(): Promise<void> {
  if (translator) return;
  // PROD would follow a NODE_ENV of the machine, also into tests.
  if (import.meta.env.MODE === "production") {
    await loadScript("english.js");
    translator = createTranslator(new Map(window.tabrixEnglish));
  } else {
    const { englishDictionary } = await import("./phrases/index.ts");
    translator = createTranslator(englishDictionary());
  }
}

/** A title or label of a document in the document's own language. */
export const translateFor = (lang: LangPrefs["doc"], text: string): string =>
  lang === "en" ? translateToEnglish(text) : text;
