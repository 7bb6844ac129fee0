import { prepareFigures } from "../../core/values/prepareFigures.ts";
import { nameKey, partySearchKey } from "../../core/values/textKeys.ts";
import { debtAgeing } from "../../parties/ageing.ts";
import { stores } from "../books/books.ts";
import { partiesOf } from "../books/partySlots.ts";

const afterStartMs = 1500;

/**
 * Reads names and debts in a quiet moment, so that the first letter of a search finds as fast as the second, and the
 * list of customers opens at once.
 */
export function prepareFirstLook(): () => void {
  let stops: (() => void)[] = [];
  const timer = setTimeout(() => {
    const { all, customers } = partiesOf(
      stores.slot1.get(),
      stores.slot2.get(),
      stores.slot3.get(),
    );
    stops = [
      prepareFigures(all, partySearchKey),
      prepareFigures(stores.items.get(), nameKey),
      prepareFigures(customers, (party) => debtAgeing(party)),
    ];
  }, afterStartMs);
  return () => {
    clearTimeout(timer);
    stops.forEach((stop) => stop());
  };
}
