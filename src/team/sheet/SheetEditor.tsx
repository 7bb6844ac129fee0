import { type ReactNode, useCallback, useEffect, useLayoutEffect, useRef, useState } from "react";

import { useBeforeLeaving } from "../../core/forms/useBeforeLeaving.ts";
import {
  type CellStyle,
  maxCols,
  maxRows,
  type SheetCell,
  type Worksheet,
} from "../../core/records/worksheet.ts";
import { cellKey, parseCellRef } from "./cells.ts";
import { SheetGrid } from "./SheetGrid.tsx";
import { withCellText, withStyle } from "./sheetOps.ts";
import { SheetTools } from "./SheetTools.tsx";

interface SheetEditorProps {
  label: string;
  sheet: Worksheet;
  /** Changes the newest state of this sheet as one step. */
  onChange: (step: (sheet: Worksheet) => Worksheet) => boolean;
  canUndo: boolean;
  onUndo: () => void;
  /** The line below the cells. */
  children: ReactNode;
}

const stepsOfKeys: Partial<Record<string, number>> = { Enter: 1, ArrowDown: 1, ArrowUp: -1 };

/** The bar with the chosen cell's content, the tools, and the cells. */
export function SheetEditor(props: SheetEditorProps) {
  const { label, sheet, onChange, canUndo, onUndo, children } = props;
  const [at, setAt] = useState("A1");
  /** What stands in the bar and isn't stored yet. */
  const [typed, setTyped] = useState<string>();
  const bar = useRef<HTMLInputElement>(null);
  const cell = sheet.cells[at];
  const stored = cell?.v ?? "";
  const isTyped = typed !== undefined && typed !== stored;

  const changeCells = (step: (cells: Worksheet["cells"]) => Worksheet["cells"]) =>
    onChange((newest) => {
      const cells = step(newest.cells);
      return cells === newest.cells ? newest : { ...newest, cells };
    });
  /** False when it could not be stored: it stays in the bar, and the bar at its cell. */
  const commit = (): boolean => {
    if (isTyped && !changeCells((cells) => withCellText(cells, at, typed))) return false;
    setTyped(undefined);
    return true;
  };
  const choose = (key: string) => {
    if (commit()) setAt(key);
  };
  const edit = () => {
    bar.current?.focus();
    bar.current?.select();
  };

  const newest = useRef({ commit, choose, edit, at });
  useLayoutEffect(() => {
    newest.current = { commit, choose, edit, at };
  });
  // Another sheet or section may open without the bar being left.
  useEffect(() => () => void newest.current.commit(), []);
  useBeforeLeaving(() => void commit());
  // One number after the other goes down a column: each takes the place of what its cell held.
  useLayoutEffect(() => {
    if (document.activeElement === bar.current) bar.current?.select();
  }, [at]);

  const onPick = useCallback((key: string) => {
    const { at: before, choose: pick, edit: write } = newest.current;
    pick(key);
    // On a phone the keyboard comes with the second touch: the first may mean a colour.
    if (key === before || matchMedia("(pointer: fine)").matches) write();
  }, []);
  const onMove = useCallback((key: string) => newest.current.choose(key), []);
  const onEdit = useCallback(() => newest.current.edit(), []);

  const style = (patch: CellStyle) =>
    void changeCells((cells) => ({ ...cells, [at]: withStyle(cells[at], patch) }));

  return (
    <section className="tx-work" aria-label={label}>
      <label className="tx-formula ac-noprint">
        <b>{at}</b>
        <i aria-hidden="true">fx</i>
        <input
          ref={bar}
          aria-label="محتوى الخلية"
          placeholder="اكتب قيمة أو معادلة زي =SUM(B2:B9)"
          autoComplete="off"
          enterKeyHint="enter"
          value={typed ?? stored}
          onChange={(event) => setTyped(event.target.value)}
          onBlur={commit}
          onKeyDown={(event) => {
            const rows = stepsOfKeys[event.key];
            if (!rows || event.nativeEvent.isComposing) return;
            event.preventDefault();
            const place = parseCellRef(at)!;
            const r = place.r + rows;
            if (r >= 0 && r < sheet.rows) choose(cellKey({ ...place, r }));
            else if (commit()) event.currentTarget.select();
          }}
        />
      </label>
      <SheetTools
        style={cell?.s ?? {}}
        onStyle={style}
        canUndo={canUndo || isTyped}
        onUndo={onUndo}
        onRows={() =>
          void onChange((sheetNow) => grown(sheetNow, "rows", sheetNow.rows + 5, maxRows))
        }
        onColumn={() =>
          void onChange((sheetNow) => grown(sheetNow, "cols", sheetNow.cols + 1, maxCols))
        }
        onClear={() => {
          if (changeCells((cells) => withoutCell(cells, at))) setTyped(undefined);
        }}
      />
      <SheetGrid sheet={sheet} at={at} onPick={onPick} onMove={onMove} onEdit={onEdit} />
      {children}
    </section>
  );
}

const grown = (sheet: Worksheet, field: "rows" | "cols", size: number, limit: number) =>
  sheet[field] >= limit ? sheet : { ...sheet, [field]: Math.min(size, limit) };

function withoutCell(cells: Record<string, SheetCell>, key: string): Record<string, SheetCell> {
  if (!cells[key]) return cells;
  const { [key]: _, ...rest } = cells;
  return rest;
}
