import { type CSSProperties, memo, type ReactNode } from "react";

import { inBlocks } from "./blocks.ts";

interface LongListProps<Item> {
  items: readonly Item[];
  /** Gives a `Row` or another `li` with its key. Keep the function the same, and unchanged blocks are not drawn again. */
  render: (item: Item, index: number) => ReactNode;
}

/** The whole list stays in the page, for print, export and the browser's search. */
export function LongList<Item>({ items, render }: LongListProps<Item>) {
  return (
    <div className="tx-long">
      {inBlocks(items).map((block) => (
        <Block key={block.start} {...block} render={render as BlockProps["render"]} />
      ))}
    </div>
  );
}

interface BlockProps {
  start: number;
  items: unknown[];
  render: (item: unknown, index: number) => ReactNode;
}

const Block = memo(
  ({ start, items, render }: BlockProps) => (
    <ul className="tx-rows" style={{ "--rows": items.length } as CSSProperties}>
      {items.map((item, index) => render(item, start + index))}
    </ul>
  ),
  (before, after) =>
    before.render === after.render &&
    before.items.length === after.items.length &&
    before.items.every((item, index) => item === after.items[index]),
);
