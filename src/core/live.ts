import { useSyncExternalStore } from "react";

/** A value that components follow and that later code reads fresh. */
export interface Readable<Value> {
  get: () => Value;
  subscribe: (listener: () => void) => () => void;
}

export interface Live<Value> extends Readable<Value> {
  set: (next: Value) => void;
}

/** A value of this page run: shared like a stored one, but kept nowhere. */
export function live<Value>(initial: Value): Live<Value> {
  let current = initial;
  const listeners = new Set<() => void>();
  return {
    get: () => current,
    set: (next) => {
      if (Object.is(next, current)) return;
      current = next;
      for (const listener of listeners) listener();
    },
    subscribe: (listener) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

const ofUser: (() => void)[] = [];

/** A value that belongs to who is logged in: what he looks for, has open or is typing. */
export function liveOfUser<Value>(initial: Value): Live<Value> {
  const value = live(initial);
  ofUser.push(() => value.set(initial));
  return value;
}

/** Whoever logs in next finds nothing of the last one's. */
export const forgetUserValues = () => ofUser.forEach((forget) => forget());

/** The newest value, drawing again only when it changes. */
export const useLive = <Value>({ subscribe, get }: Readable<Value>) =>
  useSyncExternalStore(subscribe, get);
