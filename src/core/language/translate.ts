import type { LangPrefs } from "./langPrefs.ts";
import { englishDictionary } from "./phrases/index.ts";
import { createTranslator } from "./translator.ts";

let translator: ReturnType<typeof createTranslator> | undefined;

/** The English of an interface text, or the text unchanged when a part of it has no phrase. */
export function translateToEnglish(text: string): string {
  // Built at the first question: an Arabic page never pays for it.
  translator ??= createTranslator(englishDictionary());
  return translator(text);
}

/** A title or label of a document in the document's own language. */
export const translateFor = (lang: LangPrefs["doc"], text: string): string =>
  lang === "en" ? translateToEnglish(text) : text;
