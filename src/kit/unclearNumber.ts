const clearNumber = /^[+-]?(?:(?:[1-9]\d{0,2}(?:[,،٬\s]\d{3})+|\d+)[.٫]?\d*|[.٫]\d+)$/;

/**
 * Whether a typed text is no number, or one that reads in two ways: "1O0" as 1 or 100, "12,5" as 12.5 or 125. A comma
 * may only part groups of three digits. Ask each text by itself: "1,5" and "00" joined would pass as 1,500.
 */
export function isUnclearNumber(text: string): boolean {
  // Of a digit only matters whether it is a zero.
  const plain = text
    .trim()
    .replace(/[٠۰]/g, "0")
    .replace(/[١-٩۱-۹]/g, "1");
  return plain !== "" && !clearNumber.test(plain);
}

export const unclearNumberText = "اكتب رقم بس، والكسر بنقطة (زي 12.5).";
