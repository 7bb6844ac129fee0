import { findParties } from "../../core/pickers/findParties.ts";
import type { Party } from "../../core/records/party.ts";
import { partyVolume } from "../../core/values/balances.ts";
import { remember } from "../../core/values/remember.ts";
import { nameKey } from "../../core/values/textKeys.ts";
import { partiesByName } from "../partiesByName.ts";
import { sumsText } from "../sumsText.ts";

export type PartyOrder = "vol" | "name";

const orders: Record<PartyOrder, (parties: readonly Party[]) => readonly Party[]> = {
  name: partiesByName,
  vol: remember((parties) => [...parties].sort((a, b) => partyVolume(b).v - partyVolume(a).v)),
};

/** The parties that the search finds, by name or with the most trade first. */
export const orderedParties = (parties: readonly Party[], order: PartyOrder, search: string) =>
  findParties(orders[order](parties), search);

export type ListFilter = "all" | "c" | "s" | "np";

export const partyFilters: Record<ListFilter, (party: Party) => boolean> = {
  all: () => true,
  c: ({ k }) => k !== "s",
  s: ({ k }) => k === "s",
  np: ({ ph }) => !ph,
};

/** The letter under which a name stands; "#" for digits and signs. */
export function directoryLetter(party: { name: string }): string {
  const first = nameKey(party).charAt(0);
  if (/[\u0600-\u06ff]/.test(first)) return first;
  return /[a-z]/.test(first) ? first.toUpperCase() : "#";
}

/** The list cut where the letter changes. */
export function byLetter(parties: readonly Party[]): { letter: string; parties: Party[] }[] {
  const groups: { letter: string; parties: Party[] }[] = [];
  for (const party of parties) {
    const letter = directoryLetter(party);
    const last = groups.at(-1);
    if (last?.letter === letter) last.parties.push(party);
    else groups.push({ letter, parties: [party] });
  }
  return groups;
}

const avatarColours = [
  "#0f5a46",
  "#1d6fa5",
  "#8a5a14",
  "#6a3d9a",
  "#b04a3a",
  "#2e7d6b",
  "#555e7a",
] as const;

/** A name always has the same colour; white letters can be read on each. */
export function avatarColour(name: string): string {
  let hash = 0;
  for (let i = 0; i < name.length; i++) hash = (Math.imul(hash, 31) + name.charCodeAt(i)) >>> 0;
  return avatarColours[hash % avatarColours.length]!;
}

/** What was traded in all, one sum a currency. */
export const volumeText = (parties: readonly Party[]) =>
  sumsText(parties, (party) => ({ cur: party.cur, amount: partyVolume(party).v }));
