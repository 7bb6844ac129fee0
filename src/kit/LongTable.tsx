import { type CSSProperties, memo, type ReactNode, useMemo } from "react";

import { inBlocks } from "./blocks.ts";
import { classes } from "./classes.ts";
import { useFirstRows } from "./useFirstRows.ts";
import { useNearScreen } from "./useNearScreen.ts";

/**
 * What a cell is, and so where a phone's card shows it: "text" heads the card with the first "key" that isn't blank
 * beside it, "bal" stands below that, "no" is left out.
 */
type CellKind = "no" | "text" | "state" | "field" | "act" | Figure;
type Figure = "date" | "sum" | "key" | "bal" | "qty" | "price";

const figures: ReadonlySet<string> = new Set<Figure>(["date", "sum", "key", "bal", "qty", "price"]);

export interface LongColumn<Item> {
  title: string;
  kind: CellKind;
  /** Its share of a wide screen, as in a grid: it stays while the list is filtered. */
  width?: string | undefined;
  cell: (item: Item, index: number) => ReactNode;
  /** Stands small below the cell. */
  note?: ((item: Item) => ReactNode) | undefined;
  /** What a phone's card calls the figure, where that is not the title. */
  label?: string | undefined;
  className?: string | undefined;
}

interface LongTableProps<Item> {
  label: string;
  className?: string | undefined;
  /** Keep them the same between drawings, as all functions here: unchanged blocks are not drawn again. */
  columns: readonly LongColumn<Item>[];
  items: readonly Item[];
  keyOf: (item: Item, index: number) => string | number;
  rowClass?: ((item: Item) => string | undefined) | undefined;
  /** The row is pressed anywhere; its "text" is the button. */
  onOpen?: ((item: Item) => void) | undefined;
  /** The row with this key is marked, and the panel stands below it. */
  openKey?: string | undefined;
  panel?: ReactNode;
  /** Cells of a line above all others, such as what was brought forward, and of the totals. */
  top?: readonly ReactNode[] | undefined;
  foot?: readonly ReactNode[] | undefined;
  /** Shows this block of fifty alone; paper has them all. */
  page?: number | undefined;
  /** Shows so many rows from the end alone; paper has them all. */
  last?: number | undefined;
}

/** A table of any length: its blocks wait empty until they come near the screen or the page is printed. */
export const LongTable = <Item,>(props: LongTableProps<Item>) => {
  const { label, className, columns, items, openKey, panel, top, foot, page, last } = props;
  const { keyOf, rowClass, onOpen } = props;
  const blocks = useMemo(() => {
    if (last === undefined || last >= items.length) return inBlocks(items);
    const start = items.length - last;
    return [...inBlocks(items.slice(0, start)), { start, items: items.slice(start) }];
  }, [items, last]);
  const shown = page ?? (last === undefined ? undefined : blocks.length - 1);
  const widths = columns.map(({ width }) => width).filter(Boolean);
  return (
    <table
      className={classes("tx-table", widths.length > 0 && "is-long", className)}
      aria-label={label}
      style={{ "--columns": widths.join(" ") } as CSSProperties}
    >
      <thead>
        <tr>
          {columns.map(({ title, kind }) =>
            kind === "act" ? (
              <th key={title} scope="col" aria-label={title} />
            ) : (
              <th
                key={title}
                scope="col"
                className={figures.has(kind) ? "is-sum" : undefined}
                data-nolang={kind === "no" ? "1" : undefined}
              >
                {title}
              </th>
            ),
          )}
        </tr>
      </thead>
      {top && (
        <tbody className="is-total">
          <Line columns={columns} cells={top} />
        </tbody>
      )}
      {blocks.map(({ start, items: rows }, index) => {
        const isOpen =
          Boolean(openKey) && rows.some((row, at) => keyOf(row, start + at) === openKey);
        return (
          <Block
            key={start}
            {...({ start, rows, columns, keyOf, rowClass, onOpen } as Omit<BlockProps, "isShown">)}
            isShown={shown === undefined ? undefined : shown === index}
            openKey={isOpen ? openKey : undefined}
            panel={isOpen && panel}
          />
        );
      })}
      {foot && (
        <tfoot className="is-total">
          <Line columns={columns} cells={foot} />
        </tfoot>
      )}
    </table>
  );
};

type Shared = "columns" | "keyOf" | "rowClass" | "onOpen" | "openKey" | "panel";

interface BlockProps extends Pick<LongTableProps<unknown>, Shared> {
  start: number;
  rows: readonly unknown[];
  /** Where only a part of the table is shown: whether it is this one. */
  isShown: boolean | undefined;
}

const Block = memo(
  function Block(props: BlockProps) {
    const { start, rows, isShown, columns, keyOf, rowClass, onOpen, openKey, panel } = props;
    const [isNear, element] = useNearScreen<HTMLTableSectionElement>(
      start === 0 && isShown !== false,
    );
    const isDrawn = isNear || isShown;
    const firstRows = useFirstRows(rows, start === 0);
    return (
      <tbody
        ref={element}
        className={
          classes(
            !isDrawn && "is-waiting",
            firstRows.length < rows.length && "is-opening",
            isShown === false && "is-other-page",
          ) || undefined
        }
        style={{ "--rows": rows.length } as CSSProperties}
      >
        {isDrawn &&
          firstRows.map((row, at) => {
            const index = start + at;
            const key = keyOf(row, index);
            const cells = columns.map(({ cell }) => cell(row, index));
            const line = (
              <Line
                key={key}
                columns={columns}
                cells={cells}
                item={row}
                className={rowClass?.(row)}
                onOpen={onOpen}
              />
            );
            if (key !== openKey) return line;
            return [
              line,
              <tr key="panel" className="is-panel">
                <td colSpan={columns.length}>{panel}</td>
              </tr>,
            ];
          })}
      </tbody>
    );
  },
  ({ rows: before, ...old }, { rows: after, ...next }) =>
    before.length === after.length &&
    before.every((row, index) => isSame(row, after[index])) &&
    isSame(old, next),
);

/** Lines with their balances are made anew whenever one of them changes. */
function isSame(before: unknown, after: unknown): boolean {
  if (before === after) return true;
  if (typeof before !== "object" || typeof after !== "object" || !before || !after) return false;
  const old = Object.entries(before);
  return (
    old.length === Object.keys(after).length &&
    old.every(([key, value]) => value === (after as Record<string, unknown>)[key])
  );
}

interface LineProps extends Pick<LongTableProps<unknown>, "onOpen"> {
  columns: readonly LongColumn<unknown>[] | readonly LongColumn<never>[];
  cells: readonly ReactNode[];
  item?: unknown;
  className?: string | undefined;
}

function Line({ columns, cells, item, className, onOpen }: LineProps) {
  const key = columns.findIndex(
    ({ kind }, place) => kind === "key" && !isBlank(cells[place]) && cells[place] !== "-",
  );
  return (
    <tr className={classes(onOpen && "is-open", className) || undefined}>
      {(columns as readonly LongColumn<unknown>[]).map((column, place) => {
        const content = cells[place];
        const kind = column.kind === "key" && place !== key ? "sum" : column.kind;
        const isFigure = figures.has(kind);
        const isText = typeof content === "string" || typeof content === "number";
        return (
          <td
            key={column.title}
            className={classes(
              isFigure && "is-sum",
              !isBlank(content) && kind !== "sum" && `is-${kind}`,
              kind === "no" && "tx-soft",
              content === "-" && "is-none",
              column.className,
            )}
            data-l={isFigure && !isBlank(content) ? (column.label ?? column.title) : undefined}
          >
            {kind === "text" && onOpen && !isBlank(content) ? (
              <button type="button" className="tx-textbtn" onClick={() => onOpen(item)}>
                {content}
              </button>
            ) : isFigure && isText && content !== "" ? (
              <bdi className="tx-n">{content}</bdi>
            ) : (
              content
            )}
            {item !== undefined && column.note?.(item)}
          </td>
        );
      })}
    </tr>
  );
}

/** A blank cell stays wholly empty, so that a card on the phone can leave it out. */
const isBlank = (content: ReactNode) =>
  content === undefined || content === null || content === false || content === "";
