/**
 * The one current value of a stored key. Everybody who uses the key shares it and is redrawn together;
 * code that runs later (timers, answers of a host) reads `get` and so never works on an old drawing.
 */
export interface Store<Value> {
  readonly key: string;
  /** The newest value; the default while the key is loading or holds nothing. */
  get: () => Value;
  /** A function gets the newest value. Before a chunked key has loaded, it is kept and run on the loaded value. */
  set: (next: Next<Value>) => void;
  /**
   * Puts a restored value in the place of records that may be unreadable, and so ends the state "failed".
   * A restore uses this; `set` after a failed load keeps the unreadable records untouched.
   */
  replace: (value: Value) => void;
  /** Returns the way to stop listening. */
  subscribe: (listener: () => void) => () => void;
  state: () => StoreState;
  /** Settles when the load is over, also after a failed one. Never rejects. */
  whenReady: Promise<void>;
}

export type Next<Value> = Value | ((current: Value) => Value);

/** "failed": the stored records could not be read and must not be overwritten, backed up or synchronised. */
export type StoreState = "loading" | "loaded" | "failed";
