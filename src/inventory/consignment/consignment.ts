import { type ConsignmentItem, consignmentStates } from "../../core/records/followUp.ts";
import { typedAmount, round6 } from "../../core/values/numbers.ts";

export interface ConsignmentForm {
  who: string;
  item: string;
  qty: string;
}

export const emptyConsignmentForm: ConsignmentForm = { who: "", item: "", qty: "1" };

export const isHeld = ({ st }: ConsignmentItem) => st === consignmentStates[0];

/** What the form still lacks; "" when it can be saved. */
export const missingInConsignment = ({ who, item, qty }: ConsignmentForm) =>
  (!who.trim() && "اكتب عند مين") ||
  (!item.trim() && "اكتب الصنف") ||
  (typedAmount(qty) > 0 ? "" : "اكتب الكمية");

export const consignmentOf = (form: ConsignmentForm, id: string, at: number): ConsignmentItem => ({
  id,
  at,
  who: form.who.trim(),
  item: form.item.trim(),
  qty: typedAmount(form.qty),
  st: consignmentStates[0],
});

/** Who has what now: holder → goods → quantity, in the order of the list. */
export function holdings(records: readonly ConsignmentItem[]): Map<string, Map<string, number>> {
  const holders = new Map<string, Map<string, number>>();
  for (const record of records) {
    if (!isHeld(record)) continue;
    const goods = holders.get(record.who) ?? new Map<string, number>();
    goods.set(record.item, round6((goods.get(record.item) ?? 0) + record.qty));
    holders.set(record.who, goods);
  }
  return holders;
}
