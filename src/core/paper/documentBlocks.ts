/*
 * Draws the blocks of a document down a paper, one kind of block per function. They share the
 * position `paper.y`: each function asks `paper.ensure` for room, draws relative to `y` and then
 * moves it past what it drew, so the next block starts below. The room must be asked for before
 * `y` is read, because a new page changes it. Widths are measured first, and text that is too wide
 * is wrapped or set smaller.
 */
import { alignFigures, type Cell } from "./alignFigures.ts";
import { type TextStyle, gold, green, hairline } from "./drawings.ts";
import { beginsWithFigure, fittingSize, twoLines, wrapText } from "./fitText.ts";
import type { Paper, Place } from "./paper.ts";
import type { GridBlock, PairsBlock, PrintBlock, TableBlock, TextBlock } from "./printDocument.ts";

/** Distances from the edge where reading starts, in pixels of an A4 page 1240 wide. */
export const margin = 70;
/**
 * Leaves the same margin on both sides: 70 + 1100 + 70 = 1240.
 */
export const inner = 1100;
export const farEdge = margin + inner;

export function drawBlock(paper: Paper, block: PrintBlock): void {
  if (block.k === "grid") drawGrid(paper, block);
  else if (block.k === "text") (block.h ? drawHeading : drawParagraph)(paper, block);
  else if (block.k === "kv") drawPairs(paper, block);
  else drawTable(paper, block);
}

/**
 * Boxes stand two to a row, each half the inner width. Both take the height of the one with more
 * lines and stay on one page; an odd last box stands alone in its half.
 */
function drawGrid(paper: Paper, { cells }: GridBlock): void {
  const { measure } = paper.options;
  const width = inner / 2;
  const style = { size: 21, colour: "#222" };
  const [indent, bullet] = [18, 16];
  const room = width - 2 * indent;
  // A bank sends back what bears half a name: long lines take as many as they need.
  const boxes = cells.map(({ h, l }) => ({
    h,
    lines: l.flatMap((line) => {
      // A little smaller is better than an account number on two lines.
      const fitting = 0.88 * measure(line, style) <= room - bullet;
      // The room is 550 - 36 - 16 = 498, so a line up to about 565 wide stays in one piece and is
      // left to `paper.whole` to fit; a wider one is wrapped.
      const parts = fitting ? [line] : wrapText(line, style, room - bullet, measure);
      return parts.map((text, part) => ({ text, part }));
    }),
  }));
  for (let first = 0; first < boxes.length; first += 2) {
    const pair = boxes.slice(first, first + 2);
    // With three lines at most, a pair is 70 + 96 = 166 high, and its last line is written at 142.
    const height = 70 + 32 * Math.max(...pair.map(({ lines }) => lines.length));
    paper.ensure(height + 10);
    pair.forEach(({ h, lines }, index) => {
      const edge = margin + index * width;
      const start = edge + indent;
      paper.box(edge, paper.y, width, height, "", "#222");
      paper.text(h, { start, y: paper.y + 38 }, { size: 24, bold: true }, room);
      lines.forEach(({ text, part }, row) => {
        const y = paper.y + 78 + 32 * row;
        // Only the first part of a wrapped line has a bullet; the others start at the same indent,
        // so they read as its continuation.
        if (part === 0) paper.text("•", { start, y }, style);
        paper.whole(text, { start: start + bullet, y }, style, room - bullet);
      });
    });
    paper.y += height;
  }
  paper.y += 36;
}

function drawHeading(paper: Paper, { s }: TextBlock): void {
  paper.ensure(110);
  paper.y += 14;
  const style = { size: 30, bold: true, colour: green };
  paper.text(s, { start: margin, y: paper.y }, style, inner);
  paper.box(margin, paper.y + 10, 70, 4, gold);
  paper.y += 52;
}

/** Line breaks stay where they were typed. */
function linesOf(paper: Paper, { s }: TextBlock): string[] {
  // Empty lines at both ends are dropped, those in between stay as empty strings and keep their
  // height. A text of spaces alone gives no lines.
  const text = s.trim();
  if (!text) return [];
  const wrap = (part: string) => wrapText(part, { size: 22 }, inner, paper.options.measure);
  return text.split("\n").flatMap((part) => (part.trim() ? wrap(part) : ""));
}

/** What a paragraph needs to stand on one page. */
export const paragraphHeight = (paper: Paper, block: TextBlock) =>
  36 * (linesOf(paper, block).length - 1) + 50;

/**
 * Room is asked for line by line, so a long paragraph may run on over the next page.
 * `paragraphHeight` repeats these numbers, 36 a line and 50 for the last; change them together.
 */
function drawParagraph(paper: Paper, block: TextBlock): void {
  const lines = linesOf(paper, block);
  for (const line of lines) {
    paper.ensure(50);
    paper.text(line, { start: margin, y: paper.y }, { size: 22, colour: "#444" }, inner);
    paper.y += 36;
  }
  if (lines.length > 0) paper.y += 10;
}

/**
 * Measures every pair first, then shares them out among boxes that fit on a page, and only then
 * draws. With `strong` the last pair is set off in larger green type.
 */
function drawPairs(paper: Paper, { items, strong }: PairsBlock): void {
  const { measure } = paper.options;
  const pairs = items.map(([key, value], index) => {
    const large = { size: 28, bold: true, colour: green };
    // The larger sizes are taken only if key and value fit into 450 together, which the narrowest
    // box of 520 has room for after its 60 of padding.
    const isLarge = measure(key, { ...large, size: 26 }) + measure(value, large) <= 450;
    const isStrong = strong && index === items.length - 1;
    const keyStyle = isStrong
      ? { ...large, size: isLarge ? 26 : 22 }
      : { size: 22, colour: "#444" };
    const style = isStrong
      ? { ...large, size: isLarge ? 28 : 24 }
      : { size: 23, bold: true, colour: "#111" };
    const keyWidth = Math.min(inner / 2, measure(key, keyStyle));
    // The value gets what the key leaves of the widest box: beside a key of 300 that is 1100 - 60
    // - 300 = 740.
    const lines = wrapText(value, style, inner - 60 - keyWidth, measure);
    const height = 50 + 32 * Math.max(0, lines.length - 1);
    return { key, keyStyle, keyWidth, cell: { text: value, style }, lines, height };
  });
  // A longer box would run over the foot of its page.
  const boxes: Pair[][] = [[]];
  // A pair opens a new box when it would take the last one over 1400; pairs are not split, so a
  // higher one has a box to itself.
  for (const pair of pairs) {
    if (heightOf([...boxes.at(-1)!, pair]) > 1400) boxes.push([]);
    boxes.at(-1)!.push(pair);
  }
  // The first box stays empty when there are no items or the first pair alone is over 1400.
  for (const box of boxes) if (box.length > 0) drawPairsBox(paper, box);
}

interface Pair {
  key: string;
  keyStyle: TextStyle;
  keyWidth: number;
  cell: Cell;
  /** More than one where the value is longer than the page is wide. */
  lines: string[];
  height: number;
}

const heightOf = (pairs: readonly Pair[]) => pairs.reduce((sum, { height }) => sum + height, 0);

function drawPairsBox(paper: Paper, pairs: readonly Pair[]): void {
  const { measure, isEnglish } = paper.options;
  // Wrapped values are left out, as their full length on one line would widen the column and
  // shrink the figures.
  const cells = pairs.filter(({ lines }) => lines.length === 1).map(({ cell }) => cell);
  const column = alignFigures([{ cells, room: inner }], isEnglish, measure)[0]!;
  // Long names and sums get a wider box: small print would hide what matters most.
  const needed = pairs.map(
    ({ keyWidth, cell: { text, style } }) =>
      keyWidth + Math.max(column.width, measure(text, style)) + 60,
  );
  // Between 520 and 1100 wide. The 60 are 20 at either edge and 20 between key and value.
  const width = Math.min(inner, Math.max(520, ...needed));
  const height = heightOf(pairs);
  paper.ensure(height + 30 + gapAbovePairs);
  paper.y += gapAbovePairs;
  // `y` is the line the first text stands on, so the box has to begin above it.
  paper.box(farEdge - width, paper.y - 34, width, height + 16, "#f3f7f5", "#d6e3dc");

  const end = farEdge - 20;
  for (const pair of pairs) {
    const { y } = paper;
    paper.text(pair.key, { start: farEdge - width + 20, y }, pair.keyStyle, inner / 2);
    const { text, style } = column.place(pair.cell);
    // Without a `shift` the value is no figure and goes to the far end by itself; figures are
    // placed around the middle of their common column.
    if (style.shift === undefined) drawValue(paper, pair, width - 60 - pair.keyWidth);
    else paper.text(text, { start: end - column.width / 2, y, align: "center" }, style);
    paper.y += pair.height;
  }
  paper.y += 30;
}

/** At the far end of its box; of several lines all begin where the longest does. */
function drawValue(paper: Paper, { cell: { style }, lines }: Pair, room: number): void {
  const widest = Math.max(...lines.map((line) => paper.options.measure(line, style)));
  // Capped at the room, so that an overlong line does not start over its key.
  const start = farEdge - 20 - Math.min(room, widest);
  lines.forEach((line, index) =>
    paper.whole(line, { start, y: paper.y + 32 * index }, style, room),
  );
}

/** Keeps the box off the line above it. */
const gapAbovePairs = 14;

/**
 * `w` holds shares of the inner width, so 0.25 makes a column of 275. `tc` is the index of the one
 * text column, which starts at its edge; the others are centred.
 */
function drawTable(paper: Paper, { title, head, w, tc = 1, rows, foot }: TableBlock): void {
  const { measure, isEnglish } = paper.options;
  const style = { size: 22, colour: "#111" };
  const footStyle = { ...style, bold: true };
  let nextStart = margin;
  const columns = head.map((name, index) => {
    const width = (w[index] ?? 0) * inner;
    const start = nextStart;
    nextStart += width;
    const cells = rows.map((row) => ({ text: row[index] ?? "", style }));
    // The foot is measured in its bold type along with the rows, so that its sums line up under
    // theirs.
    if (foot) cells.push({ text: foot[index] ?? "", style: footStyle });
    const isText = index === tc;
    // The text column hands over no cells but keeps its entry, because `figures` is read by the
    // same index as `columns`.
    return { name, isText, width, start, cells: isText ? [] : cells, room: width - 12 };
  });
  const figures = alignFigures(columns, isEnglish, measure);

  const drawCells = (cells: readonly string[], y: number, cellStyle: TextStyle) =>
    columns.forEach(({ isText, start, width }, index) => {
      const text = cells[index] ?? "";
      if (isText) {
        drawRowText(paper, text, { start: start + 12, y }, width - 24, cellStyle);
        return;
      }
      const cell = figures[index]!.place({ text, style: cellStyle });
      const middle = { start: start + width / 2, y, align: "center" } as const;
      // Words in a figure column, and empty cells, take no part in the alignment and may use two
      // lines.
      if (beginsWithFigure(text)) paper.text(cell.text, middle, cell.style);
      else drawRowText(paper, text, middle, width - 12, cellStyle);
    });
  const drawHead = () => {
    paper.box(margin, paper.y, inner, 52, green);
    for (const { name, isText, start: edge, width } of columns) {
      const headStyle = { size: 22, bold: true, colour: "#fff" };
      const place: Place = isText
        ? { start: edge + 12, y: paper.y + 35 }
        : { start: edge + width / 2, y: paper.y + 35, align: "center" };
      const small = { ...headStyle, size: smallType };
      const isTooWide = measure(name, small) > width - 10;
      // A name too wide even at 18 is wrapped, but only exactly two lines are drawn so; otherwise
      // it stays on one line, with 12 as the smallest size.
      const lines = isTooWide ? wrapText(name, small, width - 10, measure) : [name];
      if (lines.length === 2) drawTwoLines(paper, lines, place, small);
      else
        paper.text(name, place, {
          ...headStyle,
          size: fittingSize(name, headStyle, width - 10, 12, measure),
        });
    }
    paper.y += 52;
  };

  if (title) {
    paper.ensure(30 + 220); // a title goes with its first rows
    const titleStyle = { size: 28, bold: true, colour: green };
    paper.text(title, { start: margin, y: paper.y }, titleStyle, inner);
    paper.y += 30;
  }
  // Head and three rows: 52 + 3 × 56 = 220. After a title this much is still left of the 250 asked
  // for above, so the two are not parted.
  paper.ensure(220);
  drawHead();
  rows.forEach((cells, index) => {
    // A row that starts a new page gets the head again above it, before its own position is read.
    if (paper.ensure(56)) drawHead();
    // The stripe comes before the texts, which it would cover otherwise.
    if (index % 2 === 1) paper.box(margin, paper.y, inner, 56, "#f4f6f5");
    drawCells(cells, paper.y + 37, style);
    paper.box(margin, paper.y + 55, inner, 1, hairline);
    paper.y += 56;
  });
  if (foot) {
    if (paper.ensure(60)) drawHead();
    paper.box(margin, paper.y, inner, 58, "#e6f2ed");
    paper.box(margin, paper.y, inner, 3, green);
    drawCells(foot, paper.y + 38, footStyle);
    paper.y += 58;
  }
  paper.y += 44;
}

/** A row is high enough for two lines of it. */
const smallType = 18;

/**
 * Tries one line at full size first, then two smaller lines, and shrinks a single line only when
 * the text does not break into two.
 */
function drawRowText(
  paper: Paper,
  text: string,
  place: Place,
  width: number,
  style: TextStyle,
): void {
  const { measure } = paper.options;
  if (measure(text, style) <= width) {
    paper.text(text, place, style);
    return;
  }
  // Rather small than without its end, as long as it reads well.
  const isWhole = (size: number) => wrapText(text, { ...style, size }, width, measure).length <= 2;
  // Takes 18 if two lines are enough there, else 16. A text that needs three lines at 16 gets 14
  // without another try.
  const small = { ...style, size: [smallType, 16].find(isWhole) ?? 14 };
  const lines = twoLines(text, small, width, measure);
  if (lines.length > 1) drawTwoLines(paper, lines, place, small);
  else {
    // One line came out at the small size, so the text may stand larger than that, up to its
    // wanted size.
    const size = fittingSize(text, style, width, small.size, measure);
    paper.text(lines.join(""), place, { ...style, size });
  }
}

/**
 * The lines stand 12 above and 12 below the given place: in a row of 56 with its text at 37 they
 * come to 25 and 49.
 */
const drawTwoLines = (paper: Paper, lines: readonly string[], place: Place, style: TextStyle) =>
  lines.forEach((line, index) =>
    paper.text(line, { ...place, y: place.y - 12 + 24 * index }, style),
  );
