import { isEnglishUi } from "../../core/language/language.ts";

// The dictionary knows these as something else: a due date, today, where a shop lies, a field that is emptied.
const english: Readonly<Record<string, string>> = {
  موعد: "Appointment",
  اليوم: "Day",
  العنوان: "Headline",
  مسح: "Delete",
};

/** A word of the daily tools and notes, in the language of the page. */
export const toolWord = (text: string) => (isEnglishUi ? (english[text] ?? text) : text);
