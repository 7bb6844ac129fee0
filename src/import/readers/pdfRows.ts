import { plainCell } from "./cellAmount.ts";
import { numbersInLine } from "./numbersInLine.ts";
import { columnBounds, columnOf, isAskew, isBetween } from "./pdfColumns.ts";
import { headingCells, headingsOf, joinHeadings } from "./pdfHeadings.ts";
import {
  cellsOf,
  endOf,
  isArabic,
  isParted,
  joinDates,
  joinPieces,
  type PdfText,
  type Piece,
  pieceOf,
  type Span,
  spanOf,
} from "./pdfText.ts";
import { isPageNumber } from "./totalRows.ts";

export interface PdfPages {
  rows: string[][];
  /** Count of characters: a scan has next to none. */
  characters: number;
  /** The last columns of a wide sheet were printed on pages of their own. */
  isSplit: boolean;
}

/** The lines of all pages as rows of cells, the start of the line first. */
export function pdfRows(pages: readonly (readonly PdfText[])[]): PdfPages {
  const pieces = pages.map((page) => page.flatMap(pieceOf));
  const all = pieces.flat();
  const rows: string[][] = [];
  let [headings, lines]: [Piece[][], Piece[][]] = [[], []];
  // A table goes on over the page without naming its columns again.
  for (const line of withoutEdges(pieces.map(linesOf)).flat()) {
    const next = headingCells(line);
    if (next && headings.length > 0 && lines.length === 0) headings = joinHeadings(headings, next);
    else if (next) {
      rows.push(...tableRows(headings, lines));
      [headings, lines] = [next, []];
    } else if (
      headings.length === 0 ||
      isDated(line) ||
      !isPageNumber(cellsOf(line).map(joinPieces))
    )
      lines.push(line);
  }
  rows.push(...tableRows(headings, lines));
  if (all.filter(isArabic).length > all.length * 0.3) for (const row of rows) row.reverse();
  const characters = all.reduce((count, { text }) => count + text.length, 0);
  return {
    rows,
    characters,
    isSplit: isDated(all) && pieces.some(isOfFigures),
  };
}

/** So near to the end of a page its lines may be no part of the table. */
const edge = 100;

/**
 * The pages without what all of them say above their headings or far below their lines: the firm's phone, the page's
 * number. The first keeps its titles.
 */
function withoutEdges(pages: readonly Piece[][][]): Piece[][][] {
  const isOnAll = (place: number) =>
    new Set(pages.map((page) => unnumbered(page.at(place), pages.length))).size === 1;
  const [first = []] = pages;
  const titles = first.findIndex((line) => headingCells(line));
  let [above, below] = [0, 0];
  while (above < titles && isOnAll(above)) above++;
  const tables = pages.map((page, index) => page.slice(index && above));
  const isLow = (place: number) =>
    tables.every((page) => (page.at(place)?.[0]?.y ?? edge) < edge) &&
    first.length + place > titles + 1;
  const isEntry = (place: number) =>
    pages.length === 1 && isInColumns(first.at(place)!, first.slice(0, place).flat());
  for (let place = -1; isLow(place) && isOnAll(place) && !isEntry(place); place--)
    if (tables.some((page) => isApart(page, place))) below = -place;
  return tables.map((page) => page.slice(0, page.length - below));
}

/** A line's text, whatever may number one of so many pages as "#". */
const unnumbered = (line: readonly Piece[] = [], count: number) =>
  plainCell(joinPieces(line)).replace(/\d+/g, (number) => (Number(number) > count ? number : "#"));

/** Lines of a table follow each other closely. */
function isApart(page: readonly Piece[][], place: number): boolean {
  const gaps = page.slice(1).map((line, index) => page[index]![0]!.y - line[0]!.y);
  return gaps.at(place)! > 1.5 * Math.max(...gaps.slice(0, place));
}

/** After a blank row too the dates of an entry stand below others, or its numbers where it has none. */
function isInColumns(line: readonly Piece[], above: readonly Piece[]): boolean {
  const kind = isDated(line) ? "isDate" : "isNumber";
  // Of the only page "1" is the number.
  const figures = line.filter((piece) => piece[kind] && plainCell(piece.text) !== "1");
  const isBelow = (figure: Piece) => above.some((other) => other[kind] && !isAskew(figure, other));
  return figures.length > 0 && figures.every(isBelow);
}

const isDated = (pieces: readonly Piece[]) => pieces.some(({ isDate }) => isDate);

/** Without a date, and with several lines that are only numbers. */
const isOfFigures = (page: readonly Piece[]) =>
  !isDated(page) &&
  linesOf(page).filter((line) => line.every(({ isNumber }) => isNumber)).length > 2;

/** Texts at nearly the same height form a line. */
function linesOf(pieces: readonly Piece[]): Piece[][] {
  const lines: { y: number; pieces: Piece[] }[] = [];
  for (const piece of [...pieces].sort((a, b) => b.y - a.y || a.x - b.x)) {
    const line = lines.at(-1);
    if (line && Math.abs(line.y - piece.y) <= 4) line.pieces.push(piece);
    else lines.push({ y: piece.y, pieces: [piece] });
  }
  return lines.map((line) => joinDates(line.pieces.sort((a, b) => a.x - b.x)));
}

/** As many lines as tell where the columns part. */
const sampleLines = 200;

/** The headings and the lines under them; without headings the cells stand as they are. */
function tableRows(cells: readonly Piece[][], lines: readonly Piece[][]): string[][] {
  if (cells.length === 0) return lines.map((line) => cellsOf(line).map(joinPieces));
  const filled = lines.filter((line) => cellsOf(line).length > 1);
  const sample = filled.slice(0, sampleLines);
  const headings = headingsOf(cells, sample);
  const bounds = columnBounds(headings, sample);
  const inLine = numbersInLine(filled, bounds);
  const isApart = (before: Piece, next: Piece) =>
    isParted(before, next) ||
    inLine.has(before) ||
    inLine.has(next) ||
    bounds.some((bound) => isBetween(bound, before, next));
  const [from, to] = reachOf(headings, filled);
  const rows = lines.map((line) => {
    const parts = cellsOf(line, isApart);
    const isFar =
      !isDated(line) && parts.map(spanOf).some((part) => endOf(part) < from || part.x > to);
    return parts.length < 2 || isFar ? parts.map(joinPieces) : inColumns(parts, bounds);
  });
  return [headings.map(({ text }) => text), ...rows];
}

const farthest = 70;

/** How far the lines without a date reach: a little beyond its headings, or as far as a second line does. */
function reachOf(headings: readonly Span[], lines: readonly Piece[][]): [from: number, to: number] {
  const starts = lines.map((line) => spanOf(line).x).sort((a, b) => a - b);
  const ends = lines.map((line) => endOf(spanOf(line))).sort((a, b) => b - a);
  const { x, width } = spanOf(headings);
  return [Math.min(x - farthest, starts[1] ?? x), Math.max(x + width + farthest, ends[1] ?? x)];
}

function inColumns(cells: readonly Piece[][], bounds: readonly number[]): string[] {
  const columns = [...bounds, 0].map(() => [] as Piece[]);
  for (const cell of cells) columns[columnOf(spanOf(cell), bounds)]!.push(...cell);
  return columns.map(joinPieces);
}
