import { localStore } from "../storage/localStore.ts";

const maxAttempts = 5;
const lockMs = 30_000;

interface Attempts {
  /** Wrong attempts since the last lock, and until when (ms) nothing is accepted. */
  n: number;
  until: number;
}

/**
 * Slows the guessing of a secret: five wrong attempts close the door for 30 seconds. Kept on the device,
 * so that a reload gives no new attempts.
 */
export function attemptLimit(key: string) {
  // Serves alone when the device stores nothing.
  let latest: Attempts = { n: 0, until: 0 };
  const read = () => readAttempts(localStore.get(key)) ?? latest;
  const write = (attempts: Attempts) => {
    latest = attempts;
    if (attempts.n || attempts.until) localStore.set(key, JSON.stringify(attempts));
    else localStore.del(key);
  };
  return {
    /** 0 when an attempt is welcome. */
    secondsLeft(): number {
      const left = read().until - Date.now();
      // A clock that was set back must not lock the owner out for days.
      return left > 0 ? Math.ceil(Math.min(left, lockMs) / 1000) : 0;
    },
    /** Counts a wrong attempt; true when it was the one that closes the door. */
    countWrong(): boolean {
      const n = read().n + 1;
      const isLocked = n >= maxAttempts;
      write(isLocked ? { n: 0, until: Date.now() + lockMs } : { n, until: 0 });
      return isLocked;
    },
    clear: () => write({ n: 0, until: 0 }),
  };
}

function readAttempts(text: string | null): Attempts | undefined {
  try {
    const { n, until } = JSON.parse(text ?? "") as Attempts;
    return Number.isFinite(n) && Number.isFinite(until) ? { n, until } : undefined;
  } catch {
    return undefined; // nothing was counted yet
  }
}

export const lockedText = "محاولات كتير غلط. استنى 30 ثانية.";
