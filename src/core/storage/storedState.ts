import { useSyncExternalStore } from "react";

import { openChunkedKey } from "./chunkedKeyStore.ts";
import { chunkedKeys } from "./chunkStore.ts";
import { type Complete, openLocalKey } from "./localKeyStore.ts";
import { keepText, localStore } from "./localStore.ts";
import { openProtectedKey, protectedFields } from "./protectedKeyStore.ts";
import { areBooksShut } from "./storageTrouble.ts";
import type { Next, Store } from "./store.ts";
import { whatIsLeft } from "./whatIsLeft.ts";

const opened = new Map<string, Store<unknown>>();

/** The store of a key: the same object for everybody who asks, as whoever asked first has opened it. */
export function openStore<Value>(
  key: string,
  fallback: Value,
  complete?: Complete<Value>,
): Store<Value> {
  let store = opened.get(key);
  if (!store) {
    store = openKey<unknown>(key, fallback, complete as Complete<unknown>);
    opened.set(key, store);
  }
  return store as Store<Value>;
}

/** Stores a small value from a backup under its key; whoever has the key open shows it at once. */
export function keepStored(key: string, value: unknown): void {
  const store = opened.get(key);
  if (store) {
    store.replace(value);
    return;
  }
  localStore.del(`${key}.damaged`);
  keepText(key, JSON.stringify(value));
}

/**
 * Goes on with what is still whole, and with what was entered since, in the place of every store that could not be read:
 * the way out for a user who has no backup to restore. The former records stay on the device, aside.
 */
export async function keepWhatIsLeft(): Promise<void> {
  const failed = [...opened.values()].filter((store) => store.state() === "failed");
  const left = await Promise.all(failed.map(whatIsLeft));
  if (areBooksShut()) return;
  failed.forEach((store, i) => store.replace(left[i]));
}

function openKey<Value>(key: string, fallback: Value, complete?: Complete<Value>): Store<Value> {
  if (chunkedKeys.includes(key)) return openChunkedKey(key, fallback);
  const field = protectedFields[key];
  return field ? openProtectedKey(key, fallback, field) : openLocalKey(key, fallback, complete);
}

export interface HookStatus {
  status: "saved";
  /** The value is the stored one; true after a failed load too. */
  ready: boolean;
}

const ready: HookStatus = { status: "saved", ready: true };
const loading: HookStatus = { status: "saved", ready: false };

/** Value, setter and readiness of an open store; the setter keeps its identity. */
export function useStore<Value>(
  store: Store<Value>,
): [Value, (next: Next<Value>) => void, HookStatus] {
  const value = useSyncExternalStore(store.subscribe, store.get);
  const state = useSyncExternalStore(store.subscribe, store.state);
  return [value, store.set, state === "loading" ? loading : ready];
}

/** The same by key, for a screen that has a store of its own. */
export const useStoredState = <Value>(key: string, fallback: Value) =>
  useStore(openStore(key, fallback));
