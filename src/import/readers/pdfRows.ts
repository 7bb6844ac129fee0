import { normalizeArabicKey } from "../../core/values/textKeys.ts";

/** A text as it stands on a page: x grows to the right, y upwards. */
export interface PdfText {
  text: string;
  x: number;
  y: number;
  width: number;
}

/** Any character of the Arabic script, its joined forms included. */
const arabicScript = /[\u0600-\u06ff\ufb50-\ufdff\ufe70-\ufeff]/;

interface Piece extends PdfText {
  /** Blanks that the file writes at its ends. */
  blankBefore: boolean;
  blankAfter: boolean;
}

interface Cell {
  pieces: Piece[];
  text: string;
  centre: number;
}

export interface PdfPages {
  rows: string[][];
  /** Count of characters: a scan has next to none. */
  characters: number;
}

/** The lines of all pages as rows of cells, the start of the line first. */
export function pdfRows(pages: readonly (readonly PdfText[])[]): PdfPages {
  const rows: string[][] = [];
  let [characters, count, arabic] = [0, 0, 0];
  let centres: number[] = [];
  for (const page of pages) {
    const pieces = page.flatMap(pieceOf);
    count += pieces.length;
    for (const { text } of pieces) {
      characters += text.length;
      if (arabicScript.test(text)) arabic++;
    }
    for (const cells of linesOf(pieces).map(cellsOf)) {
      const isHeading = cells.filter(({ text }) => isColumnName(text)).length >= 3;
      // A table goes on over the page without naming its columns again.
      if (isHeading) centres = cells.map(({ centre }) => centre);
      const texts = cells.map(({ text }) => text);
      rows.push(isHeading ? texts : (inColumns(cells, centres) ?? texts));
    }
  }
  if (arabic > count * 0.3) for (const row of rows) row.reverse();
  return { rows, characters };
}

function pieceOf(item: PdfText): Piece[] {
  if (!item.text.trim()) return [];
  const text = fixPdfArabic(item.text.trim());
  return [{ ...item, text, blankBefore: /^\s/.test(item.text), blankAfter: /\s$/.test(item.text) }];
}

/** Texts at nearly the same height form a line. */
function linesOf(pieces: readonly Piece[]): Piece[][] {
  const lines: { y: number; pieces: Piece[] }[] = [];
  for (const piece of [...pieces].sort((a, b) => b.y - a.y || a.x - b.x)) {
    const line = lines.at(-1);
    if (line && Math.abs(line.y - piece.y) <= 4) line.pieces.push(piece);
    else lines.push({ y: piece.y, pieces: [piece] });
  }
  return lines.map((line) => line.pieces.sort((a, b) => a.x - b.x));
}

const endOf = ({ x, width }: PdfText) => x + width;
const cellGap = 7;
const wordGap = 2;

function cellsOf(line: readonly Piece[]): Cell[] {
  const groups: Piece[][] = [];
  for (const piece of line) {
    const group = groups.at(-1);
    const before = group?.at(-1);
    if (group && before && piece.x - endOf(before) < cellGap) group.push(piece);
    else groups.push([piece]);
  }
  return groups.map((pieces) => {
    const [first, last] = [pieces[0]!, pieces.at(-1)!];
    return { pieces, text: joinPieces(pieces), centre: (first.x + endOf(last)) / 2 };
  });
}

/** Arabic is read from the last piece to the first; Latin words inside it keep their order. */
function joinPieces(pieces: readonly Piece[]): string {
  const isArabic = pieces.length > 1 && pieces.some(({ text }) => arabicScript.test(text));
  const runs: string[] = [];
  let before: Piece | undefined;
  for (const piece of pieces) {
    const blank = before && isApart(before, piece, isArabic) ? " " : "";
    const run = runs.at(-1);
    const goesOn = !isArabic || (run && isLatin(run) && isLatin(piece.text));
    if (run === undefined) runs.push(piece.text);
    else if (goesOn) runs[runs.length - 1] = run + blank + piece.text;
    else runs.push(turned(piece.text) + blank);
    before = piece;
  }
  if (!isArabic) return runs.join("");
  runs[0] = turned(runs[0] ?? "");
  return runs.reverse().join("");
}

const isLatin = (text: string) => /[A-Za-z]/.test(text) && !arabicScript.test(text);

function isApart(before: Piece, next: Piece, isArabic: boolean): boolean {
  if (next.x - endOf(before) > wordGap) return true;
  return isArabic ? next.blankAfter || before.blankBefore : before.blankAfter || next.blankBefore;
}

const turnedBrackets: Record<string, string> = { "(": ")", ")": "(", "[": "]", "]": "[" };

/** A bracket that stands alone was drawn for this reading direction. */
const turned = (text: string) => turnedBrackets[text] ?? text;

/**
 * Joined letter forms as plain letters, and a word that was written letter by letter as one word. Digits and the lone
 * "and" between two words stay apart.
 */
export function fixPdfArabic(text: string): string {
  const plain = text.normalize("NFKC");
  if (!arabicScript.test(plain)) return plain;
  return plain.replace(/(?<![^ ])[\u0621-\u064a](?: [\u0621-\u064a])+(?![^ ])/g, (letters) =>
    /^. و .$/.test(letters) ? letters : letters.replaceAll(" ", ""),
  );
}

// No phrases: headings of files.
const columnWords = ["تاريخ", "بيان", "وارد", "صادر", "سعر", "مدين", "دائن", "رصيد", "كمية"]
  .concat(["الصنف", "تفاصيل", "مبلغ"])
  .map(normalizeArabicKey);
const wholeColumnWords =
  /(?<!\p{L})(?:عليه|له|date|description|details|price|debit|credit|balance)(?!\p{L})/u;

function isColumnName(text: string): boolean {
  const key = normalizeArabicKey(text);
  return columnWords.some((word) => key.includes(word)) || wholeColumnWords.test(key);
}

const farthestCentre = 70;

/** One text for each column; nothing when the line is no line of the table. */
function inColumns(cells: readonly Cell[], centres: readonly number[]): string[] | undefined {
  if (centres.length < 3 || cells.length < 2) return undefined;
  const columns = centres.map(() => [] as string[]);
  for (const { text, centre } of cells) {
    const distances = centres.map((column) => Math.abs(column - centre));
    const nearest = Math.min(...distances);
    if (nearest > farthestCentre) return undefined;
    columns[distances.indexOf(nearest)]?.push(text);
  }
  return columns.map((texts) => texts.join(" "));
}
