import type { Document } from "../../core/records/document.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, round2 } from "../../core/values/numbers.ts";
import { documentTotalLabel, isReturnDocument } from "./documentKinds.ts";
import { documentTotals } from "./documentTotals.ts";

export interface DocumentSum {
  label: string;
  amount: number;
  /** Taken off: papers write a minus before it. */
  isDiscount?: true;
}

/** What an item document adds up to: how its total came about, the total, and what became of it. */
export interface DocumentSums {
  before: DocumentSum[];
  total: DocumentSum;
  after: DocumentSum[];
}

type SummedFields = "kind" | "lines" | "disc" | "vr" | "total" | "paid";

/** The rows under the items, for paper, PDF and message; `say` gives a label in the language of the document. */
export function documentSums(document: Pick<Document, SummedFields>, say: Say): DocumentSums {
  const { lines, disc, vr, total, paid } = document;
  const { sub, vat } = documentTotals(lines, disc, vr);
  const before: DocumentSum[] = [];
  if (disc > 0 || vat > 0) before.push({ label: say("المجموع"), amount: sub });
  if (disc > 0) before.push({ label: say("الخصم"), amount: disc, isDiscount: true });
  if (vat > 0) before.push({ label: `${say("ضريبة القيمة المضافة")} ${vr}%`, amount: vat });

  const isReturn = isReturnDocument(document);
  const after: DocumentSum[] = [];
  if (paid > 0) after.push({ label: say(isReturn ? "المردود نقدًا" : "المدفوع"), amount: paid });
  if (paid > 0 && !isReturn)
    after.push({ label: say("المتبقي على الفاتورة"), amount: round2(total - paid) });
  return { before, total: { label: say(documentTotalLabel(document)), amount: total }, after };
}

/** Gives a text of ours in the language of a paper. */
export type Say = (text: string) => string;

/** The currency's sign; `say` gives it in the language of a paper: ج, EGP. */
export const symbolOf = (currency: string, say: Say = String) => say(currencySymbol(currency));

/** 1,250.5 ج */
export const amountText = (amount: number, currency: string, say?: Say) =>
  `${formatMoney(amount)} ${symbolOf(currency, say)}`;

/** Whose the balance is: above 0 the party owes us. */
export const sideWord = (balance: number) => (balance > 0 ? "عليه" : balance < 0 ? "له" : "");
