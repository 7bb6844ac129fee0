import { useLive } from "../core/live.ts";
import type { Due } from "../core/records/due.ts";
import { hasGrown } from "../core/values/longLists.ts";
import { remember } from "../core/values/remember.ts";
import { duesNow } from "../parties/dues/alreadyPaid.ts";
import { isPaid } from "../parties/dues/dueBook.ts";
import { stores } from "./books.ts";
import { partiesOf, type Parties } from "./partySlots.ts";

/** All parties, by kind and by id; the same object until a party changes. */
export function useParties(): Parties {
  return partiesOf(useLive(stores.slot1), useLive(stores.slot2), useLive(stores.slot3));
}

/** The due book, each with what is left of its debt. Who changes a due changes the stored one. */
export const useDueBook = (): readonly Due[] => duesOf(useLive(stores.dues), useParties());

/** Those that are still to be paid. */
export const useDues = () => unpaid(useDueBook());

/** The same outside of a component. */
export const currentDues = () =>
  unpaid(
    duesOf(
      stores.dues.get(),
      partiesOf(stores.slot1.get(), stores.slot2.get(), stores.slot3.get()),
    ),
  );

const unpaid = remember((dues: readonly Due[]) => dues.filter((due) => !isPaid(due)));

let latest: readonly Due[] = [];

/** The same list until one of them changes: what else is known of a customer hangs on it. */
function duesOf(stored: readonly Due[], { byId }: Parties): readonly Due[] {
  const dues = duesNow(stored, byId.get);
  if (dues.length !== latest.length || !hasGrown(latest, dues)) latest = dues;
  return latest;
}
