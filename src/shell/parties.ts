import {
  mapParties as postToAll,
  type PartyChange,
  updateParty as postToParty,
} from "../books/postings/partyPosting.ts";
import type { Along, Deletion } from "../core/records/change.ts";
import type { Party } from "../core/records/party.ts";
import { selectedPartyId } from "./navigation/navigation.ts";
import { post } from "./post.ts";

// How several sections change accounts. These answer whether the change is in the books.

export const updateParty = (
  partyId: string,
  change: PartyChange["change"],
  along?: Along | Deletion,
) =>
  post(
    postToParty,
    { partyId, change, ...(along && "what" in along && { deletion: along }) },
    along,
  );

export const mapParties = (change: PartyChange["change"], along?: Along) =>
  post(postToAll, change, along);

export const flagSelected = (fields: Partial<Party>) =>
  updateParty(selectedPartyId.get(), (party) => ({ ...party, ...fields }));
