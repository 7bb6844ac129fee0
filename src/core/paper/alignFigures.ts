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

/** Below this a figure is not read any more. */
const smallestFigure = 13;

/**
 * Sets the figures of a table with units under units; each column as a whole stands centred. One that is too wide for
 * its room is drawn smaller, and no other with it.
 */
export function alignFigures(
  columns: readonly { cells: readonly Cell[]; room: number }[],
  isEnglish: boolean,
  measure: Measure,
): FigureColumn[] {
  return columns.map(({ cells, room }) => {
    const { before, behind } = widestParts(cells, isEnglish, measure);
    const scale = Math.min(1, room / (before + behind));
    return {
      width: (before + behind) * scale,
      place({ text, style: wanted }) {
        const smaller = Math.max(smallestFigure, Math.floor(wanted.size * scale));
        const style = { ...wanted, size: Math.min(wanted.size, smaller) };
        const tail = widthBehindUnits({ text, style }, isEnglish, measure);
        if (tail === undefined) return fitText(text, wanted, room, measure);
        const middle = ((before - behind) * scale) / 2;
        return { text, style: { ...style, shift: middle + tail - measure(text, style) / 2 } };
      },
    };
  });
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
