import { endOf, isArabic, isParted, type Piece, type Span } from "./pdfText.ts";

export interface Heading extends Span {
  text: string;
  /** What its column holds; nothing for one that may hold anything. */
  holds: "date" | "number" | undefined;
}

/** Between a text and the edge of its column. */
const padding = 1;
/** Texts may reach this far into the next column. */
const overhang = 4;

/**
 * Where the columns of a table part, one place between every two headings. Headings and texts may stand at the start, in
 * the middle or at the end of their columns, so each way of drawing the columns is tried: the first with the fewest
 * faults is right.
 */
export function columnBounds(
  headings: readonly Heading[],
  lines: readonly (readonly Piece[])[],
): number[] {
  const texts = lines.flat();
  const from = Math.min(...[...headings, ...texts].map(({ x }) => x)) - padding;
  const to = Math.max(...[...headings, ...texts].map(endOf)) + padding;
  const gaps = headings
    .slice(1)
    .map((next, index) => widestGap(endOf(headings[index]!), next.x, texts));
  const between = [from, ...gaps, to];
  const beginning = [...headings.map(({ x }) => x - padding), to];
  const ending = [from, ...headings.map((heading) => endOf(heading) + padding)];
  const numbers = texts.filter(({ isNumber }) => isNumber);
  // Else, under headings in the middle, the figures beside an empty column would seem to be its own.
  const isEnding = countAskew(ending, headings, numbers) === 0;
  const centred = () => {
    const bounds = Array.from({ length: 60 }, (_, step) =>
      centredBounds(headings, from - 2 * step),
    );
    // Several may seem right. Where headings stand in the middle, most figures are nearest to their own.
    const far = new Map(bounds.map((one) => [one, countFar(one, headings, numbers)]));
    return bounds.sort((a, b) => far.get(a)! - far.get(b)!);
  };
  function* ways() {
    yield* headings.some(isArabic) ? [ending, beginning] : [beginning];
    if (isEnding) yield ending;
    yield* centred();
    yield ending;
    yield between;
  }
  let best = between;
  let fewest = countFaults(between, headings, lines) + countAskew(between, headings, texts);
  for (const bounds of ways()) {
    const faults = countFaults(bounds, headings, lines);
    if (faults < fewest) [best, fewest] = [bounds, faults];
    // Before the next way is asked for: it may have to be worked out.
    if (fewest === 0) break;
  }
  return best.slice(1, -1);
}

/** Each heading has as much of its column before it as behind. */
function centredBounds(headings: readonly Span[], edge: number): number[] {
  const bounds = [edge];
  for (const { x, width } of headings) bounds.push(2 * x + width - bounds.at(-1)!);
  return bounds;
}

export const isCrossed = (bound: number, text: Span) =>
  text.x < bound - overhang && endOf(text) > bound + overhang;

/** Whether a column ends between two neighbours. */
export const isBetween = (bound: number, before: Span, next: Span) =>
  bound > endOf(before) - overhang && bound < next.x + overhang;

/** Texts that reach into another column, share one with a text of their line, or don't fit its heading. */
function countFaults(
  bounds: readonly number[],
  headings: readonly Heading[],
  lines: readonly (readonly Piece[])[],
): number {
  const [from, to] = [bounds[0]! - overhang, bounds.at(-1)! + overhang];
  const inner = bounds.slice(1, -1);
  const isOutside = (text: Span) =>
    text.x < from || endOf(text) > to || inner.some((bound) => isCrossed(bound, text));
  if (headings.some(isOutside)) return Infinity;
  let faults = 0;
  for (const line of lines) {
    let before: { column: number; piece: Piece } | undefined;
    for (const piece of line) {
      const column = columnOf(piece, inner);
      const isSecond = before?.column === column && isParted(before.piece, piece);
      if (isOutside(piece) || isSecond || !fits(piece, headings[column]!)) faults++;
      before = { column, piece };
    }
  }
  return faults;
}

function fits({ isDate, text }: Piece, { holds }: Heading): boolean {
  if (holds === "number") return !isDate && /\p{Nd}/u.test(text);
  return isDate === (holds === "date");
}

/** Whether a text lines up neither with an edge of another nor with its middle. */
export function isAskew(text: Span, other: Span): boolean {
  const [start, end] = [text.x - other.x, endOf(text) - endOf(other)];
  return Math.min(...[start, end, (start + end) / 2].map(Math.abs)) > padding;
}

const countAskew = (
  bounds: readonly number[],
  headings: readonly Span[],
  texts: readonly Span[],
): number =>
  texts.filter((text) => isAskew(text, headings[columnOf(text, bounds.slice(1, -1))]!)).length;

/** Figures that stand nearer to another heading than to that of their column. */
const countFar = (
  bounds: readonly number[],
  headings: readonly Span[],
  numbers: readonly Span[],
): number =>
  numbers.filter((number) => {
    const away = ({ x, width }: Span) => Math.abs(x + width / 2 - number.x - number.width / 2);
    const own = headings[columnOf(number, bounds.slice(1, -1))]!;
    return headings.some((other) => away(other) < away(own));
  }).length;

/** The column that holds most of a text. */
export function columnOf(text: Span, bounds: readonly number[]): number {
  let best = { column: 0, width: -Infinity };
  for (let column = 0; column <= bounds.length; column++) {
    const [from, to] = [bounds[column - 1] ?? -Infinity, bounds[column] ?? Infinity];
    const width = Math.min(endOf(text), to) - Math.max(text.x, from);
    if (width > best.width) best = { column, width };
  }
  return best.column;
}

/** The middle of the widest stretch between two headings that the fewest texts cover. */
function widestGap(from: number, to: number, texts: readonly Span[]): number {
  const edges = texts
    .filter((text) => text.x < to && endOf(text) > from)
    .flatMap((text) => [
      { at: Math.max(from, text.x), change: 1 },
      { at: Math.min(to, endOf(text)), change: -1 },
    ])
    .sort((a, b) => a.at - b.at || a.change - b.change);
  let best = { covered: Infinity, width: 0, middle: (from + to) / 2 };
  let [covered, last] = [0, from];
  for (const { at, change } of [...edges, { at: to, change: 0 }]) {
    const width = at - last;
    const isBetter = covered < best.covered || (covered === best.covered && width > best.width);
    if (width > 0 && isBetter) best = { covered, width, middle: last + width / 2 };
    covered += change;
    last = at;
  }
  return best.middle;
}
