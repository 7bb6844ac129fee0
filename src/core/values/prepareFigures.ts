export const sliceMs = 6;

/**
 * Works a remembered figure out for all records little by little, before somebody waits for it: the first letter of a
 * search would read the names of the whole books. Steps of longer work may come from a generator. Returns the way to stop.
 */
export function prepareFigures<Item>(
  records: Iterable<Item>,
  figureOf: (record: Item) => unknown,
  onDone?: () => void,
): () => void {
  const rest = records[Symbol.iterator]();
  let timer: ReturnType<typeof setTimeout>;
  const work = () => {
    const end = performance.now() + sliceMs;
    do {
      const next = rest.next();
      if (next.done) {
        onDone?.();
        return;
      }
      figureOf(next.value);
    } while (performance.now() < end);
    timer = setTimeout(work);
  };
  timer = setTimeout(work);
  return () => clearTimeout(timer);
}
