import type { ArchiveBlock } from "../../core/records/backup.ts";
import type { Party } from "../../core/records/party.ts";
import type { PartyDetails } from "../../parties/details/partyDetails.ts";
import {
  addParty,
  changeAllParties,
  changeParty,
  findParty,
  removeParty,
  type Slots,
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
  const name = findParty(books, partyId)?.name ?? "";
  return { ok: true, changes: removeParty(books, partyId), log: `حذف حساب: ${name}` };
}

export function updateParty(
  books: Books,
  { partyId, change }: { partyId: string; change: (party: Party) => Party },
): Posting {
  if (!findParty(books, partyId)) return refuse(accountGoneText);
  return { ok: true, changes: changeParty(books, partyId, change) };
}

export const mapParties = (books: Books, change: (party: Party) => Party): Posting => ({
  ok: true,
  changes: changeAllParties(books, change),
});

export const saveSlots = (_books: Books, slots: Slots): Posting => ({ ok: true, changes: slots });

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
