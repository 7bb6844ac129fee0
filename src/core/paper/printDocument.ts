/** What the general renderer draws: texts come translated, in the language of `lg`. */
export interface PrintDocument {
  /** "en" is drawn from left to right. */
  lg?: "ar" | "en" | undefined;
  /** Stands in the place of the program's name, also when empty; then the business's own lines are left out. */
  brand?: string | undefined;
  /** Address of the logo, "" for none; absent: the business's own. */
  logo?: string | undefined;
  title: string;
  /** The first three are printed under the title. */
  meta: string[];
  blocks: PrintBlock[];
  /** Captions of two lines to sign on. */
  sign?: readonly [string, string] | undefined;
  /** Text of a QR code, and what stands beside it. */
  qr?: string | undefined;
  qrNote?: string | undefined;
}

export type PrintBlock = GridBlock | TextBlock | PairsBlock | TableBlock;

/** Framed boxes, two in a row: a heading and its lines. */
export interface GridBlock {
  k: "grid";
  cells: { h: string; l: string[] }[];
}

/** A paragraph, or a heading with `h`. */
export interface TextBlock {
  k: "text";
  s: string;
  h?: boolean | undefined;
  /** An explanation at the very end: it is left out where it alone would open a new page. */
  spare?: boolean;
}

/** Names with their values; `strong` draws the last pair larger. */
export interface PairsBlock {
  k: "kv";
  items: (readonly [string, string])[];
  strong?: boolean | undefined;
}

export interface TableBlock {
  k: "table";
  title?: string | undefined;
  head: string[];
  /** Shares of the columns in the width, together 1. */
  w: number[];
  /** Index of the column of running text; 1 when absent. */
  tc?: number | undefined;
  rows: string[][];
  /** Totals under the rows. */
  foot?: string[] | undefined;
}
