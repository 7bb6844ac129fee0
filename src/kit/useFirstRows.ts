import { startTransition, useEffect, useLayoutEffect, useState } from "react";

import { onWholePage } from "./useNearScreen.ts";

/** On the way back the browser leads to the place that was left, and the page must be long enough for it. */
const isGoingBack = () => window.event?.type === "popstate";

/** So many fill a screen: a phone's rows are higher, and its bars and the list's own head take their part. */
const screenful = screen.width < 768 ? 10 : 15;

/**
 * The rows to draw: a list that is opened shows what fills the screen, and all others in two further steps, so that
 * nobody waits for what lies below. One that was there before (`isOpening` false) is whole at once.
 */
export function useFirstRows<Item>(
  items: readonly Item[],
  isOpening = true,
  first = screenful,
): readonly Item[] {
  const [drawn, setDrawn] = useState(() => (isOpening && !isGoingBack() ? first : Infinity));
  const isWhole = drawn === Infinity;
  useEffect(() => {
    if (!isWhole)
      startTransition(() => setDrawn(drawn === first ? first * 3 || Infinity : Infinity));
  }, [drawn, isWhole, first]);
  useLayoutEffect(() => (isWhole ? undefined : onWholePage(() => setDrawn(Infinity))), [isWhole]);
  return isWhole ? items : items.slice(0, drawn);
}
