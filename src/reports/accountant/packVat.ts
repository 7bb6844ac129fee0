import type { Document } from "../../core/records/document.ts";
import { round2 } from "../../core/values/numbers.ts";
import { documentDay, undatedInvoices, vatSummary } from "../vatFigures.ts";
import type { PackScope } from "./pack.ts";

/** VAT on the invoices of the period; returns take no part. */
export function packVat(documents: readonly Document[], { code, start, end, isValid }: PackScope) {
  const own = documents.filter(({ cur }) => cur === code);
  const summary = (kind: Document["kind"]) =>
    vatSummary(
      own.filter((document) => {
        const day = documentDay(document);
        return document.kind === kind && isValid && day !== "" && day >= start && day <= end;
      }),
    );
  const [sales, purchases] = [summary("inv"), summary("pinv")];
  return {
    sales,
    purchases,
    /** Below 0 it is in our favour. */
    net: round2(sales.tax - purchases.tax),
    undated: undatedInvoices(own),
  };
}
