import { useLive } from "../core/live.ts";
import { stores } from "./books.ts";
import { partiesOf, type Parties } from "./partySlots.ts";

/** All parties, by kind and by id; the same object until a party changes. */
export function useParties(): Parties {
  return partiesOf(useLive(stores.slot1), useLive(stores.slot2), useLive(stores.slot3));
}
