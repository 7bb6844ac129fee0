import { type StoreWrite, writeTogether } from "./chunkRecords.ts";
import { chunkHash } from "./chunks.ts";
import {
  chunkedKeys,
  isUnsaved,
  type KeyWriteState,
  planWrite,
  reportStoreError,
  stateOf,
  storeStatus,
  writeStates,
} from "./chunkStore.ts";
import { followLoss } from "./database.ts";
import { noteKept } from "./keptKeys.ts";
import { dropWaitingTexts, followTexts } from "./localStore.ts";
import { holdsBooksAlone } from "./pageLock.ts";
import { refusalOf, reportUnsaved } from "./storageTrouble.ts";
import {
  areTextsGone,
  compareTexts,
  hasChangedTexts,
  keepsTexts,
  noteAllTexts,
  noteText,
  takeTexts,
  textsAreStored,
  textsWereRefused,
  type TextWrite,
} from "./textMirror.ts";

// Everything that waits goes to the device in one transaction, so what one event has changed, in whichever stores, is
// there after a crash as a whole or not at all.

interface Batch {
  stores: (StoreWrite & { state: KeyWriteState })[];
  texts: TextWrite | undefined;
}

const writeDelayMs = 150;
const retryDelayMs = 1500;
const longestRetryMs = 20_000;
const clearingMs = 500;

let timer: ReturnType<typeof setTimeout> | undefined;
let writing: Promise<void> | undefined;
/** Handed to the device and not yet answered, each with its end. */
const sent = new Map<Batch, Promise<boolean>>();
/** Work that must be over before anything is written. */
const firstOf = new Set<Promise<unknown>>();
let textRetries = 0;
let nextTry: ReturnType<typeof setTimeout> | undefined;
let isStopped = false;

/** Writes the key's newest value soon; changes that follow each other closely become one write. */
export function scheduleWrite(key: string, value: unknown): void {
  const state = stateOf(key);
  state.latest = value;
  state.dirty = true;
  writeSoon();
}

followTexts((key) => {
  if (noteText(key)) writeSoon();
}, keepsTexts);

// A browser deletes the database when the disk is full: all that this page holds is written again.
followLoss(() => {
  for (const state of Object.values(writeStates))
    Object.assign(state, { hashes: undefined, dirty: state.latest !== undefined });
  noteAllTexts();
  // Who clears the site's data wants none of it back, and half of it would come: the small texts go a moment later.
  setTimeout(() => {
    if (!areTextsGone()) return tryAgainIn(retryDelayMs);
    if (isStopped) return;
    stopWriting();
    location.reload();
  }, clearingMs);
});

function writeSoon(): void {
  if (!writing) timer ??= setTimeout(() => void flushWaiting(), writeDelayMs);
}

const isAnythingDirty = () =>
  !isStopped && (hasChangedTexts() || Object.values(writeStates).some(({ dirty }) => dirty));

export const hasUnsavedStores = () =>
  sent.size > 0 || hasChangedTexts() || Object.values(writeStates).some(isUnsaved);

/** Writes everything that waits now. Never rejects: what is refused goes on waiting. */
export const flushWaiting = (): Promise<void> => (writing ??= writeWhileDirty());

/** The same, when anything of the key waits. */
export async function flushKey(key: string): Promise<void> {
  if (isUnsaved(stateOf(key))) await flushWaiting();
}

async function writeWhileDirty(): Promise<void> {
  clearTimeout(timer);
  timer = undefined;
  // What follows from an event in the same turn belongs to it.
  await compareTexts();
  let isTaken = true;
  while (isTaken) {
    while (sent.size + firstOf.size > 0) await Promise.allSettled([...sent.values(), ...firstOf]);
    if (!isAnythingDirty()) break;
    isTaken = await send();
  }
  writing = undefined;
}

let righting: Promise<ReadonlySet<string>> | undefined;

/** Settles when local storage and the database hold the same texts; answers the keys of those that changed by it. */
export const textsAreRight = () => (righting ??= putTextsRight());

async function putTextsRight(): Promise<ReadonlySet<string>> {
  const corrected = await compareTexts();
  if (hasChangedTexts()) await flushWaiting();
  return corrected;
}

/** Nothing is written before the work is over. */
export function writeAfter(work: Promise<unknown>): void {
  firstOf.add(work);
  void work.finally(() => firstOf.delete(work));
}

/** Hands everything that waits to the device at once: it may end a hidden page without another word. */
export function flushBeforeLeaving(): void {
  if (firstOf.size === 0 && isAnythingDirty()) void send();
}

/** The device is being emptied: what waits is given up. */
export function stopWriting(): void {
  isStopped = true;
  clearTimeout(timer);
  dropWaitingTexts();
}

/** False when the device refused. */
function send(): Promise<boolean> {
  const batch = takeAll();
  const end = store(batch);
  sent.set(batch, end);
  return end;
}

async function store(batch: Batch): Promise<boolean> {
  const started = performance.now();
  try {
    await writeTogether(batch.stores, batch.texts);
    sent.delete(batch);
    noteStored(batch);
    const lastMs = performance.now() - started;
    Object.assign(storeStatus, { ok: true, err: "", writes: storeStatus.writes + 1, lastMs });
    return true;
  } catch (error) {
    sent.delete(batch);
    takeBack(batch, error);
    return false;
  }
}

function takeAll(): Batch {
  // What the device has not answered yet it may still refuse: what is written after it has to be whole without it.
  const open = [...sent.keys()];
  const keys = new Set(open.flatMap(({ stores }) => stores.map(({ key }) => key)));
  for (const [key, { dirty }] of Object.entries(writeStates)) if (dirty) keys.add(key);
  const stores = [...keys].map((key) => {
    const state = stateOf(key);
    const plan = planWrite(state.latest, state.chunks);
    return { key, state, plan, seq: state.seq, known: knownHashes(key, state.hashes, open) };
  });
  for (const { state } of stores) {
    state.dirty = false;
    state.busy++;
  }
  return {
    stores,
    texts: takeTexts(open.flatMap(({ texts }) => [...(texts?.texts.keys() ?? [])])),
  };
}

/** Hashes of the key's chunks that lie on the device whatever becomes of the open writes. */
function knownHashes(
  key: string,
  hashes: readonly string[] | undefined,
  open: readonly Batch[],
): readonly string[] | undefined {
  if (!hashes || !holdsBooksAlone()) return undefined;
  const others = open.flatMap(({ stores }) => stores.filter((write) => write.key === key));
  if (others.length === 0) return hashes;
  const lists = [hashes, ...others.map(({ plan }) => plan.hashes)];
  const length = Math.max(...lists.map((list) => list.length));
  return Array.from({ length }, (_, i) => {
    const hash = hashes[i] ?? "";
    return lists.every((list) => list[i] === hash) ? hash : "";
  });
}

const emptyListHash = chunkHash("[]");

function noteStored({ stores, texts }: Batch): void {
  for (const { key, state, plan, seq } of stores) {
    const { chunks, hashes } = plan;
    Object.assign(state, { chunks, hashes, n: hashes.length, seq });
    state.busy--;
    reportUnsaved(key, undefined);
    if (chunkedKeys.includes(key)) noteKept(key, hashes[0] !== emptyListHash);
  }
  if (!texts) return;
  textsAreStored(texts);
  reportUnsaved("texts", undefined);
}

function takeBack({ stores, texts }: Batch, error: unknown): void {
  reportStoreError(error);
  const reason = refusalOf(error);
  // One passing failure is mended before anybody could read about it.
  const report = (key: string, retry: number) => {
    if (reason === "full" || retry > 1) reportUnsaved(key, reason);
    return retry;
  };
  const retries = stores.map(({ key, state }) => {
    state.dirty = true;
    state.busy--;
    return report(key, ++state.retry);
  });
  if (texts) {
    textsWereRefused(texts);
    retries.push(report("texts", ++textRetries));
  }
  // Without end: the browser may have deleted all books, and who has made room closes the page.
  tryAgainIn(Math.min(retryDelayMs * Math.min(...retries), longestRetryMs));
}

/** One more try for all that waits. One that is due already stays: a disk that is full is not asked more often. */
function tryAgainIn(delayMs: number): void {
  nextTry ??= setTimeout(() => {
    nextTry = undefined;
    void flushWaiting();
  }, delayMs);
}
