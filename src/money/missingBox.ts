import type { Missing } from "../core/forms/MissingNote.tsx";
import { currencyName } from "../core/values/currencies.ts";

/** No box takes money of this currency. */
export const missingBox = (cur: string): Missing => ({
  text: `مفيش حساب خزينة بعملة ${currencyName(cur)}. أنشئه من الخزينة والبنوك.`,
  section: "cash",
});
