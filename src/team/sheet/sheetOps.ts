import { isRecord } from "../../core/records/complete.ts";
import {
  type CellStyle,
  maxCols,
  maxRows,
  type SheetCell,
  within,
  type Workbook,
  type Worksheet,
} from "../../core/records/worksheet.ts";
import type { NewId } from "../../core/values/ids.ts";
import { isHexColor } from "../../settings/appearance/colours.ts";
import {
  type CellBox,
  cellKey,
  columnIndex,
  columnName,
  parseCellRef,
  parseRange,
} from "./cells.ts";

/** One step that changes a workbook. It may come from the AI: every field may be anything. */
export interface SheetOp {
  op: "sheet" | "rename" | "resize" | "set" | "style" | "clear" | "width";
  name?: unknown;
  rows?: unknown;
  cols?: unknown;
  cell?: unknown;
  range?: unknown;
  v?: unknown;
  b?: unknown;
  bg?: unknown;
  fg?: unknown;
  al?: unknown;
  nf?: unknown;
  col?: unknown;
  w?: unknown;
}

export interface SheetOpsResult {
  book: Workbook;
  /** How many were applied, and how many ignored. */
  n: number;
  bad: number;
  /** The sheet on which the last one worked. */
  sid: string;
}

/** What new sheets need: ids, the time, and the language in which they get their names. */
export interface SheetMoment {
  now: Date;
  newId: NewId;
  say: (text: string) => string;
}

const mostOps = 600;
const mostLetters = 500;
const mostNameLetters = 30;

export const newSheet = (newId: NewId, name: string, rows = 30, cols = 8): Worksheet => ({
  id: newId("sh"),
  name,
  rows,
  cols,
  cells: {},
});

/** The name of the sheet that would be the next one. */
export const nextSheetName = ({ sheets }: Workbook, say: SheetMoment["say"]) =>
  say(`ورقة ${sheets.length + 1}`);

/** The cells with another text in one of them; a cell of which nothing is left goes. */
export function withCellText(
  cells: Worksheet["cells"],
  key: string,
  text: string,
): Worksheet["cells"] {
  const style = cells[key]?.s;
  if (text !== "" || style) return { ...cells, [key]: { v: text, ...(style && { s: style }) } };
  const { [key]: _, ...rest } = cells;
  return rest;
}

/** A sheet under change: copied once, however many steps follow. Its cells are replaced, never changed in place. */
type Draft = Worksheet & { cw: Record<string, number> };

/** Applies what can be applied; what is malformed or out of bounds is counted and changes nothing. */
export function applySheetOps(
  book: Workbook,
  sheetId: string,
  ops: readonly unknown[],
  { now, newId, say }: SheetMoment,
): SheetOpsResult {
  const sheets = [...book.sheets];
  const drafts = new Set<Worksheet>();
  let current = Math.max(
    sheets.findIndex(({ id }) => id === sheetId),
    0,
  );
  const draft = (): Draft => {
    const sheet = sheets[current]!;
    if (drafts.has(sheet)) return sheet as Draft;
    const copy = { ...sheet, cells: { ...sheet.cells }, cw: { ...sheet.cw } };
    drafts.add(copy);
    sheets[current] = copy;
    return copy;
  };

  let bad = 0;
  const taken = ops.slice(0, mostOps);
  for (const op of taken) {
    if (!isRecord(op)) bad++;
    else if (op.op === "sheet") {
      const name = textOf(op.name) || nextSheetName({ ...book, sheets }, say);
      current = sheets.push(newSheet(newId, name.slice(0, mostNameLetters))) - 1;
    } else if (!applyOp(draft(), op as unknown as SheetOp)) bad++;
  }
  return {
    book: { ...book, ts: now.getTime(), sheets },
    n: taken.length - bad,
    bad,
    sid: sheets[current]!.id,
  };
}

/** False, and nothing changed, for a step that can't be done. */
function applyOp(sheet: Draft, op: SheetOp): boolean {
  switch (op.op) {
    case "rename":
      sheet.name = (textOf(op.name) || sheet.name).slice(0, mostNameLetters);
      return true;
    case "resize":
      sheet.rows = within(Number(op.rows) || sheet.rows, maxRows);
      sheet.cols = within(Number(op.cols) || sheet.cols, maxCols);
      return true;
    case "set":
      return setCell(sheet, op);
    case "style":
      return styleCells(sheet, op);
    case "clear": {
      const box = boxIn(op);
      if (box) for (const key of keysIn(box)) delete sheet.cells[key];
      return Boolean(box);
    }
    case "width": {
      const letters = textOf(op.col) || "A";
      if (!/^[a-z]{1,2}$/i.test(letters) || columnIndex(letters) >= maxCols) return false;
      sheet.cw[letters.toUpperCase()] = Math.min(Math.max(Number(op.w) || 90, 40), 400);
      return true;
    }
    case "sheet": // not a change of a sheet
    default:
      return false;
  }
}

function setCell(sheet: Draft, { cell, v }: SheetOp): boolean {
  const place = parseCellRef(textOf(cell) ?? "");
  const text = textOf(v ?? "");
  if (!place || !isWithin({ c1: place.c, r1: place.r, c2: place.c, r2: place.r })) return false;
  if (text === undefined) return false;
  // Half a formula may still be one, with another sum.
  if (text.length > mostLetters && text.trimStart().startsWith("=")) return false;
  growTo(sheet, place.c, place.r);
  const key = cellKey(place);
  const style = sheet.cells[key]?.s;
  if (text === "" && !style) delete sheet.cells[key];
  else sheet.cells[key] = { v: text.slice(0, mostLetters), ...(style && { s: style }) };
  return true;
}

function styleCells(sheet: Draft, op: SheetOp): boolean {
  const box = boxIn(op);
  if (!box) return false;
  growTo(sheet, box.c2, box.r2);
  const style = styleOf(op);
  for (const key of keysIn(box)) sheet.cells[key] = withStyle(sheet.cells[key], style);
  return true;
}

export const withStyle = (cell: SheetCell | undefined, style: CellStyle): SheetCell => ({
  ...cell,
  s: { ...cell?.s, ...style },
});

/** The fields that can be used; the others are left out. */
function styleOf(op: SheetOp): CellStyle {
  const { bg, fg, al, nf } = op;
  return {
    ...("b" in op && { b: op.b ? 1 : 0 }),
    ...(isHexColor(bg) && { bg }),
    ...(isHexColor(fg) && { fg }),
    ...((al === "l" || al === "c" || al === "r") && { al }),
    ...((nf === "n" || nf === "m" || nf === "p" || nf === "t") && { nf }),
  };
}

/** A field as a text; undefined for what is none, such as a list. */
const textOf = (value: unknown): string | undefined =>
  typeof value === "string" || typeof value === "number" || typeof value === "boolean"
    ? String(value)
    : undefined;

function boxIn({ range, cell }: SheetOp): CellBox | undefined {
  const box = parseRange(textOf(range ?? cell) ?? "");
  return box && isWithin(box) ? box : undefined;
}

const isWithin = ({ c2, r1, r2 }: CellBox) => r1 >= 0 && r2 < maxRows && c2 < maxCols;

function growTo(sheet: Draft, c: number, r: number): void {
  sheet.cols = Math.max(sheet.cols, c + 1);
  sheet.rows = Math.max(sheet.rows, r + 1);
}

function* keysIn({ c1, r1, c2, r2 }: CellBox) {
  for (let c = c1; c <= c2; c++) {
    const name = columnName(c);
    for (let r = r1; r <= r2; r++) yield `${name}${r + 1}`;
  }
}
