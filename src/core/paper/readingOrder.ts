const arabic = /[\p{Script=Arabic}٠-٩]/u;
/** Among these, groups run from right to left even in a part that runs from left to right. */
export const arabicDigit = /[٠-٩]/;
// A name may hold Latin words and still be Arabic; a sum with an Arabic currency is not.
const arabicBeginning = /^[^\p{L}\p{N}]*\p{Script=Arabic}/u;
// A name behind its English label, else what follows the last Latin word.
const arabicEnd = /(?<=: )\p{Script=Arabic}.*$|\p{Script=Arabic}\P{Script=Latin}*$/u;
// Phones with blanks, signed amounts, dates and tax numbers with dashes.
export const brittleNumbers =
  /(?<![\p{L}\p{N}])(?:[+0٠]\p{Nd}[\p{Nd} -]{5,}\p{Nd}|[+-]\p{Nd}[\p{Nd}.,/:-]*%?)|\p{Nd}[\p{Nd}.,/:]*-[\p{Nd}.,/:-]*\p{Nd}/gu;

// A canvas writes a number as the word before it, though it belongs to the unit behind it: "250 جم / 250 g".
const amount = /(?<![\p{L}\p{N}.,:/-])\d[\d.,/]*(?: ?[-×x*] ?\d[\d.,]*)*(?:%| ?°)?/u.source;
const latinWord = /\p{Script=Latin}\P{L}{0,40}/u.source;
const latinAmount = `(?<!${latinWord})(?:${amount}(?= ?\\p{Script=Latin})|[$€£]\\d)`;
// Behind "Validity:" any word will do, else only a unit: in "iPhone 15 أسود" the number belongs to the first word.
export const arabicUnit =
  /(?:ك?جم|كيلو|جرام|طن|لتر|مل|[سم]م|متر|قطع[ةه]|ورق[ةه]|يوم|شهر|سن[ةه]|ج|جنيه)(?!\p{L})/u.source;
const arabicAmount =
  `(?<=${latinWord})` +
  `(?:(?<=[:/-] )${amount}(?= ?\\p{Script=Arabic})|${amount}(?= ?${arabicUnit}))`;
const misplaced = new RegExp(`(${latinAmount})|${arabicAmount}|${brittleNumbers.source}`, "gu");

// The stop of "Nile Foods Co." belongs to the word, in an Arabic text too.
const abbreviation = /(?<!\p{L})\p{Lu}\p{Ll}{1,3}\./gu;

const marks = /[\u2066-\u2069]/g;

/**
 * A text as a canvas has to be given it. Among Arabic words the groups of a number would change places, and so would an
 * Arabic name in an English text.
 */
export function inReadingOrder(
  text: string,
  isEnglish: boolean,
): { ordered: string; direction: "rtl" | "ltr" } {
  // A line may hold but the Latin half of a part that was marked as Arabic.
  if (!arabic.test(text)) return { ordered: text.replace(marks, ""), direction: "ltr" };
  const ordered = text
    .replace(misplaced, (number, isLatin?: string) =>
      isLatin ? `\u200e${number}` : `\u2066${inDigitOrder(number)}\u2069`,
    )
    .replace(abbreviation, "$&\u200e");
  if (!isEnglish || arabicBeginning.test(text)) return { ordered, direction: "rtl" };
  return { ordered: ordered.replace(arabicEnd, "\u2067$&\u2069"), direction: "ltr" };
}

const inDigitOrder = (number: string) =>
  arabicDigit.test(number) ? `\u202d${number}\u202c` : number;

/** A typed text that keeps its own order within a line, and apart from it. */
export const setApart = (text: string) => `${arabic.test(text) ? "\u2067" : "\u2066"}${text}\u2069`;
