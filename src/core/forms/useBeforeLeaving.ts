import { useEffect, useRef } from "react";

/**
 * Hands in what is still being typed when the page is closed or put aside. It comes before the device's stores write
 * their last: they listen to the same events, but not in the capture phase.
 */
export function useBeforeLeaving(handIn: () => void): void {
  const newest = useRef(handIn);
  useEffect(() => {
    newest.current = handIn;
  });
  useEffect(() => {
    const run = () => newest.current();
    window.addEventListener("pagehide", run, true);
    document.addEventListener("visibilitychange", run, true);
    return () => {
      window.removeEventListener("pagehide", run, true);
      document.removeEventListener("visibilitychange", run, true);
    };
  }, []);
}
