import { type CSSProperties, memo, type ReactNode } from "react";

import { inBlocks } from "./blocks.ts";
import { useFirstRows } from "./useFirstRows.ts";
import { useNearScreen } from "./useNearScreen.ts";

interface LongListProps<Item> {
  items: readonly Item[];
  /** Gives a `Row` or another `li` with its key. Keep the function the same, and unchanged blocks are not drawn again. */
  render: (item: Item, index: number) => ReactNode;
  /** For thousands of rows: blocks are drawn when they come near the screen or the page is printed. */
  waits?: boolean;
}

/** The whole list stays in the page, for print, export and the browser's search. */
export function LongList<Item>({ items, render, waits = false }: LongListProps<Item>) {
  const parts = waits ? inBlocks(items, PART) : [{ start: 0, items: [...items] }];
  return (
    <div className="tx-long">
      {parts.map((part) => (
        <Part key={part.start} {...part} waits={waits} render={render as BlockProps["render"]} />
      ))}
    </div>
  );
}

/** Rows of a part: a hundred thousand sales are a hundred parts, and not two thousand blocks that wait. */
const PART = 1000;
/** Drawn together: a search draws its first block anew at every letter. */
const BLOCK = 25;

interface BlockProps {
  start: number;
  items: unknown[];
  waits: boolean;
  render: (item: unknown, index: number) => ReactNode;
}

const isSameList = (before: BlockProps, after: BlockProps) =>
  before.render === after.render &&
  before.items.length === after.items.length &&
  before.items.every((item, index) => item === after.items[index]);

const Part = memo(function Part({ start, items, waits, render }: BlockProps) {
  const [isNear, element] = useNearScreen<HTMLUListElement>(!waits || start === 0);
  if (!isNear) return <ul ref={element} className="tx-rows is-waiting" style={rowCount(items)} />;
  return inBlocks(items, BLOCK).map((block) => (
    <Block
      key={block.start}
      start={start + block.start}
      items={block.items}
      waits={waits}
      render={render}
    />
  ));
}, isSameList);

const rowCount = ({ length }: unknown[]) => ({ "--rows": length }) as CSSProperties;

const Block = memo(function Block({ start, items, waits, render }: BlockProps) {
  const isFirst = !waits || start === 0;
  const [isNear, element] = useNearScreen<HTMLUListElement>(isFirst);
  const firstRows = useFirstRows(items, isFirst, start === 0 ? undefined : 0);
  const rows = isNear ? firstRows : [];
  const isWhole = rows.length === items.length;
  return (
    <ul
      ref={element}
      className={isWhole ? "tx-rows" : "tx-rows is-waiting"}
      style={rowCount(items)}
    >
      {rows.map((item, index) => render(item, start + index))}
    </ul>
  );
}, isSameList);
