import type { Missing } from "../core/forms/MissingNote.tsx";
import { currencyName } from "../core/values/currencies.ts";

/** There is no box yet, or none for money of this currency. */
export const missingBox = (cur?: string): Missing => ({
  text: cur
    ? `مفيش حساب خزينة بعملة ${currencyName(cur)}. أنشئه من الخزينة والبنوك.`
    : "مفيش حساب خزينة. أنشئه من الخزينة والبنوك.",
  section: "cash",
});
