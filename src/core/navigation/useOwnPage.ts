import { useEffect } from "react";

import { useBackClose } from "./useBackClose.ts";

/**
 * A record that takes the place of its list begins at its top, and closing it leads back to its row. `open` is its id,
 * or whether one is open.
 */
export function useOwnPage(open: string | boolean | undefined, close: () => void): void {
  // First of all: the browser keeps the list's place with this step of its history, and finds it again by itself.
  useBackClose(Boolean(open), close);
  useEffect(() => {
    if (open) scrollTo(0, 0);
  }, [open]);
}
