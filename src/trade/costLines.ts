import type { CostLine } from "../core/records/trade.ts";
import { typedAmount } from "../core/values/numbers.ts";

export interface CostForm {
  type: string;
  amount: string;
  note: string;
  cur: string;
}

/** The cost that the form describes; nothing while its amount can't be taken. A refund is a cost below 0. */
export function readCost({ type, amount, note, cur }: CostForm, id: string): CostLine | undefined {
  const amt = typedAmount(amount);
  if (amt === 0) return undefined;
  return { id, t: note.trim() ? `${type}: ${note.trim()}` : type, cur, amt };
}
