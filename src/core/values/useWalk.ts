import { useEffect, useMemo, useState } from "react";

import { prepareFigures } from "./prepareFigures.ts";

/** Goes through many records and can pause after each. */
export interface Walk<Item, Result> {
  note: (record: Item) => void;
  result: () => Result;
}

export function walkThrough<Item, Result>(
  records: readonly Item[],
  { note, result }: Walk<Item, Result>,
): Result {
  records.forEach((record) => note(record));
  return result();
}

const fewRecords = 1000;

/**
 * What a walk through all records finds. A small shop has it at once; in a big one it is undefined first, while the
 * records are read little by little, and later the last answer until the new one is there. Keep `start` the same
 * between drawings.
 */
export function useWalk<Item, Result>(
  records: readonly Item[],
  start: () => Walk<Item, Result>,
): Result | undefined {
  const [late, setLate] = useState<{ result: Result }>();
  const isSmall = records.length <= fewRecords;
  const found = useMemo(
    () => (isSmall ? { result: walkThrough(records, start()) } : undefined),
    [isSmall, records, start],
  );
  useEffect(() => {
    if (isSmall) return undefined;
    const walk = start();
    return prepareFigures(records, walk.note, () => setLate({ result: walk.result() }));
  }, [isSmall, records, start]);
  return (found ?? late)?.result;
}
