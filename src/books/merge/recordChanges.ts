import type { StoredRecord } from "../../core/records/stored.ts";
import { nameOf } from "../../core/storage/mergeNamed.ts";
import { hasId, saysTheSame } from "./reuseKnown.ts";

/** Ids of records that went, came, and were edited between two looks at the books. */
export interface RecordChanges {
  gone: Set<string>;
  come: Set<string>;
  edited: Set<string>;
  /** Lines that were taken back, wherever they lie. */
  undone: Set<string>;
  /** Accounts and boxes that went with the import that had made them. */
  unmade: Set<string>;
}

export const noChanges = (): RecordChanges => ({
  gone: new Set(),
  come: new Set(),
  edited: new Set(),
  undone: new Set(),
  unmade: new Set(),
});

/** The lists of records inside a record, by field. The lines of a document name stock items by `id`: they are none. */
export const isInnerList = (field: string, value: unknown): value is StoredRecord[] =>
  field !== "lines" && Array.isArray(value) && hasId(value[0]);

/**
 * Adds what differs between two values of a list. Only records that are not the same object are looked into. Marks that
 * are set once reach every device by themselves: alone they are no edit, which would win over what was typed elsewhere.
 */
export function compareRecords(
  before: readonly StoredRecord[],
  now: readonly StoredRecord[],
  changes: RecordChanges,
  once: readonly string[] = [],
): void {
  if (before === now) return;
  const isPair = (old: StoredRecord | undefined, record: StoredRecord | undefined) =>
    old !== undefined && record !== undefined && (old === record || nameOf(old) === nameOf(record));
  const compare = (old: StoredRecord, record: StoredRecord) => {
    if (old !== record) compareRecord(old, record, changes, once);
  };
  // Nearly always the records kept their places, before or behind the one that went or came.
  let start = 0;
  for (; isPair(before[start], now[start]); start++) {
    compare(before[start]!, now[start]!);
    // The plain walk over what is the same takes most of the time in a big shop.
    while (start + 1 < before.length && before[start + 1] === now[start + 1]) start++;
  }
  let [end, nowEnd] = [before.length, now.length];
  for (; end > start && nowEnd > start && isPair(before[end - 1], now[nowEnd - 1]); nowEnd--)
    compare(before[--end]!, now[nowEnd - 1]!);

  const rest = new Map(before.slice(start, end).map((record) => [nameOf(record), record]));
  for (const record of now.slice(start, nowEnd)) {
    const old = rest.get(nameOf(record));
    rest.delete(nameOf(record));
    if (old) compare(old, record);
    else collectIds([record], changes.come);
  }
  // What lay inside a removed record goes with it and needs no mark of its own.
  for (const { id } of rest.values()) if (id) changes.gone.add(id);
}

function compareRecord(
  old: StoredRecord,
  record: StoredRecord,
  changes: RecordChanges,
  once: readonly string[],
): void {
  let isEdited = false;
  for (const field of new Set([...Object.keys(old), ...Object.keys(record)])) {
    const [was, is] = [old[field], record[field]];
    if (was === is) continue;
    if (isInnerList(field, was) || isInnerList(field, is))
      compareRecords(Array.isArray(was) ? was : [], Array.isArray(is) ? is : [], changes);
    else isEdited ||= !once.includes(field) && !saysTheSame(was, is);
  }
  if (isEdited && record.id) changes.edited.add(record.id);
}

/** The ids of records and of all records inside them. */
export function collectIds(records: readonly StoredRecord[], ids: Set<string>): Set<string> {
  for (const record of records) {
    if (record.id !== undefined) ids.add(record.id);
    for (const field in record) {
      const value = record[field];
      if (typeof value === "object" && isInnerList(field, value)) collectIds(value, ids);
    }
  }
  return ids;
}

/** Takes the ids that any of the records, or of those inside them, still bears out of the set. */
export function dropPresent(records: readonly StoredRecord[], ids: Set<string>): void {
  for (const record of records) {
    if (ids.size === 0) return;
    if (record.id !== undefined) ids.delete(record.id);
    for (const field in record) {
      const value = record[field];
      if (typeof value !== "object" || !isInnerList(field, value)) continue;
      if (!holdNoLists.has(field)) dropPresent(value, ids);
      else for (const { id } of value) if (id !== undefined) ids.delete(id);
    }
  }
}

/** Ledger entries and stock movements: in a big shop a million, and looking for lists in each takes seconds. */
const holdNoLists: ReadonlySet<string> = new Set(["e", "m"]);
