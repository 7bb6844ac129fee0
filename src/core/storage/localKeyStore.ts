import { keepText, localStore } from "./localStore.ts";
import { textsAreRight } from "./oneWrite.ts";
import { applyNext, sharedValue } from "./sharedValue.ts";
import { reportFailedLoad } from "./storageTrouble.ts";
import type { Next, Store } from "./store.ts";
import { parseStored } from "./storedValue.ts";
import { isTrifle } from "./trifles.ts";

/** Gives what an older version stored all that its screens rely on; the same object when nothing lacks. */
export type Complete<Value> = (stored: Value) => Value;

/** A small store: one JSON text, read at once and written at once. */
export function openLocalKey<Value>(
  key: string,
  fallback: Value,
  complete: Complete<Value> = (value) => value,
): Store<Value> {
  // An unreadable text is put aside before the first write and goes on counting until a restore takes its place.
  const asideKey = `${key}.damaged`;
  let damaged: string | undefined;

  const read = () => {
    const text = localStore.get(key);
    const stored = text === null ? undefined : parseStored(text, fallback);
    damaged = text === null || stored ? undefined : text;
    const isFailed = !isTrifle(key) && (damaged !== undefined || localStore.get(asideKey) !== null);
    reportFailedLoad(key, isFailed);
    return [stored ? complete(stored.value) : fallback, isFailed ? "failed" : "loaded"] as const;
  };
  const shared = sharedValue<Value>(...read());

  const write = (value: Value) => {
    if (damaged !== undefined) {
      // Moved, not copied: a full device has no room for two.
      localStore.del(key);
      localStore.set(asideKey, damaged);
      damaged = undefined;
    }
    keepText(key, JSON.stringify(value) ?? "null");
  };
  const readAgain = async () => {
    if ((await textsAreRight()).has(key)) shared.put(...read());
  };
  return {
    ...shared,
    key,
    whenReady: readAgain(),
    set: (next: Next<Value>) => {
      const value = applyNext(next, shared.get());
      shared.put(value);
      write(value);
    },
    replace: (value) => {
      damaged = undefined;
      localStore.del(asideKey);
      reportFailedLoad(key, false);
      shared.put(value, "loaded");
      write(value);
    },
  };
}
