import type { Deal, DealLine } from "../../core/records/trade.ts";
import { todayShort } from "../../core/values/dates.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";

export type DealForm = Pick<Deal, "no" | "d" | "t" | "cur" | "cust" | "sup" | "ship">;

export const emptyDealForm = (): DealForm => ({
  no: "",
  d: todayShort(),
  t: "",
  cur: "EGP",
  cust: "",
  sup: "",
  ship: "",
});

export const dealOfForm = (form: DealForm, id: string, count: number): Deal => ({
  ...form,
  id,
  no: form.no.trim() || String(count + 1),
  d: form.d.trim(),
  t: form.t.trim(),
  lines: [],
  costs: [],
});

export const emptyLineForm = { item: "", qty: "", buy: "", sell: "" };

/** The line that the form describes; nothing while it can't be taken. */
export function readDealLine({ item, qty, buy, sell }: typeof emptyLineForm): DealLine | undefined {
  if ([qty, buy, sell].some(isUnclearNumber)) return undefined;
  const line = {
    item: item.trim(),
    qty: typedAmount(qty),
    buy: typedAmount(buy),
    sell: typedAmount(sell),
  };
  return line.item && line.qty > 0 ? line : undefined;
}
