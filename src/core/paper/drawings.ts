// Pages are laid out as lists of drawings first: that gives the page count, and one canvas can then serve all pages.
// `start` is the distance from the edge where reading starts: right on an Arabic page, left on an English one.

export interface TextStyle {
  /** Font size in pixels. */
  size: number;
  bold?: boolean;
  colour?: string;
}

export interface TextDrawing extends TextStyle {
  kind: "text";
  text: string;
  start: number;
  /** Its baseline. */
  y: number;
  align: "start" | "center" | "end";
  /** Pixels to the right, on Arabic pages too: figures are always written from left to right. */
  shift?: number;
}

export type Drawing =
  | TextDrawing
  | {
      kind: "box";
      start: number;
      y: number;
      width: number;
      height: number;
      /** Colours; "" for none. */
      fill: string;
      outline: string;
    }
  | { kind: "logo"; start: number; y: number; width: number; height: number }
  /** A QR code, rows of dark and light squares of `module` pixels. */
  | { kind: "code"; start: number; y: number; module: number; squares: boolean[][] };

export interface PaperPages {
  width: number;
  height: number;
  isEnglish: boolean;
  pages: Drawing[][];
}

/** Width of a text in pixels. */
export type Measure = (text: string, style: TextStyle) => number;

export const green = "#0b4f3c";
export const gold = "#c9a227";
export const hairline = "#e4e2da";
