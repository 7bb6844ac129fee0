import type { Party } from "../../core/records/party.ts";

/** What the tabs of the directory tell the shell. */
export interface DirectoryCallbacks {
  /** These two answer whether the change is stored; a refusal is told by the shell. */
  update: (partyId: string, change: (party: Party) => Party) => boolean;
  updateAll: (change: (party: Party) => Party) => boolean;
  /** With a duration the message goes by itself. */
  onMsg: (text: string, durationMs?: number) => void;
  onOpen: (partyId: string) => void;
}
