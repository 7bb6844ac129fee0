import { nextTurn } from "../nextTurn.ts";
import { isWhole, readChunks, type WritePlan } from "./chunkRecords.ts";
import { Chunk, chunkHash, splitIntoChunks } from "./chunks.ts";
import { reportUnsaved } from "./storageTrouble.ts";

/** The large stores: they lie in the database in chunks, all others are one local text each. */
export const chunkedKeys: readonly string[] = [
  ..."slot1 slot2 slot3 inv cash deals ship chq docs wgh act asg rates bk.hist bin arch".split(" "),
  // Pictures, workbooks and import batches: a few of them would fill the small storage.
  ..."prt pd lgo sht impb xin".split(" "),
  // Grows with every edited record.
  "chg",
].map((name) => `acct.${name}.v1`);

/** What is known of a key's stored chunks, and its newest value, which may wait to be written. */
export interface KeyWriteState {
  chunks: readonly Chunk[];
  /** Hashes of the chunks that are stored now; nothing until they were read or written. */
  hashes: readonly string[] | undefined;
  n: number;
  seq: number;
  latest: unknown;
  /** The newest value was not yet handed to the device. */
  dirty: boolean;
  /** Writes that the device has not yet answered: more than one when the page was hidden in the middle of one. */
  busy: number;
  /** Failed writes since the page opened. */
  retry: number;
}

/** Outcome of the last write or failed load of any key. */
export const storeStatus = { ok: true, err: "", writes: 0, lastMs: 0 };
export const writeStates: Record<string, KeyWriteState> = {};

export function stateOf(key: string): KeyWriteState {
  return (writeStates[key] ??= {
    chunks: [],
    hashes: undefined,
    n: 0,
    seq: 0,
    latest: undefined,
    dirty: false,
    busy: 0,
    retry: 0,
  });
}

export const isUnsaved = ({ dirty, busy }: KeyWriteState) => dirty || busy > 0;

export function reportStoreError(error: unknown): void {
  Object.assign(storeStatus, { ok: false, err: errorText(error) });
}

export const errorText = (error: unknown) => (error as Partial<Error>).message || String(error);

/** In the place of a value: the key is removed. */
export const noValue = Symbol("no value");

/** How a value is stored; `known` are the chunks that hold what it was. */
export function planWrite(value: unknown, known: readonly Chunk[] = []): WritePlan {
  if (value === noValue) return { chunks: [], texts: [], hashes: [], kind: "o" };
  if (Array.isArray(value)) {
    const { chunks, texts } = splitIntoChunks(value, known);
    return { chunks, texts, hashes: chunks.map(({ h }) => h), kind: "a" };
  }
  const text = JSON.stringify({ v: value ?? null });
  return { chunks: [], texts: [text], hashes: [chunkHash(text)], kind: "o" };
}

export type Loaded = { found: false } | { found: true; value: unknown };

/** A big shop's stock takes a slow phone a second: whoever presses something meanwhile is served first. */
const turnMs = 10;

/** Rejects on a read error and on a damaged chunk ("integrity:" + record key). */
export async function loadKey(key: string): Promise<Loaded> {
  const state = stateOf(key);
  // What still waits to be written is newer than what is stored.
  if (isUnsaved(state)) return { found: true, value: state.latest };
  const { meta, texts } = await readChunks(key);
  if (!meta) {
    state.hashes = [];
    return { found: false };
  }
  const { hs: hashes, n, seq, t: kind } = meta;
  if (!Array.isArray(hashes) || n < 1) throw new Error(`integrity:${key}:m`);
  // Noted before the texts are read through: the device may take the database away in the middle.
  Object.assign(state, { hashes, n, seq });
  const parts: unknown[] = [];
  let started = performance.now();
  for (let i = 0; i < n; i++) {
    if (performance.now() - started > turnMs) {
      await nextTurn();
      started = performance.now();
    }
    const text = texts[i];
    if (!isWhole(text, hashes[i])) throw new Error(`integrity:${key}:${i}`);
    parts.push(JSON.parse(text));
    texts[i] = undefined;
  }
  const lists = parts as unknown[][];
  const value = kind === "o" ? (parts[0] as { v: unknown }).v : lists.flat();
  Object.assign(state, { latest: value, dirty: !state.hashes });
  if (kind === "a") state.chunks = lists.map((refs, i) => new Chunk(refs, hashes[i]!));
  return { found: true, value };
}

/** Frees the memory that a key's write state takes; a value that still waits is given up. */
export function forgetKey(key: string): void {
  delete writeStates[key];
  reportUnsaved(key, undefined);
}

/** Characters that the chunks of all open stores take. */
export function storedLength(): number {
  let length = 0;
  for (const { chunks } of Object.values(writeStates))
    for (const chunk of chunks) length += chunk.length;
  return length;
}
