import { useCallback, useSyncExternalStore } from "react";

import { isoDate, shownDate, startOfDay } from "./dates.ts";

const lookMs = 30_000;

/** Today as 2026-03-05, drawn again when a new day begins: a phone lies open overnight. */
export const useToday = () => useSyncExternalStore(subscribe, () => isoDate(new Date()));

/** Today's midnight, ms. */
export function useStartOfDay(): number {
  useToday();
  return startOfDay(new Date()).getTime();
}

/** `shownDate` of today; another function on the next day, for lists whose rows are drawn once. */
export function useShownDate() {
  const day = useStartOfDay();
  return useCallback(
    (line: Parameters<typeof shownDate>[0]) => shownDate(line, new Date(day)),
    [day],
  );
}

export type ShownDate = ReturnType<typeof useShownDate>;

function subscribe(look: () => void): () => void {
  // One timer until midnight would come late after the device has slept.
  const timer = setInterval(look, lookMs);
  document.addEventListener("visibilitychange", look);
  return () => {
    clearInterval(timer);
    document.removeEventListener("visibilitychange", look);
  };
}
