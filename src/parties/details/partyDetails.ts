import type { Party, TrustLevel } from "../../core/records/party.ts";
import { trustLevel } from "../../core/values/balances.ts";

const textFields = ["ph", "nt", "biz", "bk", "bank", "swift", "warn", "wsrc", "wdt"] as const;

/** A party's details as its forms hold and send them. */
export interface PartyDetails extends Record<(typeof textFields)[number], string> {
  name: string;
  cur: string;
  trust: TrustLevel;
  wlv: string;
  blk: boolean;
}

export function readDetails(party: Party): PartyDetails {
  const { name, cur, wlv = "r", blk = false } = party;
  const details = { name, cur, wlv, blk, trust: trustLevel(party) } as PartyDetails;
  for (const field of textFields) details[field] = party[field] ?? "";
  return details;
}

/**
 * What is to be saved: the fields that the user changed, and the party's present value for all others. A sale may have
 * stored a phone while the form was open.
 */
export function changedDetails(
  party: Party,
  opened: PartyDetails,
  typed: PartyDetails,
): PartyDetails {
  const present = readDetails(party);
  const isChanged = (field: string) =>
    typed[field as keyof PartyDetails] !== opened[field as keyof PartyDetails];
  const changes = Object.entries(typed).filter(([field]) => isChanged(field));
  const details: PartyDetails = { ...present, ...Object.fromEntries(changes), blk: present.blk };
  for (const field of ["name", "ph", "biz", "bk", "bank", "swift", "warn", "wsrc"] as const)
    details[field] = details[field].trim();
  return details;
}

/** Dealing stops and the party goes on the red list; lifting the block leaves it there. */
export function withBlock(party: Party, blk: boolean, today: string): PartyDetails {
  const details = readDetails(party);
  return blk ? { ...details, blk, trust: "r", wdt: details.wdt || today } : { ...details, blk };
}

/** Six letters, two letters or digits, and three more for a branch. */
export const isSwiftCode = (code: string) => /^[A-Z]{6}[A-Z0-9]{2}([A-Z0-9]{3})?$/.test(code);

export const cleanSwiftCode = (text: string) => text.toUpperCase().replace(/[^A-Z0-9]/g, "");
