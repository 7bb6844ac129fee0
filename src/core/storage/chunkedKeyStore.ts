import { putChunksAside } from "./chunkRecords.ts";
import { errorText, loadKey, reportStoreError, stateOf } from "./chunkStore.ts";
import { noDatabase } from "./database.ts";
import { wasKept } from "./keptKeys.ts";
import { dropLateCopy, keepLateCopy, loadLateCopy } from "./lateCopy.ts";
import { keepText, localStore } from "./localStore.ts";
import { changedNames, mergeNamed } from "./mergeNamed.ts";
import { flushKey, flushWaiting, scheduleWrite, textsAreRight, writeAfter } from "./oneWrite.ts";
import { booksAreOurs } from "./pageLock.ts";
import { applyNext, sharedValue } from "./sharedValue.ts";
import { reportFailedLoad } from "./storageTrouble.ts";
import type { Next, Store } from "./store.ts";
import { hasShapeOf, parseStored } from "./storedValue.ts";

/** Where a store's changes go: a failed load leaves what is in the database alone, and some web views have none. */
type Home = "database" | "late copy" | "small storage";

interface Opened<Value> {
  value: Value;
  home: Home;
  /** Records that an earlier late copy holds. */
  names: readonly string[];
}

/** A large store: loaded from the database after the first drawing, written there in chunks. */
export function openChunkedKey<Value>(key: string, fallback: Value): Store<Value> {
  const shared = sharedValue<Value>(fallback, "loading");
  const early: ((current: Value) => Value)[] = [];
  let opened: Opened<Value> = { value: fallback, home: "database", names: [] };

  const write = (value: Value) => {
    const { home, names, value: base } = opened;
    if (home === "database") scheduleWrite(key, value);
    else if (home === "small storage") keepText(key, JSON.stringify(value));
    else keepLateCopy(key, { value, names: [...names, ...changedNames(base, value)] });
  };

  const isFirst = firstKeys.includes(key);
  const load = async () => {
    await booksAreOurs();
    if (!isFirst) await firstAreShown();
    opened = await openStored(key, fallback);
    const value = early.splice(0).reduce((current, next) => next(current), opened.value);
    shared.put(value, opened.home === "late copy" ? "failed" : "loaded");
    if (value !== opened.value) write(value);
  };

  const whenReady = load();
  if (isFirst) firstLoads.push(whenReady);
  return {
    ...shared,
    key,
    whenReady,
    set: (next: Next<Value>) => {
      if (shared.state() === "loading") {
        early.push(earlyChange(key, next, fallback));
        return;
      }
      const value = applyNext(next, shared.get());
      shared.put(value);
      write(value);
    },
    replace: (value) => {
      if (shared.state() === "loading") {
        early.push(() => value);
        return;
      }
      if (shared.state() === "failed") {
        opened = { ...opened, home: "database" };
        writeAfter(putChunksAside(key));
        dropLateCopy(key);
        void flushWaiting().then(() => reportFailedLoad(key, false));
      }
      shared.put(value, "loaded");
      write(value);
    },
  };
}

/** What the morning's first figure is made of: read and drawn before stock and documents, which take as long again. */
const firstKeys = ["slot1", "slot2", "slot3", "cash", "rates"].map((name) => `acct.${name}.v1`);
const firstLoads: Promise<void>[] = [];
const drawingMs = 30;

async function firstAreShown(): Promise<void> {
  if (firstLoads.length === 0) return;
  await Promise.allSettled(firstLoads);
  await new Promise((resolve) => setTimeout(resolve, drawingMs));
}

/** A change made before the stored records are known, as a change of those records. */
function earlyChange<Value>(key: string, next: Next<Value>, fallback: Value) {
  if (typeof next === "function") return next as (current: Value) => Value;
  if (import.meta.env.MODE === "test") throw new Error(`${key} was set before it had loaded`);
  // Built on the default, it must not take the place of the stored records: only what it adds is taken.
  return (current: Value) => mergeNamed(current, next, changedNames(fallback, next)) as Value;
}

async function openStored<Value>(key: string, fallback: Value): Promise<Opened<Value>> {
  try {
    return { value: await readStored(key, fallback), home: "database", names: [] };
  } catch (error) {
    reportStoreError(error);
    await textsAreRight();
    const late = await loadLateCopy(key);
    const copy = late ?? localCopy(key, fallback);
    const neverHadOne = errorText(error) === noDatabase && !wasKept(key);
    // A sample that greets a new user must not stand in for records that can't be read.
    const nothing = neverHadOne || !Array.isArray(fallback) ? fallback : ([] as unknown as Value);
    const value = copy && hasShapeOf(copy.value, fallback) ? copy.value : nothing;
    if (neverHadOne) return { value, home: "small storage", names: [] };
    reportFailedLoad(key, true);
    return { value, home: "late copy", names: late?.names ?? [] };
  }
}

async function readStored<Value>(key: string, fallback: Value): Promise<Value> {
  const stored = await loadKey(key);
  await textsAreRight();
  if (!stored.found) {
    // Not a first start: the device has emptied the database to save space.
    if (wasKept(key)) throw new Error(`emptied:${key}`);
    return adoptLocalCopy(key, fallback);
  }
  if (stored.value === null) return fallback;
  if (!hasShapeOf(stored.value, fallback)) throw new Error(`shape:${key}`);
  const late = await loadLateCopy(key);
  if (!late) return stored.value;
  const merged = mergeNamed(stored.value, late.value, late.names) as Value;
  scheduleWrite(key, merged);
  dropLateCopy(key);
  await flushWaiting();
  return merged;
}

/** Moves a copy that was left in the small storage into the database; it goes only when it reads back whole. */
async function adoptLocalCopy<Value>(key: string, fallback: Value): Promise<Value> {
  const copy = localCopy(key, fallback);
  if (!copy) return fallback;
  scheduleWrite(key, copy.value);
  await flushKey(key);
  if (stateOf(key).dirty) return copy.value;
  const stored = await loadKey(key);
  if (stored.found && JSON.stringify(stored.value).length === copy.length) localStore.del(key);
  return stored.found ? (stored.value as Value) : copy.value;
}

function localCopy<Value>(key: string, fallback: Value) {
  const text = localStore.get(key);
  const parsed = text === null ? undefined : parseStored(text, fallback);
  return parsed && text !== null ? { ...parsed, length: text.length } : undefined;
}
