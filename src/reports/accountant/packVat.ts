import type { Document } from "../../core/records/document.ts";
import { round2 } from "../../core/values/numbers.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { documentDay, vatGaps, vatSummary } from "../vatFigures.ts";
import type { PackScope } from "./pack.ts";

/** VAT on the invoices of the period; returns take no part. */
export const packVat = rememberLast((documents: readonly Document[], scope: PackScope) => {
  const { code, start, end, isValid } = scope;
  const own = documents.filter(({ cur }) => cur === code);
  const dated = own.filter((document) => {
    const day = documentDay(document);
    return isValid && day !== "" && day >= start && day <= end;
  });
  const summary = (kind: Document["kind"]) =>
    vatSummary(dated.filter((document) => document.kind === kind));
  const [sales, purchases] = [summary("inv"), summary("pinv")];
  return {
    sales,
    purchases,
    /** Below 0 it is in our favour. */
    net: round2(sales.tax - purchases.tax),
    gaps: vatGaps(own, dated),
  };
});
