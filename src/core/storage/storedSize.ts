import { remember } from "../values/remember.ts";

/** Bytes that one stored list may take, by the storage that this page has. */
export const storageLimit =
  typeof indexedDB === "object" ? 400_000_000 : "tabrixStandalone" in globalThis ? 900_000 : 15_000;

export const storageFullText = "مساحة التخزين على هذا الجهاز امتلأت. انسخ نسخة احتياطية أولا.";

/** Bytes that a list will take in storage: measured up to 200 records, estimated above. */
export function estimateStoredSize(value: unknown): number {
  if (value === undefined) return 0;
  return Array.isArray(value) && value.length > 200 ? estimateList(value) : jsonBytes(value);
}

const estimateList = remember<unknown[], number>((list) => {
  let bytes = 0;
  for (const record of list as { e?: unknown[]; m?: unknown[] }[]) {
    const inner = record?.e ?? record?.m;
    bytes += 160 + (Array.isArray(inner) ? 110 * inner.length : 60);
  }
  return bytes;
});

/** Length of the JSON text in UTF-8. Worked out record by record, so one changed record costs one record. */
function jsonBytes(value: unknown): number {
  if (typeof value === "object" && value !== null)
    return Array.isArray(value) ? listBytes(value) : recordBytes(value);
  return utf8Length(JSON.stringify(value) ?? "null");
}

function listBytes(list: unknown[]): number {
  let bytes = 2 + Math.max(0, list.length - 1);
  for (const element of list) bytes += jsonBytes(element);
  return bytes;
}

const recordBytes = remember<object, number>((record) => {
  let bytes = 1;
  for (const [key, value] of Object.entries(record))
    if (value !== undefined) bytes += utf8Length(JSON.stringify(key)) + 2 + jsonBytes(value);
  return Math.max(2, bytes);
});

function utf8Length(text: string): number {
  let bytes = text.length;
  for (let i = 0; i < text.length; i++) {
    const unit = text.charCodeAt(i);
    // Both halves of a pair add one: four bytes for two units.
    if (unit > 0x7f) bytes += unit > 0x7ff && (unit < 0xd800 || unit > 0xdfff) ? 2 : 1;
  }
  return bytes;
}
