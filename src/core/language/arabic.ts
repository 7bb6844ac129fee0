/** Finds one character of the Arabic block: letters, marks, Arabic digits and Arabic punctuation. */
export const arabicLetterPattern = /[\u0600-\u06FF]/;

/** False where a text has no such place. */
export const hasArabic = (character: string | undefined): boolean =>
  character !== undefined && arabicLetterPattern.test(character);
