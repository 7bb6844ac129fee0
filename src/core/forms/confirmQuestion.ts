import { isEnglishUi } from "../language/language.ts";
import { translateToEnglish } from "../language/translate.ts";

/** Asks by the platform's own dialog, which the page's translation does not reach. */
export const confirmQuestion = (question: string): boolean =>
  window.confirm(isEnglishUi ? translateToEnglish(question) : question);
