import { type Chunk, chunkHash } from "./chunks.ts";
import { readRecord, withRecords } from "./database.ts";
import { type TextWrite, writeTexts } from "./textMirror.ts";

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
  /** None at all: the key is removed. */
  hashes: string[];
  chunks: readonly Chunk[];
  /** Texts of the chunks that are new; the others are made only if they turn out not to be stored. */
  texts: (string | undefined)[];
  kind: ChunkMeta["t"];
}

export interface StoreWrite {
  key: string;
  plan: WritePlan;
  /** The last one that this page knows of; once stored, its own. */
  seq: number;
  /**
   * Hashes of the chunks that lie there, as far as that is sure. Without them they are looked up inside the transaction:
   * another window may have written the key since this page read it.
   */
  known?: readonly string[] | undefined;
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

/**
 * The same, each record in a transaction of its own: one that the device can't read any more would take all others with
 * it. Its text is missing then.
 */
export async function readWholeChunks(key: string): ReturnType<typeof readChunks> {
  const readable = (name: string) => readRecord(name).catch(() => undefined);
  const meta = (await readable(`${key}:m`)) as ChunkMeta | undefined;
  const texts: unknown[] = [];
  for (let i = 0; i < (meta?.n ?? 0); i++) texts[i] = await readable(`${key}:${i}`);
  return { meta, texts };
}

export const isWhole = (text: unknown, hash: string | undefined): text is string =>
  typeof text === "string" && chunkHash(text) === hash;

/** Stores everything in one transaction: what one event has changed is there as a whole, or not at all. */
export const writeTogether = (stores: readonly StoreWrite[], texts?: TextWrite): Promise<void> =>
  withRecords("readwrite", (records) => {
    // A page that is being left has no time for an answer: what needs none is handed over at once.
    const endWhenAllIsSaid = () => {
      if (lookUps === 0) records.transaction.commit();
    };
    let lookUps = 0;
    for (const write of stores) {
      if (write.known) {
        putChunks(records, write, write.known);
        continue;
      }
      lookUps++;
      const request = records.get(`${write.key}:m`) as IDBRequest<ChunkMeta | undefined>;
      request.onsuccess = () => {
        lookUps--;
        write.seq = Math.max(write.seq, request.result?.seq ?? 0);
        putChunks(records, write, request.result?.hs ?? []);
        endWhenAllIsSaid();
      };
    }
    if (texts) writeTexts(records, texts);
    endWhenAllIsSaid();
  });

function putChunks(records: IDBObjectStore, write: StoreWrite, stored: readonly string[]): void {
  const { key, plan } = write;
  const { hashes: hs, chunks, texts, kind } = plan;
  if (hs.length === 0) {
    records.delete(recordsOf(key));
    return;
  }
  for (const [i, hash] of hs.entries()) {
    const text = texts[i] ?? (stored[i] === hash ? undefined : chunks[i]?.str);
    if (text !== undefined) records.put(text, `${key}:${i}`);
  }
  for (let i = hs.length; i < stored.length; i++) records.delete(`${key}:${i}`);
  write.seq++;
  const meta: ChunkMeta = { n: hs.length, hs, seq: write.seq, t: kind, at: Date.now() };
  records.put(meta, `${key}:m`);
}

export async function hasChunks(key: string): Promise<boolean> {
  let count: IDBRequest<number> | undefined;
  await withRecords("readonly", (records) => (count = records.count(`${key}:m`)));
  return (count?.result ?? 0) > 0;
}

/** The keys that begin with the text and hold something. */
export async function chunkKeys(start: string): Promise<string[]> {
  const names = await recordNames(IDBKeyRange.bound(start, `${start}\uffff`));
  return names.filter((name) => name.endsWith(":m")).map((name) => name.slice(0, -2));
}

async function recordNames(range: IDBKeyRange): Promise<string[]> {
  let found: IDBRequest<IDBValidKey[]> | undefined;
  await withRecords("readonly", (records) => (found = records.getAllKeys(range)));
  return found?.result.map(String) ?? [];
}

export const deleteChunks = (key: string) =>
  withRecords("readwrite", (records) => records.delete(recordsOf(key)));

/**
 * Copies of the key's records, as far as they can be read, under the key "….damaged", where nothing reads or overwrites
 * them. Never rejects: on a full device the records that take their place matter more.
 */
export async function putChunksAside(key: string): Promise<void> {
  const names = await recordNames(recordsOf(key)).catch(() => []);
  for (const name of names) {
    const value = await readRecord(name).catch(() => undefined);
    const copy = `${key}.damaged${name.slice(key.length)}`;
    if (value !== undefined)
      await withRecords("readwrite", (records) => records.put(value, copy)).catch(() => undefined);
  }
}

/** Every record key that begins with the key and a colon: the semicolon is the next character. */
const recordsOf = (key: string) => IDBKeyRange.bound(`${key}:`, `${key};`, false, true);
