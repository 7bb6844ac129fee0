/*
 * Draws one of several ornamental borders along the edges of a box. `drawFrame` sets colour and
 * line width, picks a painter from `frames` by number and restores the context afterwards, so a
 * painter may change the line width freely. The measures of most ornaments are multiples of the
 * line width `d`, so they grow with it. Beads, rings and diamonds take their centres from
 * `ornamentPlaces`; waves and curved corners trace their own paths.
 */
import type { Box } from "./canvasText.ts";

/** Draws an ornamental frame on the edge of the box and inside it; `d` is the width of its line. */
export function drawFrame(
  context: CanvasRenderingContext2D,
  box: Box,
  style: number,
  colour: string,
  d: number,
): void {
  context.save();
  context.strokeStyle = context.fillStyle = colour;
  context.lineWidth = d;
  context.lineJoin = "round";
  // A number without an entry falls back to pearls.
  (frames[style] ?? pearls)(context, box, d);
  context.restore();
}

type Frame = (context: CanvasRenderingContext2D, box: Box, d: number) => void;

/**
 * Stands above `frames` because that array reads this constant while the module loads; the two
 * function declarations in it may follow later.
 */
const pearls: Frame = (context, box, d) => {
  const radius = 0.9 * d;
  strokeInset(context, box, 3 * radius);
  // Centres lie one radius inside, so pearls touch the edge of the box. They end 1.8 d inside, and
  // the line at 2.7 d begins at 2.2 d.
  for (const [x, y] of ornamentPlaces(box, 3.4 * radius, radius)) {
    circle(context, x, y, radius);
    context.fill();
  }
};

/** By number: two lines, rings, waves, curved corners, diamonds, pearls. */
const frames: readonly Frame[] = [
  (context, box, d) => {
    strokeInset(context, box, 0);
    context.lineWidth = 0.5 * d;
    strokeInset(context, box, 2.2 * d);
  },
  (context, box, d) => {
    const unit = 2.6 * d;
    strokeInset(context, box, 1.9 * unit);
    context.lineWidth = 0.7 * d;
    for (const [x, y] of ornamentPlaces(box, 1.5 * unit, unit)) {
      // The radius is half the spacing, so neighbouring rings just about touch.
      circle(context, x, y, 0.75 * unit);
      context.stroke();
    }
  },
  drawWaves,
  drawCurvedCorners,
  (context, box, d) => {
    const reach = 1.7 * d;
    strokeInset(context, box, 2.4 * reach);
    for (const [x, y] of ornamentPlaces(box, 3.2 * reach, reach)) {
      context.beginPath();
      context.moveTo(x, y - reach);
      context.lineTo(x + reach, y);
      context.lineTo(x, y + reach);
      context.lineTo(x - reach, y);
      context.closePath();
      context.fill();
    }
  },
  pearls,
];

const strokeInset = (context: CanvasRenderingContext2D, { x, y, w, h }: Box, by: number) =>
  context.strokeRect(x + by, y + by, w - 2 * by, h - 2 * by);

function circle(context: CanvasRenderingContext2D, x: number, y: number, radius: number) {
  // Without a new path each call would paint the earlier circles again.
  context.beginPath();
  context.arc(x, y, radius, 0, 2 * Math.PI);
}

/** Evenly along the four edges, corners included, each point kept `inset` inside the box. */
export function ornamentPlaces({ x, y, w, h }: Box, spacing: number, inset: number) {
  // Rounding to whole steps makes the spacing approximate: a width of 100 at spacing 30 gives 3
  // steps of 33.3. At least two steps put a point in the middle of an edge.
  const across = Math.max(2, Math.round(w / spacing));
  const down = Math.max(2, Math.round(h / spacing));
  const places: [x: number, y: number][] = [];
  for (let step = 0; step <= across; step++)
    places.push([x + (w * step) / across, y], [x + (w * step) / across, y + h]);
  // Leaves out both ends, as the loop above has already placed the corners.
  for (let step = 1; step < down; step++)
    places.push([x, y + (h * step) / down], [x + w, y + (h * step) / down]);
  // With start 0, length 100 and inset 5, 0 becomes 5 and 100 becomes 95, while 33.3 stays.
  const within = (value: number, start: number, length: number) =>
    Math.min(Math.max(value, start + inset), start + length - inset);
  return places.map(([left, top]) => [within(left, x, w), within(top, y, h)] as const);
}

function drawWaves(context: CanvasRenderingContext2D, { x, y, w, h }: Box, d: number): void {
  context.lineWidth = 0.8 * d;
  // One wave is 7 d long and swings 1.8 d to each side.
  const wave = (run: number) => Math.sin((run / (7 * d)) * 2 * Math.PI) * 1.8 * d;
  const line = (length: number, point: (run: number) => readonly [number, number]) => {
    context.beginPath();
    for (let run = 0; run <= length; run += 2) context.lineTo(...point(run));
    context.stroke();
  };
  // The outer line swings between 0 and 3.6 d from the edge, so it just stays in the box. Both
  // lines share one phase and run parallel.
  for (const inset of [1.8 * d, 5 * d]) {
    line(w, (run) => [x + run, y + inset + wave(run)]);
    line(w, (run) => [x + run, y + h - inset + wave(run)]);
    line(h, (run) => [x + inset + wave(run), y + run]);
    line(h, (run) => [x + w - inset + wave(run), y + run]);
  }
}

function drawCurvedCorners(context: CanvasRenderingContext2D, { x, y, w, h }: Box): void {
  const radius = 0.09 * Math.min(w, h);
  const quarter = Math.PI / 2;
  context.beginPath();
  // Each corner is cut by a circle around itself, from one edge to the next.
  const corners = [
    [x, y, 1],
    [x + w, y, 2],
    [x + w, y + h, 3],
    [x, y + h, 4],
  ] as const;
  // Running backwards bends each arc into the box: the first goes from below the corner to its
  // right. `arc` joins its start to the end of the previous one by a straight line, which draws
  // the edges; closing the path adds the left one.
  for (const [left, top, turn] of corners)
    context.arc(left, top, radius, turn * quarter, (turn - 1) * quarter, true);
  context.closePath();
  context.stroke();
}
