import { columnOf } from "./pdfColumns.ts";
import { endOf, isClose, isParted, type Piece, type Span } from "./pdfText.ts";

const edges: readonly ((text: Span) => number)[] = [
  ({ x }) => x,
  endOf,
  ({ x, width }) => x + width / 2,
];

/**
 * A text that is too long for its column ends where the next number begins. Such a number is known by those above and
 * below it, with which it stands in one line; one that ends a text does not.
 */
export function numbersInLine(
  lines: readonly (readonly Piece[])[],
  bounds: readonly number[],
): ReadonlySet<Piece> {
  const columns = [...bounds, 0].map(() => ({ alone: [] as Piece[], beside: [] as Piece[] }));
  for (const line of lines)
    for (const [index, piece] of line.entries()) {
      if (!piece.isNumber) continue;
      const [before, next] = [line[index - 1], line[index + 1]];
      const isBeside = (before && touches(before, piece)) || (next && touches(piece, next));
      columns[columnOf(piece, bounds)]![isBeside ? "beside" : "alone"].push(piece);
    }
  const found = columns.flatMap(({ alone, beside }) => {
    // The edge that changes least is the one at which the column lines up.
    const [{ edge, places }] = edges
      .map((edge) => ({ edge, places: new Set(alone.map((piece) => Math.round(edge(piece)))) }))
      .sort((a, b) => a.places.size - b.places.size) as [
      { edge: (text: Span) => number; places: Set<number> },
    ];
    return beside.filter((piece) =>
      [-1, 0, 1].some((off) => places.has(Math.round(edge(piece)) + off)),
    );
  });
  return new Set(found);
}

const touches = (before: Piece, next: Piece) => isClose(before, next) && !isParted(before, next);
