/** Work in one piece for longer is felt as a page that hangs. */
const sliceMs = 50;

/**
 * Long work asks `isDue` between its small steps and waits for `rest` when it is: the page then draws, takes touches
 * and lets timers run. A reading that was given up ends there with the reason of its signal.
 */
export interface Pace {
  isDue: () => boolean;
  rest: () => Promise<void>;
}

export function newPace(signal?: AbortSignal): Pace {
  let startedAt = performance.now();
  return {
    isDue: () => performance.now() - startedAt > sliceMs,
    rest: async () => {
      await new Promise((resolve) => setTimeout(resolve));
      signal?.throwIfAborted();
      startedAt = performance.now();
    },
  };
}
