import { isRecord } from "../../core/records/complete.ts";
import type { StoredRecord } from "../../core/records/stored.ts";

/**
 * The value with the known objects in the place of all parts that say the same; wholly the known one when nothing
 * differs. The order of fields, and of records with ids, does not count. Afterwards `===` tells what is new.
 */
export function reuseKnown<Value>(value: Value, known: unknown): Value {
  if (value === known) return value;
  if (Array.isArray(value))
    return (Array.isArray(known) ? reuseList(value, known) : value) as Value;
  return isRecord(value) && isRecord(known) ? (reuseFields(value, known) as Value) : value;
}

export const saysTheSame = (one: unknown, other: unknown) => reuseKnown(one, other) === other;

function reuseFields(value: Record<string, unknown>, known: Record<string, unknown>) {
  const reused: Record<string, unknown> = {};
  let isSame = true;
  for (const field of Object.keys(value)) {
    // A field without a value does not reach a text.
    if (value[field] === undefined) continue;
    reused[field] = reuseKnown(value[field], known[field]);
    isSame &&= reused[field] === known[field];
  }
  isSame &&= Object.keys(known).every((field) => known[field] === undefined || field in reused);
  return isSame ? known : reused;
}

function reuseList(list: readonly unknown[], known: readonly unknown[]): readonly unknown[] {
  let byId: Map<string, StoredRecord> | undefined;
  const twinOf = (item: unknown, place: number) => {
    const neighbour = known[place];
    if (!hasId(item) || (hasId(neighbour) && neighbour.id === item.id)) return neighbour;
    byId ??= new Map(known.filter(hasId).map((record) => [record.id, record]));
    return byId.get(item.id);
  };
  const reused = list.map((item, place) => reuseKnown(item, twinOf(item, place)));
  return holdsTheSame(reused, known) ? known : reused;
}

/** The very same values; records with ids in any order. */
export function holdsTheSame(list: readonly unknown[], known: readonly unknown[]): boolean {
  if (list === known) return true;
  if (list.length !== known.length) return false;
  if (list.every((item, place) => item === known[place])) return true;
  const unseen = new Set(known);
  return list.every((item) => hasId(item) && unseen.delete(item));
}

export const hasId = (value: unknown): value is StoredRecord & { id: string } =>
  isRecord(value) && typeof value.id === "string";
