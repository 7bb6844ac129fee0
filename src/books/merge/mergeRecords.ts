import type { StoredRecord } from "../../core/records/stored.ts";
import { nameOf } from "../../core/storage/mergeNamed.ts";
import { isInnerList } from "./recordChanges.ts";
import { reuseKnown } from "./reuseKnown.ts";
import type { Times } from "./syncSnapshot.ts";

/** Whether this device's version of a record is the newer one. */
export type IsOursNewer = (id: string, ours: object, theirs: object) => boolean;

/** How two versions of one record become one: the newer as it is, with the lists of both, or with the fields of both. */
export type RecordRule = "whole" | "lists" | "fields";

/** How a store's records are joined; rates go by their date, and the settings are one record. */
export type MergeRule = RecordRule | "dates" | "settings";

/** What a record can't take back: whatever was changed elsewhere, it stays done. */
export interface OneWay {
  /** The value of `st` that it leaves for good. */
  open?: string;
  /** Marks that are set once. */
  once?: readonly string[];
}

/**
 * Both sides' records: ours in their order, then those that only the other side has, with what they held when they went
 * into our recycle bin. A list or record in which nothing changed stays the very same object.
 */
export function mergeRecords(
  ours: readonly StoredRecord[],
  theirs: readonly StoredRecord[],
  isOursNewer: IsOursNewer,
  rule: RecordRule,
  oneWay: OneWay = {},
  binned?: ReadonlyMap<string, StoredRecord>,
): readonly StoredRecord[] {
  if (ours === theirs) return ours;
  const merged = new Map(ours.map((record) => [nameOf(record), record]));
  for (const record of theirs) {
    const name = nameOf(record);
    const own = merged.get(name) ?? binned?.get(name);
    merged.set(name, own && own !== record ? join(own, record, isOursNewer, rule, oneWay) : record);
  }
  return sameList([...merged.values()], ours);
}

function join(
  own: StoredRecord,
  other: StoredRecord,
  isOursNewer: IsOursNewer,
  rule: RecordRule,
  { open, once = [] }: OneWay,
): StoredRecord {
  const isSettledHere = open !== undefined && own.st !== open;
  const isSettledThere = open !== undefined && other.st !== open;
  const isOwnNewer =
    isSettledHere === isSettledThere ? isOursNewer(nameOf(own), own, other) : isSettledHere;
  const [newer, older] = isOwnNewer ? [own, other] : [other, own];
  if (rule === "whole") return newer;
  const joined: StoredRecord = rule === "fields" ? { ...older, ...newer } : { ...newer };
  for (const mark of once) if (older[mark]) joined[mark] = older[mark];
  for (const field of Object.keys({ ...older, ...newer })) {
    const [ours, theirs] = [own[field], other[field]];
    if (isInnerList(field, ours) || isInnerList(field, theirs))
      joined[field] = mergeRecords(listOf(ours), listOf(theirs), isOursNewer, "lists");
  }
  return reuseKnown(reuseKnown(joined, own), other);
}

const listOf = (value: unknown) => (Array.isArray(value) ? (value as StoredRecord[]) : []);

/** Without the removed records, at any depth; the same list when it holds none of them. */
export function dropRemoved(
  records: readonly StoredRecord[],
  tomb: Times,
): readonly StoredRecord[] {
  const kept = records
    .filter(({ id }) => !isRemoved(tomb, id))
    .map((record) => {
      let cleaned = record;
      for (const field in record) {
        const value = record[field];
        if (typeof value !== "object" || !isInnerList(field, value)) continue;
        const left = dropRemoved(value, tomb);
        if (left !== value) cleaned = { ...cleaned, [field]: left };
      }
      return cleaned;
    });
  return sameList(kept, records);
}

/**
 * Stands for the time of a removal that holds only while nobody else used the record. Being older than every real time,
 * it yields to a removal by hand.
 */
export const ifUnused = 1;

export const isRemoved = (tomb: Times, id: string | undefined) =>
  id !== undefined && (tomb[id] ?? 0) > 0;

export const sameList = <Item>(list: readonly Item[], known: readonly Item[]) =>
  list.length === known.length && list.every((item, place) => item === known[place]) ? known : list;
