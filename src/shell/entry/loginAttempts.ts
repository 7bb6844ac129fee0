import { useEffect, useState } from "react";

import { attemptLimit, lockedText } from "../../core/access/attemptLimit.ts";

export const loginAttempts = attemptLimit("acct.login.tries.v1");

/** Counts a wrong password, code or user, and says so; the fifth is told that it must wait. */
export const wrongAttempt = (text: string) => (loginAttempts.countWrong() ? lockedText : text);

/** Seconds until the next attempt is welcome, counting down on the screen. */
export function useLockSeconds(): number {
  const [tick, setTick] = useState(0);
  const left = loginAttempts.secondsLeft();
  useEffect(() => {
    if (left === 0) return;
    const timer = setTimeout(() => setTick(tick + 1), 1000);
    return () => clearTimeout(timer);
  }, [left, tick]);
  return left;
}
