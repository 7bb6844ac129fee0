import { useEffect, useRef } from "react";

import { backStack } from "./backStack.ts";

/** While `isOpen`, the back button closes this dialog, panel or view first, by the newest `close`. */
export function useBackClose(isOpen: boolean, close: () => void): void {
  const newest = useRef(close);
  useEffect(() => {
    newest.current = close;
  });
  useEffect(() => {
    if (!isOpen) return;
    const entry = backStack.push(() => newest.current());
    return () => backStack.remove(entry);
  }, [isOpen]);
}
