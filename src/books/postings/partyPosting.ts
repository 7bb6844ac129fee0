import type { ArchiveBlock } from "../../core/records/backup.ts";
import type { Deletion } from "../../core/records/change.ts";
import type { Party } from "../../core/records/party.ts";
import type { PartyDetails } from "../../parties/details/partyDetails.ts";
import {
  addParty,
  changeAllParties,
  changeParty,
  findParty,
  removeParty,
  suppliersOf,
} from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { accountGoneText, type Moment, type Posting, refuse } from "./posting.ts";

export interface NewParty {
  name: string;
  cur: string;
  phone?: string;
}

const nameMissingText = "اكتب الاسم الأول.";

/** The reply is the new account's id. */
export function addCustomer(
  books: Books,
  { name, cur, phone = "" }: NewParty,
  { newId }: Moment,
): Posting {
  if (!name.trim()) return refuse(nameMissingText);
  const ph = phone.trim();
  const party: Party = { id: newId("c"), name: name.trim(), cur, e: [], ...(ph && { ph }) };
  return {
    ok: true,
    changes: addParty(books, party),
    log: `إضافة عميل: ${party.name}`,
    reply: party.id,
  };
}

export function addSupplier(books: Books, { name, cur }: NewParty, { newId }: Moment): Posting {
  if (!name.trim()) return refuse(nameMissingText);
  const party: Party = { id: newId("c"), name: name.trim(), cur, e: [], k: "s" };
  return { ok: true, changes: addParty(books, party), reply: party.id };
}

export function deleteParty(books: Books, partyId: string): Posting {
  const party = findParty(books, partyId);
  if (!party) return refuse(accountGoneText);
  const { name, e } = party;
  return {
    ok: true,
    changes: removeParty(books, partyId),
    log: `حذف حساب: ${name}`,
    audit: { kind: "party", what: `حذف حساب ${name} (${e.length} حركة)` },
  };
}

/** Every customer goes with his ledger; suppliers and all other books stay. */
export function deleteCustomers({ slot1, slot2, slot3 }: Books): Posting {
  const slots = { slot1: suppliersOf(slot1), slot2: suppliersOf(slot2), slot3: suppliersOf(slot3) };
  const left = slots.slot1.length + slots.slot2.length + slots.slot3.length;
  const count = slot1.length + slot2.length + slot3.length - left;
  if (count === 0) return { ok: true, changes: {} };
  return {
    ok: true,
    changes: slots,
    log: `حذف كل العملاء: ${count} حساب`,
    audit: {
      kind: "party",
      what: `حذف كل العملاء (${count} حساب)`,
      why: "حذف كل العملاء بالرقم السري",
    },
  };
}

export interface PartyChange {
  partyId: string;
  change: (party: Party) => Party;
  /** When the change takes something away from the account. */
  deletion?: Deletion | undefined;
}

export function updateParty(books: Books, { partyId, change, deletion }: PartyChange): Posting {
  if (!findParty(books, partyId)) return refuse(accountGoneText);
  return {
    ok: true,
    changes: changeParty(books, partyId, change),
    ...(deletion && { audit: { kind: "party", ...deletion } }),
  };
}

export const mapParties = (books: Books, change: (party: Party) => Party): Posting => ({
  ok: true,
  changes: changeAllParties(books, change),
});

/** The account with the form's details; its entries and all else stay. */
export const withDetails = (party: Party, details: PartyDetails): Party => ({
  ...party,
  ...details,
  wlv: details.trust === "y" ? "y" : "r",
  wdt: details.warn || details.trust ? details.wdt : "",
});

/** Accounts as the year archive left them, with its new index: both or neither. */
export function applyArchive(
  books: Books,
  { parties, archive }: { parties: readonly Party[]; archive: ArchiveBlock[] },
): Posting {
  const changed = new Map(parties.map((party) => [party.id, party]));
  const slots = changeAllParties(books, (party) => changed.get(party.id) ?? party);
  return { ok: true, changes: { ...slots, archive } };
}
