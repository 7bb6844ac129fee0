import type { Party } from "../core/records/party.ts";
import { estimateStoredSize } from "../core/storage/storedSize.ts";
import { partyBalance } from "../core/values/balances.ts";
import { hasGrown } from "../core/values/longLists.ts";
import { findRecord, replaceRecords } from "../core/values/recordIndex.ts";
import { remember } from "../core/values/remember.ts";
import type { Books } from "./storeList.ts";

// Parties lie in three stores. A party stays in its slot for life; only a restore or a merge spreads them anew.

export const slotNames = ["slot1", "slot2", "slot3"] as const;

export type Slots = Pick<Books, (typeof slotNames)[number]>;

export interface Parties {
  all: readonly Party[];
  customers: readonly Party[];
  suppliers: readonly Party[];
  byId: Pick<ReadonlyMap<string, Party>, "get">;
}

let latest: { slots: readonly Party[][]; parties: Parties } | undefined;

/** All parties, by kind and by id; the same object until a slot changes. */
export function partiesOf(slot1: Party[], slot2: Party[], slot3: Party[]): Parties {
  const slots = [slot1, slot2, slot3];
  if (!latest || slots.some((slot, i) => slot !== latest?.slots[i])) {
    const parties = {
      all: slots.flat(),
      // What is known of the suppliers as a whole outlives a sale to a customer.
      customers: sameList(latest?.parties.customers, slots.flatMap(customersOf)),
      suppliers: sameList(latest?.parties.suppliers, slots.flatMap(suppliersOf)),
      byId: { get: (id: string) => findParty({ slot1, slot2, slot3 }, id) },
    };
    latest = { slots, parties };
  }
  return latest.parties;
}

const sameList = (before: readonly Party[] = [], now: readonly Party[]) =>
  before.length === now.length && hasGrown(before, now) ? before : now;

// Kept by slot: a change of one party sorts only its own slot anew.
const customersOf = remember<Party[], Party[]>((slot) => slot.filter(({ k }) => k !== "s"));
export const suppliersOf = remember<Party[], Party[]>((slot) => slot.filter(({ k }) => k === "s"));

/** 0, 1 or 2; -1 when no slot holds the party. */
export const slotOfParty = (slots: Slots, partyId: string) =>
  slotNames.findIndex((name) => findRecord(slots[name], partyId));

export function findParty(slots: Slots, partyId: string | undefined): Party | undefined {
  const { slot1, slot2, slot3 } = slots;
  return findRecord(slot1, partyId) ?? findRecord(slot2, partyId) ?? findRecord(slot3, partyId);
}

/** The slot that the changed party lies in; nothing when no slot holds it. */
export function changeParty(
  slots: Slots,
  partyId: string,
  change: (party: Party) => Party,
): Partial<Slots> {
  const name = slotNames[slotOfParty(slots, partyId)];
  const party = findParty(slots, partyId);
  return name && party ? { [name]: replaceRecords(slots[name], [change(party)]) } : {};
}

export function removeParty(slots: Slots, partyId: string): Partial<Slots> {
  const name = slotNames[slotOfParty(slots, partyId)];
  return name ? { [name]: slots[name].filter(({ id }) => id !== partyId) } : {};
}

/** A new party joins the lightest slot. */
export function addParty(slots: Slots, party: Party): Partial<Slots> {
  const name = slotNames[smallestSlotIndex(slots)] ?? "slot1";
  return { [name]: [...slots[name], party] };
}

/** Slots in which the change function gave every party back unchanged stay the same lists. */
export function changeAllParties(slots: Slots, change: (party: Party) => Party): Partial<Slots> {
  const changed: { -readonly [Name in keyof Slots]?: Slots[Name] } = {};
  for (const name of slotNames) {
    const next = slots[name].map(change);
    if (next.some((party, i) => party !== slots[name][i])) changed[name] = next;
  }
  return changed;
}

function smallestSlotIndex(slots: Slots): number {
  const sizes = slotNames.map((name) => estimateStoredSize(slots[name]));
  return sizes.indexOf(Math.min(...sizes));
}

/** Spreads a whole list evenly, for a restore or a merge. Weighed by entries: measuring every one takes seconds. */
export function spreadParties(parties: readonly Party[]): Slots {
  const piles = slotNames.map(() => ({ weight: 0, parties: [] as Party[] }));
  for (const party of parties) {
    const lightest = piles.reduce((a, b) => (b.weight < a.weight ? b : a));
    lightest.parties.push(party);
    lightest.weight += 160 + 110 * party.e.length;
  }
  const [slot1 = [], slot2 = [], slot3 = []] = piles.map((pile) => pile.parties);
  return { slot1, slot2, slot3 };
}

/** By currency, what customers owe (`on`), how many of them do (`n`), and what they are owed (`we`). */
export function totalsByCurrency(
  customers: readonly Party[],
): Record<string, { on: number; n: number; we: number }> {
  const totals: ReturnType<typeof totalsByCurrency> = {};
  for (const customer of customers) {
    const total = (totals[customer.cur] ??= { on: 0, n: 0, we: 0 });
    const balance = partyBalance(customer);
    if (balance > 0) {
      total.on += balance;
      total.n++;
    } else total.we -= balance;
  }
  return totals;
}
