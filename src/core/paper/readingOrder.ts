const arabic = /\p{Script=Arabic}/u;
// A name may hold Latin words and still be Arabic; a sum with an Arabic currency is not.
const arabicBeginning = /^[^\p{L}\p{N}]*\p{Script=Arabic}/u;
// A name behind its English label, else what follows the last Latin word.
const arabicEnd = /(?<=: )\p{Script=Arabic}.*$|\p{Script=Arabic}\P{Script=Latin}*$/u;
// Phones with blanks, signed amounts, dates and tax numbers with dashes.
export const brittleNumbers =
  /(?<![\p{L}\p{N}])(?:[+0]\d[\d -]{5,}\d|[+-]\d[\d.,/:-]*)|\d[\d.,/:]*-[\d.,/:-]*\d/gu;

/**
 * A text as a canvas has to be given it. Among Arabic words the groups of a number would change places, and so would an
 * Arabic name in an English text.
 */
export function inReadingOrder(
  text: string,
  isEnglish: boolean,
): { ordered: string; direction: "rtl" | "ltr" } {
  if (!arabic.test(text)) return { ordered: text, direction: "ltr" };
  const ordered = text.replace(brittleNumbers, "\u2066$&\u2069");
  if (!isEnglish || arabicBeginning.test(text)) return { ordered, direction: "rtl" };
  return { ordered: ordered.replace(arabicEnd, "\u2067$&\u2069"), direction: "ltr" };
}
