import {
  mapParties as postToAll,
  type PartyChange,
  updateParty as postToParty,
} from "../books/postings/partyPosting.ts";
import type { Party } from "../core/records/party.ts";
import { selectedPartyId } from "./navigation/navigation.ts";
import { post } from "./post.ts";

// How several sections change accounts. These answer whether the change is in the books.

export const updateParty = (
  partyId: string,
  change: PartyChange["change"],
  deletion?: PartyChange["deletion"],
) => post(postToParty, { partyId, change, deletion }) === "";

export const mapParties = (change: PartyChange["change"]) => post(postToAll, change) === "";

export const flagSelected = (fields: Partial<Party>) =>
  updateParty(selectedPartyId.get(), (party) => ({ ...party, ...fields }));
