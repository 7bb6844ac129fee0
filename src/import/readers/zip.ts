import { inflateRaw, maxUnpackedBytes } from "./binary.ts";

interface ZipEntry {
  method: number;
  packedSize: number;
  /** Where the entry's own header stands. */
  header: number;
}

/** All parts read from one file together: many entries may point at the same packed data. */
const maxFileBytes = 2 * maxUnpackedBytes;

/** Opens a zip file; the answer reads a part as text, "" when there is none. Fails with "zip" when it is no zip file. */
export function openZip(bytes: Uint8Array<ArrayBuffer>) {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const entries = readEntries(bytes, view);
  let left = maxFileBytes;
  return async (name: string, maxBytes = maxUnpackedBytes): Promise<string> => {
    const entry = entries.get(name);
    if (!entry) return "";
    const { header, method, packedSize } = entry;
    const start =
      header + 30 + view.getUint16(header + 26, true) + view.getUint16(header + 28, true);
    const packed = bytes.subarray(start, start + packedSize);
    const part = method === 0 ? packed : await inflateRaw(packed, maxBytes);
    left -= part.length;
    if (part.length > maxBytes || left < 0) throw new Error("zip");
    return new TextDecoder().decode(part);
  };
}

function readEntries(bytes: Uint8Array, view: DataView): Map<string, ZipEntry> {
  const end = findEndRecord(view);
  const count = view.getUint16(end + 10, true);
  const entries = new Map<string, ZipEntry>();
  let at = view.getUint32(end + 16, true);
  for (let index = 0; index < count && view.getUint32(at, true) === 0x02014b50; index++) {
    const nameStart = at + 46;
    const nameEnd = nameStart + view.getUint16(at + 28, true);
    entries.set(new TextDecoder().decode(bytes.subarray(nameStart, nameEnd)), {
      method: view.getUint16(at + 10, true),
      packedSize: view.getUint32(at + 20, true),
      header: view.getUint32(at + 42, true),
    });
    at = nameEnd + view.getUint16(at + 30, true) + view.getUint16(at + 32, true);
  }
  return entries;
}

/** Searched from the end, because a comment of any length may follow it. */
function findEndRecord(view: DataView): number {
  for (let at = view.byteLength - 22; at >= 0; at--)
    if (view.getUint32(at, true) === 0x06054b50) return at;
  throw new Error("zip");
}
