/** Rows that are drawn together: the browser skips the blocks that are out of sight. */
const BLOCK = 50;

export function inBlocks<Item>(
  items: readonly Item[],
  size = BLOCK,
): { start: number; items: Item[] }[] {
  return Array.from({ length: Math.ceil(items.length / size) }, (_, block) => ({
    start: block * size,
    items: items.slice(block * size, (block + 1) * size),
  }));
}
