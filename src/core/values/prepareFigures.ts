export const sliceMs = 6;

/**
 * Works a remembered figure out for all records little by little, before somebody waits for it: the first letter of a
 * search would read the names of the whole books. Returns the way to stop.
 */
export function prepareFigures<Item>(
  records: readonly Item[],
  figureOf: (record: Item) => unknown,
  onDone?: () => void,
): () => void {
  let next = 0;
  let timer: ReturnType<typeof setTimeout>;
  const work = () => {
    const end = performance.now() + sliceMs;
    while (next < records.length && performance.now() < end) figureOf(records[next++]!);
    if (next < records.length) timer = setTimeout(work);
    else onDone?.();
  };
  timer = setTimeout(work);
  return () => clearTimeout(timer);
}
