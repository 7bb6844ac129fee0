import { useDeferredValue, useLayoutEffect, useState } from "react";

import { onWholePage } from "./useNearScreen.ts";

/** On the way back the browser leads to the place that was left, and the page must be long enough for it. */
const isGoingBack = () => window.event?.type === "popstate";

/**
 * The rows to draw: a list that is opened shows what fills the screen, and all others a moment later, so that nobody
 * waits for what lies below. One that was there before (`isOpening` false) is whole at once.
 */
export function useFirstRows<Item>(
  items: readonly Item[],
  isOpening = true,
  /** So many fill a screen. */
  first = 15,
): readonly Item[] {
  const isSeen = useDeferredValue(true, !isOpening || isGoingBack());
  const [isWanted, setIsWanted] = useState(false);
  const isWhole = isSeen || isWanted;
  useLayoutEffect(() => (isWhole ? undefined : onWholePage(() => setIsWanted(true))), [isWhole]);
  return isWhole ? items : items.slice(0, first);
}
