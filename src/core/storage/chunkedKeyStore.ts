import { flushKey, loadKey, reportStoreError, scheduleWrite, stateOf } from "./chunkStore.ts";
import { keepText, localStore } from "./localStore.ts";
import { booksAreOurs } from "./pageLock.ts";
import { applyNext, sharedValue } from "./sharedValue.ts";
import { reportFailedLoad } from "./storageTrouble.ts";
import type { Next, Store } from "./store.ts";
import { hasShapeOf, parseStored } from "./storedValue.ts";

/** A large store: loaded from the database after the first drawing, written there in chunks. */
export function openChunkedKey<Value>(key: string, fallback: Value): Store<Value> {
  const shared = sharedValue<Value>(fallback, "loading");
  const early: Next<Value>[] = [];
  const write = (value: Value) =>
    shared.state() === "failed"
      ? keepText(key, JSON.stringify(value) ?? "null")
      : scheduleWrite(key, value);

  const set = (next: Next<Value>) => {
    if (shared.state() === "loading") {
      early.push(next);
      return;
    }
    const value = applyNext(next, shared.get());
    shared.put(value);
    write(value);
  };

  const load = async () => {
    await booksAreOurs();
    let value = fallback;
    let state: "loaded" | "failed" = "loaded";
    try {
      const stored = await loadStored(key, fallback);
      if (stored) ({ value } = stored);
    } catch (error) {
      reportStoreError(error);
      reportFailedLoad(key, true);
      state = "failed";
      value = localCopy(key, fallback)?.value ?? fallback;
    }
    const withEarly = early
      .splice(0)
      .reduce<Value>((current, next) => applyNext(next, current), value);
    shared.put(withEarly, state);
    if (withEarly !== value) write(withEarly);
  };

  return {
    ...shared,
    key,
    whenReady: load(),
    set,
    replace: (value) => {
      reportFailedLoad(key, false);
      shared.put(value, "loaded");
      write(value);
    },
  };
}

async function loadStored<Value>(
  key: string,
  fallback: Value,
): Promise<{ value: Value } | undefined> {
  const stored = await loadKey(key);
  if (stored.found) {
    if (stored.value === null) return undefined;
    if (!hasShapeOf(stored.value, fallback)) throw new Error(`shape:${key}`);
    return { value: stored.value };
  }
  const copy = localCopy(key, fallback);
  if (copy) await adopt(key, copy);
  return copy;
}

const localCopy = <Value>(key: string, fallback: Value) => {
  const text = localStore.get(key);
  const parsed = text === null ? undefined : parseStored(text, fallback);
  return parsed && { ...parsed, length: text!.length };
};

/** Moves a copy that was left in the small storage into the database; it goes only when it reads back whole. */
async function adopt(key: string, copy: { value: unknown; length: number }): Promise<void> {
  scheduleWrite(key, copy.value);
  await flushKey(key);
  if (stateOf(key).dirty) return;
  const stored = await loadKey(key);
  if (stored.found && JSON.stringify(stored.value).length === copy.length) localStore.del(key);
}
