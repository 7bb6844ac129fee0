import { isWhole, readChunks, writeChunks, type WritePlan } from "./chunkRecords.ts";
import { Chunk, chunkHash, splitIntoChunks } from "./chunks.ts";
import { noteKept } from "./keptKeys.ts";
import { holdsBooksAlone } from "./pageLock.ts";
import { refusalOf, reportUnsaved } from "./storageTrouble.ts";

/** The large stores: they lie in the database in chunks, all others are one local text each. */
export const chunkedKeys: readonly string[] = [
  ..."slot1 slot2 slot3 inv cash deals ship chq docs wgh act asg rates bk.hist bin arch".split(" "),
  // Pictures, workbooks and import batches: a few of them would fill the small storage.
  ..."prt pd lgo sht impb".split(" "),
  // Grows with every edited record.
  "chg",
].map((name) => `acct.${name}.v1`);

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
  /** Failed writes since the page opened. */
  retry: number;
  /** Transactions that are not over yet: more than one when the page was hidden in the middle of a write. */
  running: number;
  /** Settles when the write that is running is over. */
  writing?: Promise<void>;
}

/** Outcome of the last write or failed load of any key. */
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
    running: 0,
  });
}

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
  state.busy = true;
  state.writing = writeWhileDirty(key, state);
  await state.writing;
}

async function writeWhileDirty(key: string, state: KeyWriteState): Promise<void> {
  stopTimer(state);
  let isTaken = true;
  while (state.dirty && isTaken) isTaken = await writeLatest(key, state);
  state.busy = false;
}

function stopTimer(state: KeyWriteState): void {
  clearTimeout(state.timer);
  state.timer = 0;
}

async function writeLatest(
  key: string,
  state: KeyWriteState,
  known?: readonly string[],
): Promise<boolean> {
  const started = performance.now();
  state.dirty = false;
  state.running++;
  try {
    const plan = planWrite(state.latest, state.chunks);
    const { chunks, hashes } = plan;
    const seq = await writeChunks(key, plan, state.seq, known);
    Object.assign(state, { chunks, hashes, n: hashes.length, seq });
    const lastMs = performance.now() - started;
    Object.assign(storeStatus, { ok: true, err: "", writes: storeStatus.writes + 1, lastMs });
    reportUnsaved(key, undefined);
    if (chunkedKeys.includes(key)) noteKept(key, hashes[0] !== emptyListHash);
    return true;
  } catch (error) {
    reportStoreError(error);
    state.dirty = true;
    state.retry++;
    if (state.retry <= timedRetries)
      setTimeout(() => void retryKey(key), retryDelayMs * state.retry);
    const reason = refusalOf(error);
    // One passing failure is mended before anybody could read about it.
    if (reason === "full" || state.retry > 1) reportUnsaved(key, reason);
    return false;
  } finally {
    state.running--;
  }
}

const emptyListHash = chunkHash("[]");

async function retryKey(key: string): Promise<void> {
  if (writeStates[key]?.dirty) await flushKey(key);
}

export function reportStoreError(error: unknown): void {
  Object.assign(storeStatus, { ok: false, err: errorText(error) });
}

export const errorText = (error: unknown) =>
  error instanceof Error || error instanceof DOMException ? error.message : String(error);

function planWrite(value: unknown, known: readonly Chunk[]): WritePlan {
  if (Array.isArray(value)) {
    const { chunks, texts } = splitIntoChunks(value, known);
    return { chunks, texts, hashes: chunks.map(({ h }) => h), kind: "a" };
  }
  const text = JSON.stringify({ v: value ?? null });
  return { chunks: [], texts: [text], hashes: [chunkHash(text)], kind: "o" };
}

export type Loaded = { found: false } | { found: true; value: unknown };

/** Rejects on a read error and on a damaged chunk ("integrity:" + record key). */
export async function loadKey(key: string): Promise<Loaded> {
  const state = stateOf(key);
  // What still waits to be written is newer than what is stored.
  if (isUnsaved(state)) return { found: true, value: state.latest };
  const { meta, texts } = await readChunks(key);
  if (!meta) return { found: false };
  const { hs: hashes, n, seq, t: kind } = meta;
  if (!Array.isArray(hashes) || n < 1) throw new Error(`integrity:${key}:m`);
  const parts: unknown[] = [];
  for (let i = 0; i < n; i++) {
    const text = texts[i];
    if (!isWhole(text, hashes[i])) throw new Error(`integrity:${key}:${i}`);
    parts.push(JSON.parse(text));
    texts[i] = undefined;
  }
  Object.assign(state, { hashes, n, seq });
  if (kind === "o") return { found: true, value: (parts[0] as { v: unknown }).v };
  const lists = parts as unknown[][];
  state.chunks = lists.map((refs, i) => new Chunk(refs, hashes[i]!));
  return { found: true, value: lists.flat() };
}

/** Frees the memory that a key's write state takes; a value that still waits is given up. */
export function forgetKey(key: string): void {
  clearTimeout(writeStates[key]?.timer);
  delete writeStates[key];
  reportUnsaved(key, undefined);
}

/** Hands all waiting values to the device at once: it may end a hidden page without another word. */
export function flushBeforeLeaving(): void {
  for (const [key, state] of Object.entries(writeStates))
    if (state.dirty) {
      stopTimer(state);
      // What is stored is known only if no other window and no write in flight can still change it.
      const known = state.running > 0 ? [] : state.hashes;
      const leaving = writeLatest(key, state, holdsBooksAlone() ? known : undefined);
      state.writing = Promise.all([state.writing, leaving]).then(() => undefined);
    }
}

/** Writes everything that waits; false when the device refused a part of it. */
export async function flushChunks(): Promise<boolean> {
  const flush = async ([key, state]: [string, KeyWriteState]) => {
    await state.writing;
    if (state.dirty) await flushKey(key);
  };
  await Promise.all(Object.entries(writeStates).map(flush));
  return !hasDirtyChunks();
}

export const hasDirtyChunks = () => Object.values(writeStates).some(isUnsaved);

const isUnsaved = ({ dirty, busy, running }: KeyWriteState) => dirty || busy || running > 0;

/** Characters that the chunks of all open stores take. */
export function storedLength(): number {
  let length = 0;
  for (const { chunks } of Object.values(writeStates))
    for (const chunk of chunks) length += chunk.length;
  return length;
}
