import type { Party } from "../core/records/party.ts";
import { sumBy } from "../core/values/numbers.ts";
import { remember } from "../core/values/remember.ts";
import type { DataCounts } from "../settings/dataCounts.ts";
import { partiesOf } from "./partySlots.ts";
import type { Books } from "./storeList.ts";

/** How much the books hold. */
export function bookCounts(books: Books): DataCounts {
  const { slot1, slot2, slot3, items, cash, deals, shipments, rates } = books;
  const { customers, suppliers } = partiesOf(slot1, slot2, slot3);
  return {
    cust: customers.length,
    supp: suppliers.length,
    ent: sumBy([slot1, slot2, slot3], entryCount),
    items: items.length,
    boxes: cash.length,
    deals: deals.length,
    ships: shipments.length,
    rates: rates.length,
  };
}

const entryCount = remember<Party[], number>((slot) => sumBy(slot, ({ e }) => e.length));
