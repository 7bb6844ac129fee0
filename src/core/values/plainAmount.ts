import { normalizeDigits } from "./dates.ts";
import { parseAmount, readTypedNumber } from "./numbers.ts";

/**
 * The amount of a text that is a plain number and nothing else, 0 for an empty one. Undefined for all others, such as
 * "1O0", "7:30" or "-200", and for "12,5", which one reads as twelve and a half and another as 125: nobody is paid by it.
 */
export function readPlainAmount(text: string): number | undefined {
  if (text.trim() === "") return 0;
  const amount = readTypedNumber(text, { isWholeText: true });
  return amount >= 0 && amount === parseAmount(normalizeDigits(text)) ? amount : undefined;
}

export const notPlainText = "اكتب رقم بس، زي 1500 أو 1500.5.";
