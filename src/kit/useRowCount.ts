import { useLayoutEffect, useState } from "react";

import { onWholePage } from "./useNearScreen.ts";

/** `useState` for how many rows of a list stand on the screen. Whoever gets it on paper or as a file gets them all. */
export function useRowCount(first: number) {
  const [count, setCount] = useState(first);
  useLayoutEffect(() => onWholePage(() => setCount(Infinity)), []);
  return [count, setCount] as const;
}
