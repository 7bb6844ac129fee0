import { keepText, localStore } from "./localStore.ts";
import { applyNext, sharedValue } from "./sharedValue.ts";
import { reportFailedLoad } from "./storageTrouble.ts";
import type { Next, Store } from "./store.ts";
import { parseStored } from "./storedValue.ts";

/** A small store: one JSON text, read at once and written at once. */
export function openLocalKey<Value>(key: string, fallback: Value): Store<Value> {
  const text = localStore.get(key);
  const stored = text === null ? undefined : parseStored(text, fallback);
  const isDamaged = text !== null && !stored;
  // An unreadable text is put aside before the first write and goes on counting until a restore takes its place.
  const asideKey = `${key}.damaged`;
  const isFailed = isDamaged || localStore.get(asideKey) !== null;
  if (isFailed) reportFailedLoad(key, true);
  let mustPutAside = isDamaged;
  const shared = sharedValue<Value>(
    stored ? stored.value : fallback,
    isFailed ? "failed" : "loaded",
  );

  const write = (value: Value) => {
    if (mustPutAside) {
      // Moved, not copied: a full device has no room for two.
      localStore.del(key);
      localStore.set(asideKey, text!);
      mustPutAside = false;
    }
    keepText(key, JSON.stringify(value) ?? "null");
  };
  return {
    ...shared,
    key,
    whenReady: Promise.resolve(),
    set: (next: Next<Value>) => {
      const value = applyNext(next, shared.get());
      shared.put(value);
      write(value);
    },
    replace: (value) => {
      mustPutAside = false;
      localStore.del(asideKey);
      reportFailedLoad(key, false);
      shared.put(value, "loaded");
      write(value);
    },
  };
}
