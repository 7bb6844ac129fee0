import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { typedAmount } from "./numbers.ts";

/** What is paid to a person, 0 for an empty text; undefined for an unclear or a negative one: nobody is paid by it. */
export function readPlainAmount(text: string): number | undefined {
  const amount = typedAmount(text);
  return isUnclearNumber(text) || amount < 0 ? undefined : amount;
}

export const notPlainText = "اكتب رقم بس، زي 1500 أو 1500.5.";
