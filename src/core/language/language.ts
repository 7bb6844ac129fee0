import { englishProductName } from "../appInfo.ts";
import { readLangPrefs } from "./langPrefs.ts";
import { startPageTranslator } from "./pageTranslator.ts";
import { translateToEnglish } from "./translate.ts";

export { type LangPrefs, readLangPrefs, saveLangPrefs } from "./langPrefs.ts";

/** The languages with which the page started. They hold until it is loaded again. */
export const langPrefs = readLangPrefs();

export const isEnglishUi = langPrefs.app === "en";

/** Heads the numbers of a list's lines. The Arabic letter alone is also the afternoon's, so it has no phrase. */
export const numberTitle = isEnglishUi ? "No." : "م";

/** Both ends of a period or a way. The phrases know the first word as the "of" in "page 1 of 3". */
export const [fromTitle, toTitle] = isEnglishUi ? ["From", "To"] : ["من", "إلى"];

/** Who reads the page in English searches it in English too. */
export const searchedText = (text: string) =>
  isEnglishUi ? `${text} ${translateToEnglish(text)}` : text;

/** The locale of every date and time that a screen shows. */
export const displayLocale = isEnglishUi ? "en-GB" : "ar-EG";

/** Prepares the page for its language; runs once, before the first screen is drawn. */
export function applyInterfaceLanguage(): void {
  const root = document.documentElement;
  root.lang = langPrefs.app;
  root.dir = isEnglishUi ? "ltr" : "rtl";
  if (!isEnglishUi) return;
  root.dataset.lang = "en";
  document.title = englishProductName;
  startPageTranslator();
}
