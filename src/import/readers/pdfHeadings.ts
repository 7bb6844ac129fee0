import { normalizeArabicKey } from "../../core/values/textKeys.ts";
import { type Heading, isCrossed } from "./pdfColumns.ts";
import { cellsOf, endOf, joinPieces, type Piece, spanOf } from "./pdfText.ts";
import { headingWords } from "./sheetHeaders.ts";

const columnWords = headingWords.contained.map(normalizeArabicKey);
const wholeColumnWords = new RegExp(
  `(?<!\\p{L})(?:${headingWords.whole.map(normalizeArabicKey).join("|")})(?!\\p{L})`,
  "u",
);

function isColumnName(cell: readonly Piece[]): boolean {
  const key = normalizeArabicKey(joinPieces(cell));
  return columnWords.some((word) => key.includes(word)) || wholeColumnWords.test(key);
}

/** The cells of a line that names at least three columns. In a narrow table some may still hang together. */
export function headingCells(line: readonly Piece[]): Piece[][] | undefined {
  const cells = cellsOf(line);
  const hasValues = line.some(({ isNumber, isDate }) => isNumber || isDate);
  const words = hasValues ? [] : line.map((piece) => [piece]);
  const named = Math.max(...[cells, words].map((parts) => parts.filter(isColumnName).length));
  return named >= 3 ? cells : undefined;
}

/** Headings in two lines: the upper ones stay where none stands below them. */
export const joinHeadings = (upper: readonly Piece[][], lower: readonly Piece[][]): Piece[][] => {
  const below = lower.map(spanOf);
  const alone = upper.filter((cell) => {
    const { x, width } = spanOf(cell);
    return !below.some((other) => other.x < x + width && endOf(other) > x);
  });
  return [...alone, ...lower].sort((a, b) => spanOf(a).x - spanOf(b).x);
};

/** The headings of a table; those that hang together are two where what stands under them keeps apart. */
export const headingsOf = (cells: readonly Piece[][], lines: readonly Piece[][]): Heading[] =>
  cells
    .flatMap((cell) => partedHeading(cell, lines))
    .map((cell) => {
      const text = joinPieces(cell);
      return { ...spanOf(cell), text, holds: contentOf(text) };
    });

function contentOf(heading: string): Heading["holds"] {
  const key = normalizeArabicKey(heading);
  if (/تاريخ|date/.test(key)) return "date";
  const numbers =
    /مدين(?!ه)|دائن|رصيد|سعر|كميه|تكلفه|وارد|صادر|منصرف|ايداع|سحب|قبوض|مدفوع|ايراد|مصروف|عدد|مخزون|^م$|debit|credit|balance|price|qty/;
  return numbers.test(key) ? "number" : undefined;
}

function partedHeading(cell: readonly Piece[], lines: readonly Piece[][]): Piece[][] {
  const place = cell.findIndex((next, index) => {
    const before = cell[index - 1];
    if (!before || next.x - endOf(before) < 1.5) return false;
    return isTwo([cell.slice(0, index), cell.slice(index)], (endOf(before) + next.x) / 2, lines);
  });
  if (place < 1) return [[...cell]];
  return [cell.slice(0, place), ...partedHeading(cell.slice(place), lines)];
}

// No phrases: headings of running numbers.
const isRunningNumber = (cell: readonly Piece[]) => /^(?:م|no\.?|#)$/i.test(joinPieces(cell));

/** Both parts name a column, or each has its own texts under it. */
function isTwo(parts: readonly Piece[][], middle: number, lines: readonly Piece[][]): boolean {
  const values = lines.flat().filter(({ isNumber, isDate }) => isNumber || isDate);
  if (values.some((value) => isCrossed(middle, value))) return false;
  if (parts.every((part) => isColumnName(part) || isRunningNumber(part))) return true;
  const { x, width } = spanOf(parts.flat());
  // The words of one name stand on both sides of the middle as well.
  const isApart = (before: Piece, next: Piece) => before.isNumber || next.isNumber;
  const texts = lines.flatMap((line) => cellsOf(line, isApart).map(spanOf));
  const under = texts.filter((text) => text.x < x + width && endOf(text) > x);
  return (
    !under.some((text) => isCrossed(middle, text)) &&
    under.some((text) => endOf(text) < middle + 3) &&
    under.some((text) => text.x > middle - 3)
  );
}
