import { useSyncExternalStore } from "react";

import { isoDate, startOfDay } from "./dates.ts";

const lookMs = 30_000;

/** Today as 2026-03-05, drawn again when a new day begins: a phone lies open overnight. */
export const useToday = () => useSyncExternalStore(subscribe, () => isoDate(new Date()));

/** Today's midnight, ms. */
export function useStartOfDay(): number {
  useToday();
  return startOfDay(new Date()).getTime();
}

function subscribe(look: () => void): () => void {
  // One timer until midnight would come late after the device has slept.
  const timer = setInterval(look, lookMs);
  document.addEventListener("visibilitychange", look);
  return () => {
    clearInterval(timer);
    document.removeEventListener("visibilitychange", look);
  };
}
