import { type Chunk, chunkHash, chunkLength, chunkText, splitIntoChunks } from "./chunks.ts";
import { openStoreDatabase, recordStore } from "./database.ts";
import { refusalOf, reportUnsaved } from "./storageTrouble.ts";

/** The large stores: they lie in the database in chunks, all others are one local text each. */
export const chunkedKeys: readonly string[] = [
  ..."slot1 slot2 slot3 inv cash deals ship chq docs wgh act asg rates bk.hist bin arch".split(" "),
  // Pictures, workbooks and import batches: a few of them would fill the local texts' small room.
  ..."prt pd lgo sht impb".split(" "),
].map((name) => `acct.${name}.v1`);

/** Stored beside a key's chunks. */
export interface ChunkMeta {
  n: number;
  /** Hash of every chunk's text. */
  hs: string[];
  seq: number;
  /** "a" for a list, "o" for any other value. */
  t: "a" | "o";
  at: number;
}

/** What is known of a key's stored chunks, and the value that waits to be written. */
export interface KeyWriteState {
  chunks: readonly Chunk[];
  /** Hashes of the chunks that are stored now. */
  hashes: readonly string[];
  n: number;
  seq: number;
  latest: unknown;
  dirty: boolean;
  busy: boolean;
  timer: number;
  retry: number;
  /** Settles when the write that is running is over. */
  writing?: Promise<void>;
}

export const storeStatus = { ok: true, err: "", writes: 0, lastMs: 0 };
export const writeStates: Record<string, KeyWriteState> = {};

export function stateOf(key: string): KeyWriteState {
  return (writeStates[key] ??= {
    chunks: [],
    hashes: [],
    n: 0,
    seq: 0,
    latest: undefined,
    dirty: false,
    busy: false,
    timer: 0,
    retry: 0,
  });
}

/** Characters that the chunks of all open stores take. */
export const storedLength = () =>
  Object.values(writeStates)
    .flatMap(({ chunks }) => chunks)
    .reduce((sum, chunk) => sum + chunkLength(chunk), 0);

const writeDelayMs = 150;
const retryDelayMs = 1500;
const timedRetries = 5;

/** Writes the key's newest value soon; changes that follow each other closely become one write. */
export function scheduleWrite(key: string, value: unknown): void {
  const state = stateOf(key);
  state.latest = value;
  state.dirty = true;
  if (!state.timer && !state.busy)
    state.timer = window.setTimeout(() => void flushKey(key), writeDelayMs);
}

/** Writes what waits for the key now. Never rejects: a refused value goes on waiting. */
export async function flushKey(key: string): Promise<void> {
  const state = stateOf(key);
  if (state.busy) return;
  clearTimeout(state.timer);
  state.timer = 0;
  state.busy = true;
  state.writing = writeWhileDirty(key, state);
  await state.writing;
}

async function writeWhileDirty(key: string, state: KeyWriteState): Promise<void> {
  let isTaken = true;
  while (state.dirty && isTaken) isTaken = await writeLatest(key, state);
  state.busy = false;
}

async function writeLatest(key: string, state: KeyWriteState, isLeaving = false): Promise<boolean> {
  const started = performance.now();
  state.dirty = false;
  try {
    const plan = planWrite(state.latest, state.chunks);
    // A write in flight may still change what is stored: then nothing counts as known.
    const known = isLeaving ? (state.busy ? [] : state.hashes) : undefined;
    const seq = await writePlan(await openStoreDatabase(), key, plan, state.seq, known);
    Object.assign(state, { chunks: plan.chunks, hashes: plan.hashes, n: plan.hashes.length, seq });
    const lastMs = performance.now() - started;
    Object.assign(storeStatus, { ok: true, err: "", writes: storeStatus.writes + 1, lastMs });
    reportUnsaved(key, undefined);
    return true;
  } catch (error) {
    reportStoreError(error);
    state.dirty = true;
    state.retry++;
    if (state.retry <= timedRetries) setTimeout(() => void retry(key), retryDelayMs * state.retry);
    const reason = refusalOf(error);
    // One passing failure is mended before anybody could read about it.
    if (reason === "full" || state.retry > 1) reportUnsaved(key, reason);
    return false;
  }
}

const retry = (key: string) => writeStates[key]?.dirty && flushKey(key);

export function reportStoreError(error: unknown): void {
  Object.assign(storeStatus, { ok: false, err: errorText(error) });
}

export const errorText = (error: unknown) =>
  error instanceof Error || error instanceof DOMException ? error.message : String(error);

interface WritePlan {
  chunks: readonly Chunk[];
  hashes: string[];
  /** Texts of the chunks that are new; the others are made only if they turn out not to be stored. */
  texts: (string | undefined)[];
  kind: ChunkMeta["t"];
}

function planWrite(value: unknown, known: readonly Chunk[]): WritePlan {
  if (Array.isArray(value)) {
    const { chunks, texts } = splitIntoChunks(value, known);
    return { chunks, texts, hashes: chunks.map(({ h }) => h), kind: "a" };
  }
  const text = JSON.stringify({ v: value ?? null });
  return { chunks: [], texts: [text], hashes: [chunkHash(text)], kind: "o" };
}

/**
 * One transaction; answers the new sequence number. Another window may have written the key since this page read it,
 * so what is stored is looked up inside the transaction, unless the page is being left: then there is time only to
 * hand everything over at once.
 */
function writePlan(
  database: IDBDatabase,
  key: string,
  plan: WritePlan,
  lastSeq: number,
  known: readonly string[] | undefined,
): Promise<number> {
  return new Promise((resolve, reject) => {
    const transaction = database.transaction(recordStore, "readwrite", { durability: "strict" });
    const records = transaction.objectStore(recordStore);
    let seq = lastSeq + 1;
    const put = (stored: readonly string[]) => {
      const { chunks, texts, hashes: hs, kind } = plan;
      for (const [i, hash] of hs.entries()) {
        const chunk = chunks[i];
        const text = texts[i] ?? (chunk && stored[i] !== hash ? chunkText(chunk) : undefined);
        if (text !== undefined) records.put(text, `${key}:${i}`);
      }
      for (let i = hs.length; i < stored.length; i++) records.delete(`${key}:${i}`);
      const meta: ChunkMeta = { n: hs.length, hs, seq, t: kind, at: Date.now() };
      records.put(meta, `${key}:m`);
    };
    transaction.oncomplete = () => resolve(seq);
    transaction.onabort = () => reject(transaction.error ?? new Error("abort"));
    if (known) {
      put(known);
      transaction.commit();
      return;
    }
    const request = records.get(`${key}:m`) as IDBRequest<ChunkMeta | undefined>;
    request.onsuccess = () => {
      seq = Math.max(lastSeq, request.result?.seq ?? 0) + 1;
      put(request.result?.hs ?? []);
    };
  });
}

export type Loaded = { found: false } | { found: true; value: unknown };

/** Rejects on a read error and on a damaged chunk ("integrity:" + record key). */
export async function loadKey(key: string): Promise<Loaded> {
  const state = stateOf(key);
  // What still waits to be written is newer than what is stored.
  if (state.dirty || state.busy) return { found: true, value: state.latest };
  const { meta, texts } = await readChunks(await openStoreDatabase(), key);
  if (!meta) return { found: false };
  if (!Array.isArray(meta.hs) || meta.hs.length < 1) throw new Error(`integrity:${key}:m`);
  const bad = meta.hs.findIndex((hash, i) => !isWhole(texts[i], hash));
  if (bad >= 0) throw new Error(`integrity:${key}:${bad}`);
  const parsed = texts.map((text) => JSON.parse(text as string) as unknown);
  Object.assign(state, { hashes: meta.hs, n: meta.n, seq: meta.seq ?? 0 });
  if (meta.t === "o") return { found: true, value: (parsed[0] as { v: unknown }).v };
  const lists = parsed as unknown[][];
  state.chunks = lists.map((refs, i) => ({ refs, h: meta.hs[i]! }));
  return { found: true, value: lists.length === 1 ? [...lists[0]!] : lists.flat() };
}

export const isWhole = (text: unknown, hash: string | undefined) =>
  typeof text === "string" && chunkHash(text) === hash;

/** The key's meta record and chunks as they are at one moment. */
export function readChunks(
  database: IDBDatabase,
  key: string,
): Promise<{ meta: ChunkMeta | undefined; texts: unknown[] }> {
  return new Promise((resolve, reject) => {
    const transaction = database.transaction(recordStore, "readonly");
    const records = transaction.objectStore(recordStore);
    const texts: unknown[] = [];
    const request = records.get(`${key}:m`) as IDBRequest<ChunkMeta | undefined>;
    request.onsuccess = () => {
      for (let i = 0; i < (request.result?.n ?? 0); i++) {
        const chunk: IDBRequest<unknown> = records.get(`${key}:${i}`);
        chunk.onsuccess = () => (texts[i] = chunk.result);
      }
    };
    transaction.oncomplete = () => resolve({ meta: request.result, texts });
    transaction.onabort = () => reject(transaction.error ?? new Error("abort"));
  });
}

/** Hands all waiting values to the device at once: it may end a hidden page without another word. */
export function flushBeforeLeaving(): void {
  for (const [key, state] of Object.entries(writeStates))
    if (state.dirty) {
      clearTimeout(state.timer);
      state.timer = 0;
      void writeLatest(key, state, true);
    }
}

/** Writes everything that waits; false when the device refused a part of it. */
export async function flushChunks(): Promise<boolean> {
  await Promise.all(
    Object.entries(writeStates).map(async ([key, state]) => {
      await state.writing;
      if (state.dirty) await flushKey(key);
    }),
  );
  return !hasDirtyChunks();
}

export const hasDirtyChunks = () =>
  Object.values(writeStates).some(({ dirty, busy }) => dirty || busy);
