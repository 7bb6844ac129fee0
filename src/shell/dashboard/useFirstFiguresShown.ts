import { startTransition, useEffect, useState } from "react";

let wereShown = false;

/**
 * False in the first drawing after the start: what has to read all ledgers waits until the first figures stand on the
 * screen. Later it is remembered, and the dashboard comes whole.
 */
export function useFirstFiguresShown(): boolean {
  const [areShown, setShown] = useState(wereShown);
  useEffect(() => {
    if (areShown) return undefined;
    let timer = 0;
    const frame = requestAnimationFrame(() => {
      timer = window.setTimeout(() => {
        wereShown = true;
        startTransition(() => setShown(true));
      });
    });
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(timer);
    };
  }, [areShown]);
  return areShown;
}
