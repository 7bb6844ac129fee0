import type { Party } from "../records/party.ts";
import { normalizeArabic, partySearchKey } from "../values/textKeys.ts";

/** The parties with the text in name, trade or phone, in their order; all of them while it is blank. */
export function findParties(parties: readonly Party[], query: string): readonly Party[] {
  const key = normalizeArabic(query);
  return key ? parties.filter((party) => partySearchKey(party).includes(key)) : parties;
}
