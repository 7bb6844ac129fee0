import {
  type CSSProperties,
  type KeyboardEvent,
  memo,
  type MouseEvent,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
} from "react";

import type { CellStyle, Worksheet } from "../../core/records/worksheet.ts";
import { inBlocks } from "../../kit/blocks.ts";
import { classes } from "../../kit/classes.ts";
import { useNearScreen } from "../../kit/useNearScreen.ts";
import { isHexColor, isPale } from "../../settings/appearance/colours.ts";
import {
  cellKey,
  type CellPlace,
  type CellValue,
  columnName,
  formatCellValue,
  parseCellRef,
} from "./cells.ts";
import { sheetEvaluator } from "./sheetEvaluator.ts";

interface SheetGridProps {
  sheet: Worksheet;
  /** The chosen cell, "B2". */
  at: string;
  /** A cell was pressed. Keep these the same: the grid is drawn again only when a cell changed. */
  onPick: (key: string) => void;
  /** The arrow keys lead to a cell. */
  onMove: (key: string) => void;
  /** The chosen cell is to be written in. */
  onEdit: () => void;
}

const usualWidth = 84;
/** A screen that loses so much at once has got a keyboard. */
const keyboardHeight = 120;
const fewestRowsHeight = 96;

const arrows: Partial<Record<string, CellPlace>> = {
  ArrowLeft: { c: -1, r: 0 },
  ArrowRight: { c: 1, r: 0 },
  ArrowUp: { c: 0, r: -1 },
  ArrowDown: { c: 0, r: 1 },
};

export const SheetGrid = memo(function SheetGrid(props: SheetGridProps) {
  const { sheet, at, onPick, onMove, onEdit } = props;
  const { rows, cols, cw } = sheet;
  const valueOf = useMemo(() => sheetEvaluator(sheet), [sheet]);
  const columns = useMemo(() => Array.from({ length: cols }, (_, c) => columnName(c)), [cols]);
  const blocks = useMemo(() => inBlocks(Array.from({ length: rows }, (_, r) => r)), [rows]);
  const place = parseCellRef(at)!;
  const scroller = useRef<HTMLDivElement>(null);

  useLayoutEffect(() => {
    const chosen = scroller.current && showChosen(scroller.current);
    if (scroller.current?.contains(document.activeElement)) chosen?.focus({ preventScroll: true });
  }, [at]);
  useEffect(() => {
    const screen = visualViewport;
    let before = screen?.height ?? 0;
    const onResize = () => {
      const lost = before - (before = screen?.height ?? 0);
      const cells = scroller.current!;
      const work = cells.parentElement!;
      if (lost < -keyboardHeight) cells.style.maxBlockSize = "";
      if (lost < keyboardHeight || !work.contains(document.activeElement)) return;
      // What is left of the screen belongs to the bar and the cells.
      work.scrollIntoView({ block: "start" });
      const room = screenEnd() - cells.getBoundingClientRect().top;
      cells.style.maxBlockSize = `${Math.max(room, fewestRowsHeight)}px`;
      showChosen(cells);
    };
    screen?.addEventListener("resize", onResize);
    return () => screen?.removeEventListener("resize", onResize);
  }, []);

  const onClick = (event: MouseEvent) => {
    const cell = (event.target as Element).closest("td");
    const row = cell?.parentElement?.dataset.row;
    if (cell && row) onPick(cellKey({ c: cell.cellIndex - 1, r: Number(row) }));
  };
  const onKeyDown = (event: KeyboardEvent) => {
    const way = arrows[event.key];
    if (event.key === "Enter" || event.key === "F2") onEdit();
    else if (way && !event.altKey) {
      const next = { c: place.c + way.c, r: place.r + way.r };
      const isInside = next.c >= 0 && next.c < cols && next.r >= 0 && next.r < rows;
      if (isInside) onMove(cellKey(next));
    } else return;
    event.preventDefault();
  };

  return (
    <div ref={scroller} className="tx-cells" data-nolang="1">
      {/* A table whose cells are chosen is a grid. */}
      {/* oxlint-disable-next-line jsx-a11y/no-noninteractive-element-to-interactive-role */}
      <table role="grid" onClick={onClick} onKeyDown={onKeyDown}>
        <colgroup>
          <col className="is-number" />
          {columns.map((name) => (
            <col key={name} style={{ "--wide": widthOf(cw?.[name]) } as CSSProperties} />
          ))}
        </colgroup>
        <thead>
          <tr>
            <td className="is-corner" aria-hidden="true" />
            {columns.map((name, c) => (
              <th key={name} scope="col" className={c === place.c ? "is-at" : undefined}>
                {name}
              </th>
            ))}
          </tr>
        </thead>
        {blocks.map(({ start, items }) => (
          <Block
            key={start}
            start={start}
            count={items.length}
            sheet={sheet}
            valueOf={valueOf}
            chosen={place.r >= start && place.r < start + items.length ? at : ""}
          />
        ))}
      </table>
    </div>
  );
});

const widthOf = (width = usualWidth) => Math.min(Math.max(width, 40), 400);

interface BlockProps {
  start: number;
  count: number;
  sheet: Worksheet;
  valueOf: (key: string) => CellValue;
  /** The chosen cell, where it is one of these. */
  chosen: string;
}

/** Fifty rows, which wait until they come into sight: only then their values are worked out. */
const Block = memo(function Block({ start, count, sheet, valueOf, chosen }: BlockProps) {
  const [isNear, element] = useNearScreen<HTMLTableSectionElement>(start === 0);
  const place = parseCellRef(chosen);
  const isDrawn = isNear || place !== null;
  return (
    <tbody
      ref={element}
      className={isDrawn ? undefined : "is-waiting"}
      style={{ "--rows": count } as CSSProperties}
    >
      {isDrawn &&
        Array.from({ length: count }, (_, index) => start + index).map((r) => (
          <Row
            key={r}
            r={r}
            cells={Array.from({ length: sheet.cols }, (__, c) =>
              shownCell(sheet, valueOf, cellKey({ c, r })),
            )}
            chosen={place?.r === r ? place.c : -1}
          />
        ))}
    </tbody>
  );
});

interface ShownCell {
  text: string;
  kind: "is-num" | "is-wrong" | undefined;
  style: CellStyle | undefined;
}

const blank: ShownCell = { text: "", kind: undefined, style: undefined };

function shownCell(sheet: Worksheet, valueOf: BlockProps["valueOf"], key: string): ShownCell {
  const cell = sheet.cells[key];
  if (!cell) return blank;
  if (!cell.v) return { ...blank, style: cell.s };
  const value = valueOf(key);
  const text = formatCellValue(value, cell.s?.nf);
  const isWrong = typeof value === "string" && value.startsWith("#");
  const kind = typeof value === "number" ? "is-num" : isWrong ? "is-wrong" : undefined;
  return { text, kind, style: cell.s };
}

interface RowProps {
  r: number;
  cells: ShownCell[];
  /** The column of the chosen cell, -1 without one. */
  chosen: number;
}

const Row = memo(
  function Row({ r, cells, chosen }: RowProps) {
    return (
      <tr data-row={r}>
        <th scope="row" className={chosen >= 0 ? "is-at" : undefined}>
          {r + 1}
        </th>
        {cells.map(({ text, kind, style }, c) => (
          <td
            key={c}
            className={classes(kind, style?.al && `is-${style.al}`) || undefined}
            style={style && lookOf(style)}
            aria-selected={c === chosen ? true : undefined}
            tabIndex={c === chosen ? 0 : undefined}
          >
            {text}
          </td>
        ))}
      </tr>
    );
  },
  (before, after) =>
    before.chosen === after.chosen &&
    before.cells.length === after.cells.length &&
    before.cells.every((cell, c) => isSameCell(cell, after.cells[c]!)),
);

const isSameCell = (a: ShownCell, b: ShownCell) =>
  a === b || (a.text === b.text && a.kind === b.kind && a.style === b.style);

/** A colour that was chosen for one look has to read in all of them. */
function lookOf({ b, bg, fg }: CellStyle): CSSProperties {
  const ink = isHexColor(fg) ? fg : undefined;
  const ground = isHexColor(bg) ? bg : ink && !isPale(ink) ? "#ffffff" : undefined;
  return {
    fontWeight: b ? 700 : undefined,
    backgroundColor: ground,
    color: ink ?? (ground && (isPale(ground) ? "#1b1b1b" : "#ffffff")),
  };
}

/** A phone's keyboard lies over the lower rows, and some phones put the tab bar on top of it. */
const screenEnd = () =>
  Math.min(
    visualViewport ? visualViewport.offsetTop + visualViewport.height : innerHeight,
    // 0 where a wide screen has none.
    document.querySelector(".tx-tabbar")?.getBoundingClientRect().top || Infinity,
  );

/** Moves the cells alone: the page and the bar above them stay where they are. */
function showChosen(scroller: HTMLElement): HTMLElement | undefined {
  const cell = scroller.querySelector<HTMLElement>('[aria-selected="true"]');
  if (!cell) return undefined;
  const sight = scroller.getBoundingClientRect();
  const { top, bottom, left, right } = cell.getBoundingClientRect();
  const corner = scroller.querySelector(".is-corner")!.getBoundingClientRect();
  const end = Math.min(sight.top + scroller.clientHeight, screenEnd());
  if (top < sight.top + corner.height) scroller.scrollTop -= sight.top + corner.height - top;
  else if (bottom > end) scroller.scrollTop += bottom - end;
  if (left < sight.left + corner.width) scroller.scrollLeft -= sight.left + corner.width - left;
  else if (right > sight.left + scroller.clientWidth)
    scroller.scrollLeft += right - sight.left - scroller.clientWidth;
  return cell;
}
