import type { BinEntry } from "../../core/records/access.ts";
import { dayMs } from "../../core/values/dates.ts";
import type { Books } from "../storeList.ts";
import { binKinds } from "./binKinds.ts";
import { lookAt } from "./binLook.ts";

export const maxBinEntries = 3000;

/** One look at what vanished: its time, the reason given for it and five random characters for the ids. */
export interface Capture {
  at: number;
  why: string;
  random: string;
}

/** The bin of the newer books, with what went from the older ones on top. */
export function binAfter(previous: Books, next: Books, capture: Capture): BinEntry[] {
  const deleted = collectDeleted(previous, next, capture);
  return deleted.length > 0 ? [...deleted, ...next.bin].slice(0, maxBinEntries) : next.bin;
}

/** What the books held before and hold no more, as entries for the recycle bin. */
export function collectDeleted(
  previous: Books,
  next: Books,
  { at, why, random }: Capture,
): BinEntry[] {
  const look = lookAt(previous, next);
  const found = Object.entries(binKinds).flatMap(([kind, { take }]) =>
    take(look).map((row) => ({ kind, ...row })),
  );
  return found.map(({ kind, label, p }, i) => ({
    id: `bn${at.toString(36)}${random}${i}`,
    at,
    kind,
    label: label.trim(),
    why,
    p,
  }));
}

/** The same list when nothing in it is older than the days that the bin keeps. */
export function purgeRecycleBin(bin: BinEntry[], now: number, keptDays: number): BinEntry[] {
  const kept = bin.filter(({ at }) => at >= now - keptDays * dayMs);
  return kept.length < bin.length ? kept : bin;
}
