import type { Next, Store } from "./store.ts";

/** The store of a key: the same object for everybody who asks. */
export function openStore<Value>(key: string, fallback: Value): Store<Value> {
  throw new Error(`not built yet: ${key} ${String(fallback)}`);
}

/** Value, setter and readiness of a stored key; the setter keeps its identity. */
export function useStoredState<Value>(
  key: string,
  fallback: Value,
): [Value, (next: Next<Value>) => void, { status: "saved"; ready: boolean }] {
  throw new Error(`not built yet: ${key} ${String(fallback)}`);
}
