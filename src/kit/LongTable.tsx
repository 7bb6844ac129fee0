import { type CSSProperties, memo, type ReactNode } from "react";

import { inBlocks } from "./blocks.ts";
import { classes } from "./classes.ts";
import { useNearScreen } from "./useNearScreen.ts";

interface LongTableProps<Item> {
  label: string;
  className?: string | undefined;
  /** Widths of the columns on a wide screen, as a grid template: they stay while the list is filtered. */
  columns: string;
  /** Cells of the heading. */
  head: ReactNode;
  items: readonly Item[];
  /** Gives a `tr` with its key. Keep the function the same, and unchanged blocks are not drawn again. */
  row: (item: Item, index: number) => ReactNode;
  /** Cells of the last line, such as totals. */
  foot?: ReactNode;
}

/** A table of any length: its blocks wait empty until they come near the screen or the page is printed. */
export const LongTable = <Item,>(props: LongTableProps<Item>) => {
  const { label, className, columns, head, items, row, foot } = props;
  return (
    <table
      className={classes("tx-table is-long", className)}
      aria-label={label}
      style={{ "--columns": columns } as CSSProperties}
    >
      <thead>
        <tr>{head}</tr>
      </thead>
      {inBlocks(items).map((block) => (
        <Block key={block.start} {...block} row={row as BlockProps["row"]} />
      ))}
      {foot && (
        <tfoot>
          <tr>{foot}</tr>
        </tfoot>
      )}
    </table>
  );
};

interface BlockProps {
  start: number;
  items: unknown[];
  row: (item: unknown, index: number) => ReactNode;
}

const Block = memo(
  function Block({ start, items, row }: BlockProps) {
    const [isNear, element] = useNearScreen<HTMLTableSectionElement>(start === 0);
    return (
      <tbody
        ref={element}
        className={isNear ? undefined : "is-waiting"}
        style={{ "--rows": items.length } as CSSProperties}
      >
        {isNear && items.map((item, index) => row(item, start + index))}
      </tbody>
    );
  },
  (before, after) =>
    before.row === after.row &&
    before.items.length === after.items.length &&
    before.items.every((item, index) => item === after.items[index]),
);
