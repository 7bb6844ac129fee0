import { liveOfUser } from "../../core/live.ts";
import type { RateRecord } from "../../core/records/money.ts";
import { entryOf } from "../../core/values/nameTable.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";

/** Texts as typed: the date, and one a currency code. */
export interface RateForm {
  d: string;
  rates: Readonly<Record<string, string>>;
}

/** Outlives the screen: a rate is often looked up elsewhere while it is typed. */
export const rateForm = liveOfUser<RateForm>({ d: "", rates: {} });

/**
 * The record of a form: always a full set, completed from the rate in force. Null while no rate above 0 is typed; one
 * below would leave every amount of its currency without a rate.
 */
export function typedRate(
  { d, rates }: RateForm,
  current: RateRecord | null,
  codes: readonly string[],
): RateRecord | null {
  if (Object.values(rates).some(isUnclearNumber)) return null;
  const typed = (code: string) => Math.max(0, typedAmount(entryOf(rates, code) ?? ""));
  if (!["EGP", "KWD", ...codes].some(typed)) return null;
  const own = { ...current?.x };
  for (const code of codes) if (typed(code)) own[code] = typed(code);
  return {
    d: d.trim(),
    EGP: typed("EGP") || (current?.EGP ?? 0),
    KWD: typed("KWD") || (current?.KWD ?? 0),
    ...(Object.keys(own).length > 0 && { x: own }),
  };
}
