import { plainCell } from "./cellAmount.ts";

/** A text as it stands on a page: x grows to the right, y upwards. */
export interface PdfText {
  text: string;
  x: number;
  y: number;
  width: number;
}

export interface Piece extends PdfText {
  /** Blanks that the file writes at its ends. */
  blankBefore: boolean;
  blankAfter: boolean;
  isNumber: boolean;
  isDate: boolean;
}

export type Span = Pick<PdfText, "x" | "width">;

export const endOf = ({ x, width }: Span) => x + width;

/** Any character of the Arabic script, its joined forms included. */
const arabicScript = /[\u0600-\u06ff\ufb50-\ufdff\ufe70-\ufeff]/;

export const isArabic = ({ text }: Pick<PdfText, "text">) => arabicScript.test(text);

/** The text without the blanks around it; nothing when it is blank. */
export function pieceOf(item: PdfText): Piece[] {
  if (!item.text.trim()) return [];
  const text = fixPdfArabic(item.text.trim());
  const [blankBefore, blankAfter] = [/^\s/.test(item.text), /\s$/.test(item.text)];
  const plain = plainCell(text);
  const isDate = /^\d{1,2}\/\d{1,2}$|^\d{1,4}([/.-])\d{1,2}\1\d{1,4}$/.test(plain);
  const isNumber = !isDate && /^[-(]?\d+(?:[.,]\d+)*[-)]?$/.test(plain);
  return [{ ...item, text, blankBefore, blankAfter, isNumber, isDate }];
}

/**
 * Joined letter forms as plain letters, and a word that was written letter by letter as one word. Digits and the lone
 * "and" between two words stay apart.
 */
export function fixPdfArabic(text: string): string {
  const plain = text.normalize("NFKC");
  if (!arabicScript.test(plain)) return plain;
  return plain
    .replace(/(?<![^ ])[\u0621-\u064a](?: [\u0621-\u064a])+(?![^ ])/g, (letters) =>
      /^. و .$/.test(letters) ? letters : letters.replaceAll(" ", ""),
    )
    .replace(/(?<=ا)([أإآا])(ل)/g, "$2$1"); // many fonts give the two letters of one sign the wrong way round
}

const isOfDate = ({ text }: Piece) => /^(?:\p{Nd}{1,4}|[/.-])$/u.test(text);

/** A date in Arabic digits is often drawn figure by figure: it is one piece all the same. */
export const joinDates = (line: readonly Piece[]): Piece[] =>
  cellsOf(
    line,
    (before, next) => !isOfDate(before) || !isOfDate(next) || next.x - endOf(before) > 0.5,
  ).flatMap((parts) => {
    const [first] = parts;
    const whole = first && pieceOf({ ...first, ...spanOf(parts), text: joinPieces(parts) });
    return parts.length > 1 && whole?.[0]?.isDate ? whole : parts;
  });

/** Two whole numbers never share a cell, nor a date with anything. */
export const isParted = (before: Piece, next: Piece) =>
  before.isDate || next.isDate || (before.isNumber && next.isNumber);

const cellGap = 7;

/** Pieces of a line that stand close together are one cell, unless they are known to belong to two. */
export function cellsOf(
  line: readonly Piece[],
  isApart: (before: Piece, next: Piece) => boolean = isParted,
): Piece[][] {
  const cells: Piece[][] = [];
  for (const piece of line) {
    const cell = cells.at(-1);
    const before = cell?.at(-1);
    if (cell && before && isClose(before, piece) && !isApart(before, piece)) cell.push(piece);
    else cells.push([piece]);
  }
  return cells;
}

export const isClose = (before: Span, next: Span) => next.x - endOf(before) < cellGap;

/** From the start of a cell to its end. */
export function spanOf(cell: readonly Span[]): Span {
  const x = cell[0]?.x ?? 0;
  return { x, width: endOf(cell.at(-1) ?? { x, width: 0 }) - x };
}

const wordGap = 2;

/** Arabic is read from the last piece to the first; Latin words inside it keep their order. */
export function joinPieces(pieces: readonly Piece[]): string {
  const isTurned = pieces.length > 1 && pieces.some(isArabic);
  const runs: string[] = [];
  let before: Piece | undefined;
  for (const piece of pieces) {
    const blank = before && hasBlank(before, piece, isTurned) ? " " : "";
    const run = runs.at(-1);
    const goesOn = !isTurned || (run && isLatin(run) && isLatin(piece.text));
    if (run === undefined) runs.push(piece.text);
    else if (goesOn) runs[runs.length - 1] = run + blank + piece.text;
    else runs.push(turned(piece.text) + blank);
    before = piece;
  }
  if (!isTurned) return runs.join("");
  runs[0] = turned(runs[0] ?? "");
  return runs.reverse().join("");
}

const isLatin = (text: string) => /[A-Za-z]/.test(text) && !arabicScript.test(text);

function hasBlank(before: Piece, next: Piece, isTurned: boolean): boolean {
  if (isParted(before, next)) return true;
  if (next.x - endOf(before) > wordGap) return true;
  return isTurned ? next.blankAfter || before.blankBefore : before.blankAfter || next.blankBefore;
}

const turnedBrackets: Record<string, string> = { "(": ")", ")": "(", "[": "]", "]": "[" };

/** A bracket that stands alone was drawn for this reading direction. */
const turned = (text: string) => turnedBrackets[text] ?? text;
