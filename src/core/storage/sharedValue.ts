import type { Next, StoreState } from "./store.ts";

/** A value and its state, told to listeners together. */
export function sharedValue<Value>(initial: Value, initialState: StoreState) {
  let value = initial;
  let state = initialState;
  const listeners = new Set<() => void>();
  return {
    get: () => value,
    state: () => state,
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    put: (newValue: Value, newState = state) => {
      if (Object.is(newValue, value) && newState === state) return;
      value = newValue;
      state = newState;
      for (const listener of listeners) listener();
    },
  };
}

export const applyNext = <Value>(next: Next<Value>, current: Value): Value =>
  typeof next === "function" ? (next as (current: Value) => Value)(current) : next;
