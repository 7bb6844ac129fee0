import type { Document } from "../core/records/document.ts";
import { isoDate, parseIsoDate } from "../core/values/dates.ts";
import { dmyToIsoDate } from "../core/values/isoDates.ts";
import { formatMoney, round2, sumBy } from "../core/values/numbers.ts";
import { remember } from "../core/values/remember.ts";
import { vatInTotal } from "../money/documents/documentTotals.ts";

/** Invoices with what their totals hold. */
export interface VatSummary {
  n: number;
  base: number;
  tax: number;
  tot: number;
}

/** The VAT is taken out of each invoice's own total, at the rate stored on it. */
export function vatSummary(documents: readonly Document[]): VatSummary {
  const sums = documents.map(vatInTotal);
  return {
    n: documents.length,
    base: round2(sumBy(sums, ({ base }) => base)),
    tax: round2(sumBy(sums, ({ vat }) => vat)),
    tot: round2(sumBy(documents, ({ total }) => total)),
  };
}

/** The day of a document as 2026-03-05; "" when it isn't written as day/month/year or is no day of the calendar. */
export const documentDay = remember<Document, string>(({ d }) => {
  const iso = dmyToIsoDate(d);
  const date = parseIsoDate(iso);
  return date && isoDate(date) === iso ? iso : "";
});

/** What the VAT of a period leaves out, a line each: invoices that no period can count, and its returns. */
export function vatGaps(all: readonly Document[], ofPeriod: readonly Document[]): string[] {
  const undated = all.filter(
    (document) =>
      (document.kind === "inv" || document.kind === "pinv") && documentDay(document) === "",
  );
  const taxOf = (kind: Document["kind"]) =>
    vatSummary(ofPeriod.filter((document) => document.kind === kind)).tax;
  const returned = round2(taxOf("sret") - taxOf("pret"));
  return [
    undated.length > 0 &&
      `${undated.length} فاتورة تاريخها مش مكتوب يوم/شهر/سنة، فمش داخلة في حساب الضريبة.`,
    returned > 0 && `ضريبة المرتجعات مش محسوبة هنا: ${formatMoney(returned)} لصالحنا.`,
    returned < 0 && `ضريبة المرتجعات مش محسوبة هنا: ${formatMoney(returned)} علينا.`,
  ].filter((line) => line !== false);
}
