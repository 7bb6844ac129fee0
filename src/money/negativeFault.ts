import { typedAmount } from "../core/values/numbers.ts";

/** What a field says of an amount that counts only from 0 up. */
export const negativeFault = (text: string) =>
  typedAmount(text) < 0 ? "المبلغ بالسالب بيتحسب صفر." : undefined;
