import type { DesignElement } from "../../core/records/studio.ts";

/** In percent of the design. */
export type Geometry = Pick<DesignElement, "x" | "y" | "w" | "h">;

/** A line that a dragged element has snapped to. */
export interface Guide {
  isVertical: boolean;
  at: number;
}

const smallest = 3;
const reach = 1.4;
const tenth = (value: number) => Math.round(value * 10) / 10;

/** Rounded as it is stored. */
export const roundedGeometry = ({ x, y, w, h }: Geometry): Geometry => ({
  x: tenth(x),
  y: tenth(y),
  w: tenth(w),
  h: tenth(h),
});

/** A thin line keeps its thickness, everything else stays large enough to be caught. */
const atLeast = (size: number, before: number) => Math.max(size, Math.min(smallest, before));

/** Where a drag by so many percent brings an element; a resized one keeps its top left corner. */
export function dragged(
  { x, y, w, h }: Geometry,
  dx: number,
  dy: number,
  isResizing: boolean,
): Geometry {
  if (!isResizing) return { x: x + dx, y: y + dy, w, h };
  return { x, y, w: atLeast(w + dx, w), h: atLeast(h + dy, h) };
}

/** Pulls an element to the edges and middles of the page and of the others. */
export function snapGeometry(
  elements: readonly DesignElement[],
  id: string,
  { x, y, w, h }: Geometry,
  isResizing: boolean,
): Geometry & { guides: Guide[] } {
  const others = elements.filter((element) => element.id !== id && !element.hid);
  const columns = [0, 50, 100, ...others.flatMap((one) => edges(one.x, one.w))];
  const rows = [0, 50, 100, ...others.flatMap((one) => edges(one.y, one.h))];
  const column = nearest(isResizing ? [x + w] : edges(x, w), columns);
  const row = nearest(isResizing ? [y + h] : edges(y, h), rows);
  const [dx, dy] = [column?.offset ?? 0, row?.offset ?? 0];
  return {
    ...dragged({ x, y, w, h }, dx, dy, isResizing),
    guides: [
      ...(column ? [{ isVertical: true, at: column.target }] : []),
      ...(row ? [{ isVertical: false, at: row.target }] : []),
    ],
  };
}

const edges = (start: number, size: number) => [start, start + size / 2, start + size];

/** The first of the closest pairs. */
function nearest(candidates: readonly number[], targets: readonly number[]) {
  let best: { offset: number; target: number } | undefined;
  for (const candidate of candidates)
    for (const target of targets) {
      const distance = Math.abs(target - candidate);
      if (distance < reach - 1e-9 && (!best || distance < Math.abs(best.offset)))
        best = { offset: target - candidate, target };
    }
  return best;
}

export type PagePlace = "l" | "c" | "r" | "t" | "m" | "b";

export function alignOnPage({ w, h }: Geometry, place: PagePlace): Partial<Geometry> {
  const places: Record<PagePlace, Partial<Geometry>> = {
    l: { x: 0 },
    c: { x: tenth((100 - w) / 2) },
    r: { x: tenth(100 - w) },
    t: { y: 0 },
    m: { y: tenth((100 - h) / 2) },
    b: { y: tenth(100 - h) },
  };
  return places[place];
}

export const nudgeElement = (
  { x, y, w, h }: Geometry,
  dx: number,
  dy: number,
  dw = 0,
  dh = 0,
): Geometry =>
  roundedGeometry({ x: x + dx, y: y + dy, w: atLeast(w + dw, w), h: atLeast(h + dh, h) });

/** The elements with one of them a step nearer to the front (+1) or the back (-1); the same list when it can't go on. */
export function moveLayer(
  elements: readonly DesignElement[],
  id: string,
  step: 1 | -1,
): readonly DesignElement[] {
  const from = elements.findIndex((element) => element.id === id);
  const to = from + step;
  if (from < 0 || to < 0 || to >= elements.length) return elements;
  const moved = [...elements];
  [moved[from], moved[to]] = [moved[to]!, moved[from]!];
  return moved;
}
