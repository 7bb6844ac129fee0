import type { Tell } from "../../core/messages.ts";
import type { Along } from "../../core/records/change.ts";
import type { Party } from "../../core/records/party.ts";

/** What the tabs of the directory tell the shell. */
export interface DirectoryCallbacks {
  /** These two answer whether the change is stored; a refusal is told by the shell. */
  update: (partyId: string, change: (party: Party) => Party, along?: Along) => boolean;
  updateAll: (change: (party: Party) => Party, along?: Along) => boolean;
  onMsg: Tell;
  onOpen: (partyId: string) => void;
}
