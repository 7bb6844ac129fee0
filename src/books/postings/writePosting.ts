import type { Store } from "../../core/storage/store.ts";
import {
  estimateStoredSize,
  storageFullText,
  storageLimit,
} from "../../core/storage/storedSize.ts";
import { sumBy } from "../../core/values/numbers.ts";
import { slotNames } from "../partySlots.ts";
import type { Books, StoreName, StoreValue } from "../storeList.ts";
import { type Refusal, refuse } from "./posting.ts";

export type Stores = { readonly [Name in StoreName]: Store<StoreValue<Name>> };

/**
 * Writes each changed store once, parties first. All or nothing: a refusal comes before the first write. What is urgent
 * goes past the check of sizes.
 */
export function writeChanges(
  stores: Stores,
  changes: Partial<Books>,
  isUrgent = false,
): Refusal | undefined {
  const names = [...slotNames, ...(Object.keys(changes) as StoreName[])];
  const changed = [...new Set(names)]
    .map((name) => ({ name, store: stores[name] as Store<unknown>, next: changes[name] }))
    .filter(({ store, next }) => next !== undefined && next !== store.get());

  // The recycle bin takes what a deletion frees elsewhere.
  const mayGrow = (name: StoreName) => isUrgent || name === "bin";
  if (changed.some(({ name, store, next }) => !mayGrow(name) && isTooLarge(next, store.get())))
    return refuse(storageFullText);
  for (const { store, next } of changed) store.set(next);
  return undefined;
}

/** A full store still takes a deletion. */
function isTooLarge(next: unknown, current: unknown): boolean {
  if (isSurelySmall(next)) return false;
  const size = estimateStoredSize(next, current);
  return size > storageLimit && size > estimateStoredSize(current);
}

/** Measuring a list writes out every changed record, and a cash box may hold years: few lines need no measuring. */
function isSurelySmall(list: unknown): boolean {
  if (!Array.isArray(list) || list.length > 200) return false;
  const linesOf = ({ e, m }: { e?: unknown[]; m?: unknown[] }) => (e ?? m)?.length ?? 0;
  return list.length * ampleRecordBytes + sumBy(list, linesOf) * ampleLineBytes < storageLimit;
}

const ampleRecordBytes = 100_000;
const ampleLineBytes = 1000;
