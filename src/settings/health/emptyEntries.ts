import type { RemovedEntry } from "../../core/records/health.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { remember } from "../../core/values/remember.ts";

/** Neither money nor goods: the line changes nothing and only fills the statement. */
export const isEmptyEntry = ({ db, cr, qi, qo }: Partial<LedgerEntry>) =>
  [db, cr, qi, qo].every((amount) => !Number(amount));

export const emptyEntries = remember<Party, LedgerEntry[]>(({ e }) => e.filter(isEmptyEntry));

/** The parties without their empty entries, and those entries. A party without any stays the same object. */
export function removeEmptyEntries(parties: readonly Party[]): {
  next: Party[];
  removed: RemovedEntry[];
} {
  const removed: RemovedEntry[] = [];
  const next = parties.map((party) => {
    const empty = emptyEntries(party);
    if (empty.length === 0) return party;
    removed.push(...empty.map((e) => ({ pid: party.id, e })));
    return { ...party, e: party.e.filter((entry) => !isEmptyEntry(entry)) };
  });
  return { next, removed };
}
