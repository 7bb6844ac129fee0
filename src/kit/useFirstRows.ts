import { useDeferredValue } from "react";

/** So many rows fill a screen. */
const FIRST = 15;

/**
 * The rows to draw: a list that is opened shows what fills the screen, and all others a moment later, so that nobody
 * waits for what lies below. A list that is there already (`isOpening` false) stays whole.
 */
export function useFirstRows<Item>(items: readonly Item[], isOpening = true): readonly Item[] {
  const isWhole = useDeferredValue(true, !isOpening);
  return isWhole ? items : items.slice(0, FIRST);
}
