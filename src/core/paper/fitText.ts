import type { Measure, TextStyle } from "./drawings.ts";

/** The size at which a text fits into a width, but not below the smallest. */
export function fittingSize(
  text: string,
  style: TextStyle,
  width: number,
  smallest: number,
  measure: Measure,
): number {
  const needed = measure(text, style);
  if (needed <= width) return style.size;
  return Math.max(Math.min(smallest, style.size), Math.floor((style.size * width) / needed));
}

/** Drops characters from the end of a text that is too wide, and says so with "…". */
export function cutText(text: string, style: TextStyle, width: number, measure: Measure): string {
  if (measure(text, style) <= width) return text;
  const characters = [...text];
  // Notes may be long: halving finds the place in a few steps.
  let fits = 1;
  let tooMany = characters.length;
  while (tooMany - fits > 1) {
    const middle = (fits + tooMany) >> 1;
    if (measure(characters.slice(0, middle).join(""), style) <= width) fits = middle;
    else tooMany = middle;
  }
  return `${characters
    .slice(0, fits - 1)
    .join("")
    .trimEnd()}…`;
}

/** A somewhat smaller text is better than one that is cut; a figure is never cut. */
export function fitText(
  text: string,
  style: TextStyle,
  width: number,
  measure: Measure,
): { text: string; style: TextStyle } {
  const smallest = beginsWithFigure(text) ? 6 : Math.ceil(style.size * 0.75);
  const fitted = { ...style, size: fittingSize(text, style, width, smallest, measure) };
  return { text: cutText(text, fitted, width, measure), style: fitted };
}

/** An amount or a date, perhaps with its unit and side behind it. */
export const beginsWithFigure = (text: string) => text.length <= 30 && /^[-+]? ?\d/.test(text);

/** Breaks a text into lines at its blanks or another separator. */
export function wrapText(
  text: string,
  style: TextStyle,
  width: number,
  measure: Measure,
  separator = " ",
): string[] {
  const lines: string[] = [];
  for (const word of text.replace(/\s+/g, " ").split(separator).filter(Boolean)) {
    const longer = `${lines.at(-1)}${separator}${word}`;
    if (lines.length > 0 && measure(longer, style) <= width) lines[lines.length - 1] = longer;
    else lines.push(...wordLines(word, style, width, measure));
  }
  return lines;
}

/**
 * An address of mail or web breaks behind its signs, a word longer than any language needs anywhere. Any other that is
 * wider than the line stands alone, to be drawn smaller, as a number does.
 */
function wordLines(word: string, style: TextStyle, width: number, measure: Measure): string[] {
  if (word.includes(" ") || measure(word, style) <= width) return [word];
  const isEndless = (part: string) => part.length > 25 && !/\d/.test(part);
  const [first = "", ...others] = word
    .split(/(?<=[@./_-])(?<!\d.(?=\d))/)
    .flatMap((part) => (isEndless(part) ? (part.match(/.\p{M}*/gu) ?? []) : part));
  const lines = [first];
  for (const part of others) {
    const longer = `${lines.at(-1)}${part}`;
    if (measure(longer, style) <= width) lines[lines.length - 1] = longer;
    else lines.push(part);
  }
  return lines;
}

/** The lines of a text with parts between dashes. Within a part it breaks only where that is longer than a line. */
export const wrapParts = (text: string, style: TextStyle, width: number, measure: Measure) =>
  wrapText(text, style, width, measure, " — ").flatMap((part) =>
    wrapText(part, style, width, measure),
  );

/** One line where the text fits, else two: the first takes the words that fit, the second the rest. */
export function twoLines(
  text: string,
  style: TextStyle,
  width: number,
  measure: Measure,
): string[] {
  if (measure(text, style) <= width) return [text];
  const [first = ""] = wrapText(text, style, width, measure);
  // A first word that is too wide by itself leaves no second line.
  if (measure(first, style) > width) return [cutText(text, style, width, measure)];
  const rest = text.replace(/\s+/g, " ").trim().slice(first.length).trim();
  return [first, cutText(rest, style, width, measure)];
}
