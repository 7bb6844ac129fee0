import { type Chunk, chunkHash } from "./chunks.ts";
import { withRecords } from "./database.ts";

/** Stored beside a key's chunks, under the key and ":m". */
interface ChunkMeta {
  n: number;
  /** Hash of every chunk's text. */
  hs: string[];
  seq: number;
  /** "a" for a list, "o" for any other value. */
  t: "a" | "o";
  at: number;
}

export interface WritePlan {
  chunks: readonly Chunk[];
  hashes: string[];
  /** Texts of the chunks that are new; the others are made only if they turn out not to be stored. */
  texts: (string | undefined)[];
  kind: ChunkMeta["t"];
}

/** The key's meta record and chunk texts as they are at one moment. */
export async function readChunks(key: string) {
  let meta: ChunkMeta | undefined;
  const texts: unknown[] = [];
  await withRecords("readonly", (records) => {
    const request = records.get(`${key}:m`) as IDBRequest<ChunkMeta | undefined>;
    request.onsuccess = () => {
      meta = request.result;
      for (let i = 0; i < (meta?.n ?? 0); i++) {
        const chunk: IDBRequest<unknown> = records.get(`${key}:${i}`);
        chunk.onsuccess = () => (texts[i] = chunk.result);
      }
    };
  });
  return { meta, texts };
}

export const isWhole = (text: unknown, hash: string | undefined): text is string =>
  typeof text === "string" && chunkHash(text) === hash;

/**
 * Stores a plan in one transaction and answers its sequence number. Another window may have written the key since this
 * page read it, so what is stored is looked up inside the transaction. `known` saves the look-up: a page that is being
 * left has only the time to hand everything over at once.
 */
export async function writeChunks(
  key: string,
  { chunks, texts, hashes: hs, kind }: WritePlan,
  lastSeq: number,
  known?: readonly string[],
): Promise<number> {
  let seq = lastSeq + 1;
  await withRecords("readwrite", (records) => {
    const put = (stored: readonly string[]) => {
      for (const [i, hash] of hs.entries()) {
        const text = texts[i] ?? (stored[i] === hash ? undefined : chunks[i]?.str);
        if (text !== undefined) records.put(text, `${key}:${i}`);
      }
      for (let i = hs.length; i < stored.length; i++) records.delete(`${key}:${i}`);
      const meta: ChunkMeta = { n: hs.length, hs, seq, t: kind, at: Date.now() };
      records.put(meta, `${key}:m`);
    };
    if (known) {
      put(known);
      records.transaction.commit();
      return;
    }
    const request = records.get(`${key}:m`) as IDBRequest<ChunkMeta | undefined>;
    request.onsuccess = () => {
      seq = Math.max(lastSeq, request.result?.seq ?? 0) + 1;
      put(request.result?.hs ?? []);
    };
  });
  return seq;
}

export async function hasChunks(key: string): Promise<boolean> {
  let count: IDBRequest<number> | undefined;
  await withRecords("readonly", (records) => (count = records.count(`${key}:m`)));
  return (count?.result ?? 0) > 0;
}

/** The keys that begin with the text and hold something. */
export async function chunkKeys(start: string): Promise<string[]> {
  let found: IDBRequest<IDBValidKey[]> | undefined;
  const range = IDBKeyRange.bound(start, `${start}\uffff`);
  await withRecords("readonly", (records) => (found = records.getAllKeys(range)));
  const names = found?.result.map(String) ?? [];
  return names.filter((name) => name.endsWith(":m")).map((name) => name.slice(0, -2));
}

export const deleteChunks = (key: string) =>
  withRecords("readwrite", (records) => records.delete(recordsOf(key)));

/** Moves the key's records to the key "….damaged", where nothing reads or overwrites them. */
export const putChunksAside = (key: string) =>
  withRecords("readwrite", (records) => {
    const request = records.openCursor(recordsOf(key));
    request.onsuccess = () => {
      const cursor = request.result;
      if (!cursor) return;
      const name = cursor.key as string;
      records.put(cursor.value, `${key}.damaged${name.slice(key.length)}`);
      cursor.delete();
      cursor.continue();
    };
  });

/** Every record key that begins with the key and a colon: the semicolon is the next character. */
const recordsOf = (key: string) => IDBKeyRange.bound(`${key}:`, `${key};`, false, true);
