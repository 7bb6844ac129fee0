import type { Document, DocumentLine } from "../../core/records/document.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { documentKindRule, documentKinds, isItemDocument } from "./documentKinds.ts";

export interface DocumentTotals {
  sub: number;
  /** After the discount; VAT is taken on it. */
  base: number;
  vat: number;
  total: number;
}

/** A discount below 0 would raise the total, which no paper could explain: it counts as none. */
export function documentTotals(
  lines: readonly Pick<DocumentLine, "q" | "p">[],
  discount: number,
  vatPercent: number,
): DocumentTotals {
  const sub = round2(sumBy(lines, ({ q, p }) => q * p));
  const base = Math.max(round2(sub - Math.max(discount, 0)), 0);
  const vat = round2((base * vatPercent) / 100);
  return { sub, base, vat, total: round2(base + vat) };
}

/** VAT taken out of the total of a saved document, and what is left of it. */
export function vatInTotal({ total, vr }: Pick<Document, "total" | "vr">) {
  const vat = vr > 0 ? round2(total - total / (1 + vr / 100)) : 0;
  return { base: round2(total - vat), vat };
}

type Amounts = Pick<Document, "kind" | "total" | "paid">;

/** Debit and credit that the document writes to its party's account. */
export function documentLedgerSums({ kind, total, paid }: Amounts): { db: number; cr: number } {
  const posting = documentKinds[kind]?.posting;
  if (!posting) return { db: 0, cr: 0 };
  const atOnce = posting.payment ? paid : 0;
  return posting.side === "db" ? { db: total, cr: atOnce } : { db: atOnce, cr: total };
}

/** The party's balance once the document is posted. */
export function balanceAfterDocument(document: Amounts, balanceBefore: number): number {
  const { db, cr } = documentLedgerSums(document);
  return round2(balanceBefore + db - cr);
}

/** Money that goes through a cash box, in or out. */
export const documentCashAmount = (document: Amounts) =>
  isItemDocument(document) ? document.paid : document.total;

/** Only invoices are paid at once, on credit or in part; "vch" are papers without such a state. */
export type PaymentStatus = "cash" | "credit" | "part" | "vch" | "na";

export function paymentStatus({ kind, total, paid }: Amounts): PaymentStatus {
  if (documentKindRule({ kind }).family !== "invoice") return "vch";
  // Documents of other versions and imports may lack the amounts.
  if (!Number.isFinite(paid) || !Number.isFinite(total)) return "na";
  if (paid >= total - 0.005) return "cash";
  return paid <= 0.005 ? "credit" : "part";
}
