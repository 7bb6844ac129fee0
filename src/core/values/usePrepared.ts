import { useEffect, useState } from "react";

import { prepareFigures, sliceMs } from "./prepareFigures.ts";

/**
 * Whether a remembered figure is known for all records. What a small shop has is read at once; in a big one the screen
 * stands first, and the figures are read little by little. Once known, a changed record is worked out on the way.
 */
export function usePrepared<Item>(
  records: readonly Item[],
  figureOf: (record: Item) => unknown,
): boolean {
  const [known, setKnown] = useState(() => ({
    figureOf: readAtOnce(records, figureOf) ? figureOf : undefined,
  }));
  // Another day has figures of its own.
  const isKnown = known.figureOf === figureOf;
  useEffect(
    () => (isKnown ? undefined : prepareFigures(records, figureOf, () => setKnown({ figureOf }))),
    [isKnown, records, figureOf],
  );
  return isKnown;
}

function readAtOnce<Item>(records: readonly Item[], figureOf: (record: Item) => unknown): boolean {
  const end = performance.now() + sliceMs;
  for (let i = 0; i < records.length; i++) {
    figureOf(records[i]!);
    if (i % 16 === 15 && performance.now() > end) return false;
  }
  return true;
}
