import type { Deal, LegacyDeal } from "../../core/records/trade.ts";
import { remember } from "../../core/values/remember.ts";

const emptyFields = { no: "", d: "", t: "", cur: "USD", cust: "", sup: "", ship: "", costs: [] };

/** A stored deal in today's form. The same record always gives the same deal; a complete one is returned as it is. */
export const normalizeDeal = remember<Deal | LegacyDeal, Deal>((stored) => {
  if (!("lines" in stored)) return dealOfLegacy(stored);
  const isComplete = Object.keys(emptyFields).every((field) => field in stored);
  return isComplete ? stored : { ...emptyFields, ...stored };
});

function dealOfLegacy({
  id,
  d,
  t,
  cur,
  qty,
  buy,
  sell,
  exp,
}: Partial<LegacyDeal> & { id: string }): Deal {
  const currency = cur || "USD";
  return {
    ...emptyFields,
    id,
    d: d ?? "",
    t: t ?? "",
    cur: currency,
    lines: qty ? [{ item: t ?? "", qty, buy: buy ?? 0, sell: sell ?? 0 }] : [],
    // Two devices must give this line the same id, or a merge would count the costs twice.
    costs: exp ? [{ id: `x-${id}`, t: "مصاريف", cur: currency, amt: exp }] : [],
  };
}
