import { alignFigures } from "./alignFigures.ts";
import { type TextStyle, gold, green, hairline } from "./drawings.ts";
import { fittingSize, twoLines, wrapText } from "./fitText.ts";
import type { Paper } from "./paper.ts";
import type { GridBlock, PairsBlock, PrintBlock, TableBlock, TextBlock } from "./printDocument.ts";

/** Distances from the edge where reading starts, in pixels of an A4 page 1240 wide. */
export const margin = 70;
export const inner = 1100;
export const farEdge = margin + inner;

export function drawBlock(paper: Paper, block: PrintBlock): void {
  if (block.k === "grid") drawGrid(paper, block);
  else if (block.k === "text") (block.h ? drawHeading : drawParagraph)(paper, block);
  else if (block.k === "kv") drawPairs(paper, block);
  else drawTable(paper, block);
}

function drawGrid(paper: Paper, { cells }: GridBlock): void {
  const width = inner / 2;
  for (let first = 0; first < cells.length; first += 2) {
    const pair = cells.slice(first, first + 2);
    const height = 70 + 32 * Math.max(...pair.map(({ l }) => l.length));
    paper.ensure(height + 10);
    pair.forEach(({ h, l }, index) => {
      const start = margin + index * width;
      paper.box(start, paper.y, width, height, "", "#222");
      const text = (line: string, below: number, style: TextStyle) =>
        paper.text(line, { start: start + 18, y: paper.y + below }, style, width - 36);
      text(h, 38, { size: 24, bold: true });
      l.forEach((line, row) => text(`• ${line}`, 78 + 32 * row, { size: 21, colour: "#222" }));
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

const linesOf = (paper: Paper, { s }: TextBlock) =>
  wrapText(s, { size: 22 }, inner, paper.options.measure);

/** What a paragraph needs to stand on one page. */
export const paragraphHeight = (paper: Paper, block: TextBlock) =>
  36 * (linesOf(paper, block).length - 1) + 50;

function drawParagraph(paper: Paper, block: TextBlock): void {
  const lines = linesOf(paper, block);
  for (const line of lines) {
    paper.ensure(50);
    paper.text(line, { start: margin, y: paper.y }, { size: 22, colour: "#444" }, inner);
    paper.y += 36;
  }
  if (lines.length > 0) paper.y += 10;
}

/** A longer list of pairs would run over the foot of its page. */
const pairsOnPage = 28;

function drawPairs(paper: Paper, { items, strong }: PairsBlock): void {
  for (let first = 0; first < items.length; first += pairsOnPage) {
    const part = items.slice(first, first + pairsOnPage);
    const hasStrong = strong && first + pairsOnPage >= items.length;
    drawPairsBox(paper, part, hasStrong ? part.length - 1 : -1);
  }
}

function drawPairsBox(paper: Paper, items: PairsBlock["items"], strongIndex: number): void {
  const { measure, isEnglish } = paper.options;
  const pairs = items.map(([key, value], index) => {
    const isStrong = index === strongIndex;
    const large = { size: 28, bold: true, colour: green };
    const isLarge = measure(key, { ...large, size: 26 }) + measure(value, large) <= 450;
    const keyStyle = isStrong
      ? { ...large, size: isLarge ? 26 : 22 }
      : { size: 22, colour: "#444" };
    const valueStyle = isStrong
      ? { ...large, size: isLarge ? 28 : 24 }
      : { size: 23, bold: true, colour: "#111" };
    return { key, value, keyStyle, valueStyle };
  });
  const cells = pairs.map(({ value, valueStyle }) => ({ text: value, style: valueStyle }));
  const column = alignFigures([{ cells, room: inner }], isEnglish, measure)[0]!;
  // Long names and sums get a wider box: small print would hide what matters most.
  const needed = pairs.map(
    ({ key, value, keyStyle, valueStyle }) =>
      measure(key, keyStyle) + Math.max(column.width, measure(value, valueStyle)) + 60,
  );
  const width = Math.min(inner, Math.max(520, ...needed));
  const height = 50 * items.length;
  paper.ensure(height + 30 + gapAbovePairs);
  paper.y += gapAbovePairs;
  paper.box(farEdge - width, paper.y - 34, width, height + 16, "#f3f7f5", "#d6e3dc");

  pairs.forEach(({ key, keyStyle }, index) => {
    const y = paper.y + 50 * index;
    paper.text(key, { start: farEdge - width + 20, y }, keyStyle, inner / 2);
    const end = farEdge - 20;
    const { text, style } = column.place(cells[index]!);
    const room = width - 60 - Math.min(inner / 2, measure(key, keyStyle));
    if (style.shift === undefined) paper.text(text, { start: end, y, align: "end" }, style, room);
    else paper.text(text, { start: end - column.width / 2, y, align: "center" }, style);
  });
  paper.y += height + 30;
}

/** Keeps the box off the line above it. */
const gapAbovePairs = 14;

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
    if (foot) cells.push({ text: foot[index] ?? "", style: footStyle });
    const isText = index === tc;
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
      paper.text(cell.text, { start: start + width / 2, y, align: "center" }, cell.style);
    });
  const drawHead = () => {
    paper.box(margin, paper.y, inner, 52, green);
    for (const { name, isText, start: edge, width } of columns) {
      const headStyle = { size: 22, bold: true, colour: "#fff" };
      const size = fittingSize(name, headStyle, width - 10, 12, measure);
      const y = paper.y + 35;
      const place = isText
        ? { start: edge + 12, y }
        : ({ start: edge + width / 2, y, align: "center" } as const);
      paper.text(name, place, { ...headStyle, size });
    }
    paper.y += 52;
  };

  if (title) {
    paper.ensure(120);
    const titleStyle = { size: 28, bold: true, colour: green };
    paper.text(title, { start: margin, y: paper.y }, titleStyle, inner);
    paper.y += 30;
  }
  paper.ensure(220);
  drawHead();
  rows.forEach((cells, index) => {
    if (paper.ensure(56)) drawHead();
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

/** A row is high enough for two lines of smaller type. */
function drawRowText(
  paper: Paper,
  text: string,
  { start, y }: { start: number; y: number },
  width: number,
  style: TextStyle,
): void {
  const { measure } = paper.options;
  if (measure(text, style) <= width) {
    paper.text(text, { start, y }, style);
    return;
  }
  const small = { ...style, size: 18 };
  const lines = twoLines(text, small, width, measure);
  lines.forEach((line, index) =>
    paper.text(line, { start, y: lines.length > 1 ? y - 12 + 24 * index : y }, small),
  );
}
