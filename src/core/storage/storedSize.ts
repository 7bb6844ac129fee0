import { sumBy } from "../values/numbers.ts";
import { remember } from "../values/remember.ts";

/** Bytes that one stored list may take, by the storage that this page has. */
export const storageLimit =
  // Null where the browser forbids it.
  typeof indexedDB === "object" && indexedDB
    ? 400_000_000
    : "tabrixStandalone" in globalThis
      ? 900_000
      : 15_000;

export const storageFullText = "مساحة التخزين على هذا الجهاز امتلأت. انسخ نسخة احتياطية أولا.";

/**
 * Bytes that a list will take in storage: measured up to 200 records, estimated above. With the list `before` a change,
 * only the records that differ are looked at.
 */
export function estimateStoredSize(value: unknown, before?: unknown): number {
  if (value === undefined) return 0;
  if (!Array.isArray(value)) return jsonBytes(value);
  return value.length > 200 ? estimateList(value, before) : listBytes(value);
}

const estimates = new WeakMap<object, number>();

function estimateList(list: readonly unknown[], before: unknown): number {
  let bytes = estimates.get(list);
  if (bytes !== undefined) return bytes;
  const old: readonly unknown[] = Array.isArray(before) && estimates.has(before) ? before : [];
  bytes = estimates.get(old) ?? 0;
  for (let i = 0; i < Math.max(list.length, old.length); i++)
    if (list[i] !== old[i])
      bytes +=
        (i < list.length ? estimateRecord(list[i]) : 0) -
        (i < old.length ? estimateRecord(old[i]) : 0);
  estimates.set(list, bytes);
  return bytes;
}

function estimateRecord(record: unknown): number {
  const { e, m } = (record ?? {}) as { e?: unknown; m?: unknown };
  const inner = e ?? m;
  return 160 + (Array.isArray(inner) ? 110 * inner.length : 60);
}

/** Length of the JSON text in UTF-8. Kept by record, so one changed record costs one record. */
const jsonBytes = (value: unknown) =>
  typeof value === "object" && value !== null
    ? recordBytes(value)
    : utf8Length(JSON.stringify(value) ?? "null");

const recordBytes = remember<object, number>((record) => utf8Length(JSON.stringify(record)));

const listBytes = (list: readonly unknown[]) =>
  2 + Math.max(0, list.length - 1) + sumBy(list, jsonBytes);

function utf8Length(text: string): number {
  let bytes = text.length;
  for (let i = 0; i < text.length; i++) {
    const unit = text.charCodeAt(i);
    // Both halves of a pair add one: four bytes for two units.
    if (unit > 0x7f) bytes += unit > 0x7ff && (unit < 0xd800 || unit > 0xdfff) ? 2 : 1;
  }
  return bytes;
}
