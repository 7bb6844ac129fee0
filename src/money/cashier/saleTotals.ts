import { typedAmount, round2, sumBy } from "../../core/values/numbers.ts";
import type { CartLine, DiscountType } from "./cart.ts";

export interface SaleTerms {
  /** Discount as typed. */
  disc: string;
  dtype: DiscountType;
  /** VAT percent, 0 without VAT. */
  rate: number;
  /** Paid amount as typed. */
  paid: string;
  /** Sold on a customer's account. */
  isCredit: boolean;
}

export interface SaleTotals {
  sub: number;
  disc: number;
  vat: number;
  total: number;
  /** What the customer hands over. */
  given: number;
  /** What is posted of it. */
  paid: number;
  /** What a cash customer gets back. */
  change: number;
}

export function posTotals(cart: readonly CartLine[], terms: SaleTerms): SaleTotals {
  const { disc: discText, dtype, rate, paid: paidText, isCredit } = terms;
  const sub = round2(sumBy(cart, ({ qty, price }) => typedAmount(qty) * typedAmount(price)));
  const typed = typedAmount(discText);
  const wanted = dtype === "p" ? (sub * Math.min(typed, 100)) / 100 : typed;
  const disc = Math.min(sub, Math.max(0, round2(wanted)));
  const net = round2(sub - disc);
  const vat = Math.round(net * rate) / 100;
  const total = round2(net + vat);
  const unsaid = isCredit ? 0 : total;
  const given = paidText.trim() ? Math.max(0, typedAmount(paidText)) : unsaid;
  const paid = Math.min(given, total);
  return { sub, disc, vat, total, given, paid, change: isCredit ? 0 : round2(given - paid) };
}

const notes = [10, 50, 100, 500, 1000];

/** The total, and what a customer is likely to hand over for it. */
export const quickAmounts = (total: number) =>
  [...new Set([total, ...notes.map((note) => Math.ceil(total / note) * note)])]
    .filter((amount) => amount > 0)
    .slice(0, 4);
