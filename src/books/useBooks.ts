import { useLive } from "../core/live.ts";
import type { Due } from "../core/records/due.ts";
import { rememberLast } from "../core/values/remember.ts";
import { duesNow } from "../parties/dues/alreadyPaid.ts";
import { stores } from "./books.ts";
import { partiesOf, type Parties } from "./partySlots.ts";

/** All parties, by kind and by id; the same object until a party changes. */
export function useParties(): Parties {
  return partiesOf(useLive(stores.slot1), useLive(stores.slot2), useLive(stores.slot3));
}

/** The due book, each with what is left of its debt. Who changes one changes the stored one. */
export const useDueBook = (): readonly Due[] => duesAsOwed(useLive(stores.dues), useParties());

/** Those of which something is left. */
export const useDues = () => unsettled(useDueBook());

/** The same outside of a component. */
export const currentDues = () =>
  unsettled(
    duesAsOwed(
      stores.dues.get(),
      partiesOf(stores.slot1.get(), stores.slot2.get(), stores.slot3.get()),
    ),
  );

const duesAsOwed = rememberLast((dues: readonly Due[], { byId }: Parties): readonly Due[] =>
  duesNow(dues, (id) => byId.get(id)),
);
const unsettled = rememberLast((dues: readonly Due[]) => dues.filter(({ amt }) => amt > 0));
