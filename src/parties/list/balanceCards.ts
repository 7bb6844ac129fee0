import type { Party } from "../../core/records/party.ts";
import { type AgeingBuckets, debtAgeing } from "../ageing.ts";

/** The open debts of all customers of one currency by age, and how many customers have them. */
export interface CurrencyAgeing extends AgeingBuckets {
  n: number;
}

export function ageingByCurrency(
  customers: readonly Party[],
  now = new Date(),
): ReadonlyMap<string, CurrencyAgeing> {
  const sums = new Map<string, CurrencyAgeing>();
  for (const customer of customers) {
    const ageing = debtAgeing(customer, now);
    if (!ageing) continue;
    const sum = sums.get(customer.cur) ?? { b0: 0, b1: 0, b2: 0, und: 0, n: 0 };
    sums.set(customer.cur, {
      b0: sum.b0 + ageing.b0,
      b1: sum.b1 + ageing.b1,
      b2: sum.b2 + ageing.b2,
      und: sum.und + ageing.und,
      n: sum.n + 1,
    });
  }
  return sums;
}
