import type { Measure, TextDrawing, TextStyle } from "./drawings.ts";
import { fitText } from "./fitText.ts";

export interface Cell {
  text: string;
  style: TextStyle;
}

export interface FigureColumn {
  /** From the first digit of the widest figure to the end of the longest fraction. */
  width: number;
  /** How a cell is drawn around the middle of its column; without a `shift` it is no figure. */
  place: (cell: Cell) => { text: string; style: TextStyle & Pick<TextDrawing, "shift"> };
}

/**
 * Sets the figures of a table with units under units; each column as a whole stands centred. Where one does not fit
 * into its room, all are drawn smaller by the same `scale`.
 */
export function alignFigures(
  columns: readonly { cells: readonly Cell[]; room: number }[],
  isEnglish: boolean,
  measure: Measure,
): { scale: number; columns: FigureColumn[] } {
  const parts = columns.map(({ cells }) => widestParts(cells, isEnglish, measure));
  const scales = parts.map(({ before, behind }, index) => columns[index]!.room / (before + behind));
  const scale = Math.min(1, ...scales);
  const smaller = (style: TextStyle) => ({ ...style, size: Math.floor(style.size * scale) });
  return {
    scale,
    columns: parts.map(({ before, behind }, index) => ({
      width: (before + behind) * scale,
      place({ text, style: wanted }) {
        const style = smaller(wanted);
        const tail = widthBehindUnits({ text, style }, isEnglish, measure);
        if (tail === undefined) return fitText(text, style, columns[index]!.room, measure);
        const middle = ((before - behind) * scale) / 2;
        return { text, style: { ...style, shift: middle + tail - measure(text, style) / 2 } };
      },
    })),
  };
}

function widestParts(cells: readonly Cell[], isEnglish: boolean, measure: Measure) {
  let before = 0;
  let behind = 0;
  for (const cell of cells) {
    const tail = widthBehindUnits(cell, isEnglish, measure);
    if (tail === undefined) continue;
    before = Math.max(before, measure(cell.text, cell.style) - tail);
    behind = Math.max(behind, tail);
  }
  return { before, behind };
}

const figure = /^([-+] )?([-+]?[\d,]+)(\.\d+)?( \S{1,10}){0,2}$/;

/** What a reader sees to the right of a figure's units; undefined when the text is none. */
function widthBehindUnits(
  { text, style }: Cell,
  isEnglish: boolean,
  measure: Measure,
): number | undefined {
  const parts = figure.exec(text);
  if (!parts) return undefined;
  const [, sign = "", whole = "", fraction = ""] = parts;
  // In Arabic a currency stands to the left of its figure and a loose sign to the right.
  const isTurned = !isEnglish && /\p{Script=Arabic}/u.test(text);
  const behind = isTurned ? sign + fraction : text.slice(sign.length + whole.length);
  return behind ? measure(behind, style) : 0;
}
