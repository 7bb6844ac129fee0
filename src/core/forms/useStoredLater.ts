import { useEffect, useRef, useState } from "react";

import { useBeforeLeaving } from "./useBeforeLeaving.ts";

const pauseMs = 600;

/**
 * For a field that is stored by itself: after a pause in typing, on leaving it, and when its screen or the page closes.
 * Until it is left it shows what was typed, whatever the stored value becomes.
 */
export function useStoredLater(store: (text: string) => void) {
  const [typed, setTyped] = useState<string>();
  const newest = useRef(store);
  const waiting = useRef<{ text: string; timer: ReturnType<typeof setTimeout> }>(undefined);
  useEffect(() => {
    newest.current = store;
  });
  const storeNow = () => {
    if (!waiting.current) return;
    const { text, timer } = waiting.current;
    clearTimeout(timer);
    waiting.current = undefined;
    newest.current(text);
  };
  useEffect(() => storeNow, []);
  useBeforeLeaving(storeNow);
  return {
    typed,
    change: (text: string) => {
      setTyped(text);
      clearTimeout(waiting.current?.timer);
      waiting.current = { text, timer: setTimeout(storeNow, pauseMs) };
    },
    leave: ({ keepsText = false } = {}) => {
      storeNow();
      if (!keepsText) setTyped(undefined);
    },
  };
}
