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

/** Bytes that a list will take in storage: measured up to 200 records, estimated above. */
export function estimateStoredSize(value: unknown): number {
  if (value === undefined) return 0;
  if (!Array.isArray(value)) return jsonBytes(value);
  return value.length > 200 ? estimateList(value) : listBytes(value);
}

const estimateList = remember<unknown[], number>((list) => {
  let bytes = 0;
  for (const record of list as { e?: unknown[]; m?: unknown[] }[]) {
    const inner = record?.e ?? record?.m;
    bytes += 160 + (Array.isArray(inner) ? 110 * inner.length : 60);
  }
  return bytes;
});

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
