/** Rows that are drawn together: the browser skips the blocks that are out of sight. */
const BLOCK = 50;

export function inBlocks<Item>(items: readonly Item[]): { start: number; items: Item[] }[] {
  return Array.from({ length: Math.ceil(items.length / BLOCK) }, (_, block) => ({
    start: block * BLOCK,
    items: items.slice(block * BLOCK, (block + 1) * BLOCK),
  }));
}
