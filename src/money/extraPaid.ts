import { moneyText } from "../core/values/currencies.ts";

/**
 * What to do with money that is handed over beyond the total: no book holds it. It is change, or meant for an old debt.
 * Less than 1 is a sum rounded up.
 */
export const extraPaidText = ({ given, paid }: { given: number; paid: number }, cur: string) =>
  paid > 0 && given - paid >= 1
    ? `الزيادة ${moneyText(given - paid, cur)} محتاجة سند لو مش هترجع.`
    : undefined;
