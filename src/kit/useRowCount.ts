import { useLayoutEffect, useState } from "react";

import { onWholePage } from "./useNearScreen.ts";

/**
 * `useState` for how many rows of a list stand on the screen. Whoever gets it on paper or as a file gets them all, or `most`
 * where a phone could not draw them.
 */
export function useRowCount(first: number, most = Infinity) {
  const [count, setCount] = useState(first);
  useLayoutEffect(() => onWholePage(() => setCount((count) => Math.max(count, most))), [most]);
  return [count, setCount] as const;
}
