import type { Party } from "../records/party.ts";
import { normalizeDigits } from "../values/dates.ts";
import { remember } from "../values/remember.ts";
import { normalizeArabic, partySearchKey } from "../values/textKeys.ts";

/** «عبد الله» and «عبدالله» are one name, 0100 123 4567 and ٠١٠٠١٢٣٤٥٦٧ one phone. */
const joined = (text: string) => normalizeDigits(text).replace(/[\s()+-]/g, "");
export const partyFindKey = remember<Party, string>((party) => joined(partySearchKey(party)));

/** The parties with the text in name, trade or phone, in their order; all of them while it is blank. */
export function findParties(parties: readonly Party[], query: string): readonly Party[] {
  const key = joined(normalizeArabic(query));
  return key ? parties.filter((party) => partyFindKey(party).includes(key)) : parties;
}

/** The same for a choice. Who bears the whole name comes first: no further letter parts him from longer names. */
export function findPartyChoices(parties: readonly Party[], query: string): readonly Party[] {
  const hits = findParties(parties, query);
  if (hits === parties) return hits;
  const name = `${joined(normalizeArabic(query))}|`;
  const isNamed = (party: Party) => partyFindKey(party).startsWith(name);
  return [...hits.filter(isNamed), ...hits.filter((party) => !isNamed(party))];
}
