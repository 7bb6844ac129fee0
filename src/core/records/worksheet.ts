import type { Sample } from "./complete.ts";

/** A file of the worksheet tool. Its sheets are in the order of their tabs; there is at least one. */
export interface Workbook {
  /** Starts "wb-". */
  id: string;
  name: string;
  /** Last changed, ms. */
  ts: number;
  sheets: Worksheet[];
}

export interface Worksheet {
  /** Starts "sh-". */
  id: string;
  name: string;
  /** Shown: 1 to `maxRows`, 1 to `maxCols`. Cells beyond them stay, and formulas read them. */
  rows: number;
  cols: number;
  /** By "C14". Only cells with a value or a style are here. */
  cells: Record<string, SheetCell>;
  /** Widths in pixels by column letters. */
  cw?: Record<string, number>;
}

export interface SheetCell {
  /** As typed: a plain value, or a formula that begins with "=". */
  v?: string;
  s?: CellStyle;
}

export interface CellStyle {
  /** Bold. */
  b?: 1 | 0;
  /** Background and text, "#1f6b4f". */
  bg?: string;
  fg?: string;
  /** Left, centred, right. */
  al?: "l" | "c" | "r";
  /** Number, money with two decimals, percent, plain. */
  nf?: "n" | "m" | "p" | "t";
}

export const maxRows = 500;
/** A to BH. */
export const maxCols = 60;

export const workbookSample = {
  id: "",
  name: "",
  ts: 0,
  sheets: [
    {
      id: "",
      name: "",
      rows: 30,
      cols: 8,
      cells: {
        "*": { "v?": "", "s?": { "b?": 0, "bg?": "", "fg?": "", "al?": "", "nf?": "" } },
      },
      "cw?": { "*": 0 },
    },
  ],
} satisfies Sample<Workbook>;

/** Keeps what came from outside within what the grid can draw. What is whole stays the same object. */
export function boundWorkbook(book: Workbook): Workbook {
  const isBound = ({ rows, cols }: Worksheet) =>
    rows === within(rows, maxRows) && cols === within(cols, maxCols);
  if (book.sheets.length > 0 && book.sheets.every(isBound)) return book;
  const blank = { id: `${book.id}-1`, name: "ورقة 1", rows: 30, cols: 8, cells: {} };
  const sheets = book.sheets.length > 0 ? book.sheets : [blank];
  return {
    ...book,
    sheets: sheets.map((sheet) =>
      isBound(sheet)
        ? sheet
        : { ...sheet, rows: within(sheet.rows, maxRows), cols: within(sheet.cols, maxCols) },
    ),
  };
}

/** A whole count from 1 to the limit. */
export const within = (count: number, limit: number) =>
  Math.min(Math.max(Math.trunc(count) || 1, 1), limit);
