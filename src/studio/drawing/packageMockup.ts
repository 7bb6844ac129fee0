/*
 * Paints a finished design picture onto a simple package standing on a grey ground. `packagePlace`
 * first works out the canvas size and the boxes of the package, and `renderMockup` then paints
 * from back to front: ground, handles, body with its shadow, picture, and last the effects that
 * belong to the shape. Lengths mostly derive from `across`, so the scene scales as a whole. The
 * small helpers fill boxes and shapes or stroke thin lines, and the painters for each shape build
 * on them.
 */
import type { PackageShape, PrintDesign } from "../../core/records/studio.ts";
import { designSize } from "../designs/packageTables.ts";
import type { Box } from "./canvasText.ts";

/** The design's picture as it will look on the bag, box or label; `across` is the width to aim at, in pixels. */
export function renderMockup(
  design: PrintDesign,
  picture: HTMLCanvasElement,
  across: number,
): HTMLCanvasElement {
  const place = packagePlace(design, across);
  const canvas = document.createElement("canvas");
  canvas.width = place.width;
  canvas.height = place.height;
  const context = canvas.getContext("2d");
  if (!context) throw new Error("no canvas");
  const colour = design.bg || "#fff";
  const { face, body, depth } = place;

  drawGround(context, place);
  // Comes before the body, which then covers the lower half of the round handle ends.
  if (design.shape === "shop") drawHandles(context, body, across);
  // The shadow belongs to the body alone; without restoring, the picture and the effects would
  // cast one too.
  context.save();
  context.shadowColor = "rgba(0,0,0,.25)";
  context.shadowBlur = 0.03 * across;
  context.shadowOffsetY = 0.012 * across;
  // Colours the whole front, so the sealed strip above the picture has the design's background.
  fill(context, colour, body);
  context.restore();
  context.imageSmoothingQuality = "high";
  context.drawImage(picture, face.x, face.y, face.w, face.h);

  if (design.shape === "sack") drawWeave(context, face, across);
  // The strip from the top of the body to the top of the face. Its height is the seal of
  // `packagePlace`, which is above 0 for these two shapes.
  if (design.shape === "flat" || design.shape === "gus")
    drawSeal(context, { ...body, h: face.y - body.y });
  if (design.shape === "gus") drawFolds(context, face);
  if (design.shape === "shop" || design.shape === "flat") drawSheen(context, face);
  if (design.shape === "box") drawBoxSides(context, face, depth, colour);
  return canvas;
}

interface PackagePlace {
  width: number;
  height: number;
  /** Around the package. */
  margin: number;
  /** What carries the design, and the whole front with its sealed strip. */
  face: Box;
  body: Box;
  /** How far a box reaches back, to the side and upwards. */
  depth: { x: number; y: number };
}

/**
 * These shapes get a strip above the face. `renderMockup` tests for the same two before it calls
 * `drawSeal`, so both places must change together.
 */
const sealed: readonly PackageShape[] = ["flat", "gus"];

/** Where the package stands on its picture. */
export function packagePlace(design: PrintDesign, across: number): PackagePlace {
  const { mw, mh } = designSize(design);
  const { shape } = design;
  const widest = (shape === "lbl" ? 0.8 : 0.62) * across;
  // The width is tried first, then the height is capped and the width follows from it, which keeps
  // the proportions. For 500 × 1500 mm and 700 across, 434 would need a height of 1302; the cap
  // makes it 875, and the width becomes about 292.
  const h = Math.min((widest * mh) / mw, 1.25 * across);
  const w = (h * mw) / mh;
  const margin = 0.1 * across;
  const seal = sealed.includes(shape) ? 0.05 * across : 0;
  const handles = shape === "shop" ? 0.2 * across : 0;
  const depth = shape === "box" ? { x: 0.22 * w, y: 0.12 * w } : { x: 0, y: 0 };
  // With the present factors the sum does not exceed `across`: a label takes 0.8 + 0.2, a box at
  // most 0.62 × 1.22 + 0.2 = 0.956. Larger factors would widen the canvas instead of cutting the
  // package.
  const width = Math.round(Math.max(across, w + depth.x + 2 * margin));
  const x = (width - w - depth.x) / 2;
  // Handles and the top of a box rise above the body, so it moves down by their height. Of the 2.4
  // margins in the canvas height, 0.7 lie above and 1.7 below, where the ground shadow falls.
  const y = 0.7 * margin + handles + depth.y;
  return {
    width,
    height: Math.round(2.4 * margin + handles + depth.y + seal + h),
    margin,
    face: { x, y: y + seal, w, h },
    body: { x, y, w, h: seal + h },
    depth,
  };
}

type Context = CanvasRenderingContext2D;

function fill(context: Context, colour: string | CanvasGradient, { x, y, w, h }: Box): void {
  context.fillStyle = colour;
  context.fillRect(x, y, w, h);
}

function fillShape(context: Context, colours: readonly string[], corners: [number, number][]) {
  context.beginPath();
  // On an empty path the first `lineTo` only sets the starting point.
  for (const corner of corners) context.lineTo(...corner);
  context.closePath();
  // The same path is filled once per colour, so a translucent shade can lie on an opaque base.
  for (const colour of colours) {
    context.fillStyle = colour;
    context.fill();
  }
}

/** Thin lines, each from one point to another. */
function strokeLines(
  context: Context,
  colour: string,
  lines: Iterable<readonly [number, number, number, number]>,
): void {
  context.strokeStyle = colour;
  context.lineWidth = 1;
  // One path and one stroke for all lines: where translucent lines cross, the colour is not laid
  // on twice.
  context.beginPath();
  for (const [x1, y1, x2, y2] of lines) {
    context.moveTo(x1, y1);
    context.lineTo(x2, y2);
  }
  context.stroke();
}

/**
 * `to` itself is left out. `by` must be above 0, as a step of 0 would never reach the end.
 */
function* steps(from: number, to: number, by: number) {
  for (let place = from; place < to; place += by) yield place;
}

/** A gradient from the first point to the second. */
function gradient(
  context: Context,
  [x1, y1, x2, y2]: [number, number, number, number],
  stops: readonly (readonly [number, string])[],
): CanvasGradient {
  const blend = context.createLinearGradient(x1, y1, x2, y2);
  for (const [at, colour] of stops) blend.addColorStop(at, colour);
  return blend;
}

function drawGround(context: Context, { width, height, margin, body, depth }: PackagePlace): void {
  const light = gradient(
    context,
    [0, 0, 0, height],
    [
      [0, "#eef0f3"],
      [1, "#d5d9df"],
    ],
  );
  fill(context, light, { x: 0, y: 0, w: width, h: height });
  // The shadow is as wide as front and side together. It spans 0.12 to 0.48 margins below the
  // body, well within the 1.7 kept there.
  const reach = (body.w + depth.x) / 2;
  context.fillStyle = "rgba(0,0,0,.18)";
  context.beginPath();
  const floor = body.y + body.h + 0.3 * margin;
  context.ellipse(body.x + reach, floor, reach, 0.18 * margin, 0, 0, 2 * Math.PI);
  context.fill();
}

function drawHandles(context: Context, { x, y, w }: Box, across: number): void {
  context.save();
  context.strokeStyle = "#8b6b3e";
  context.lineWidth = 0.022 * across;
  context.lineCap = "round";
  // The control points lie 0.3 × `across` above the body, but such a curve climbs only three
  // quarters of that, 0.225. The room above is 0.27, from the 0.2 for handles and 0.7 margins in
  // `packagePlace`; change these together.
  const top = y - 1.5 * 0.2 * across;
  const middle = x + 0.5 * w;
  for (const start of [x + 0.28 * w, x + 0.72 * w]) {
    context.beginPath();
    context.moveTo(start, y);
    context.bezierCurveTo(start, top, middle, top, middle, y);
    context.stroke();
  }
  context.restore();
}

function drawWeave(context: Context, { x, y, w, h }: Box, across: number): void {
  // At 700 across the threads are 5.6 pixels apart; the minimum of 3 keeps small pictures from
  // turning into a grey area.
  const gap = Math.max(3, 0.008 * across);
  strokeLines(context, "rgba(0,0,0,.10)", [
    ...[...steps(x, x + w, gap)].map((at) => [at, y, at, y + h] as const),
    ...[...steps(y, y + h, gap)].map((at) => [x, at, x + w, at] as const),
  ]);
  // The sewn mouth.
  context.setLineDash([6, 5]);
  strokeLines(context, "rgba(0,0,0,.35)", [[x, y + 0.03 * h, x + w, y + 0.03 * h]]);
  // The context is not saved here, so the dashes are undone by hand.
  context.setLineDash([]);
}

function drawSeal(context: Context, strip: Box): void {
  const { x, y, w, h } = strip;
  fill(context, "rgba(0,0,0,.14)", strip);
  // Stops short by the lean of a line, so that the last one still ends inside the strip. A strip
  // 35 high has a line every 12.25 pixels, each leaning 7.
  const slants = [...steps(x, x + w - 0.2 * h, 0.35 * h)];
  strokeLines(
    context,
    "rgba(0,0,0,.35)",
    slants.map((at) => [at, y, at + 0.2 * h, y + h]),
  );
}

function drawFolds(context: Context, { x, y, w, h }: Box): void {
  const depth = 0.07 * w;
  const shade = [
    [0, "rgba(0,0,0,.28)"],
    [1, "rgba(0,0,0,0)"],
  ] as const;
  fill(context, gradient(context, [x, 0, x + depth, 0], shade), { x, y, w: depth, h });
  const right = x + w - depth;
  // The points run from the right edge inwards, which mirrors the left fold: dark outside, nothing
  // at the inner end.
  fill(context, gradient(context, [x + w, 0, right, 0], shade), { x: right, y, w: depth, h });
  strokeLines(context, "rgba(0,0,0,.2)", [[x, y + 0.93 * h, x + w, y + 0.93 * h]]);
}

/**
 * Covers the face but not the strip above it. White fades out over the first 30% of the width,
 * then black grows towards the right.
 */
function drawSheen(context: Context, face: Box): void {
  const sheen = gradient(
    context,
    [face.x, 0, face.x + face.w, 0],
    [
      [0, "rgba(255,255,255,.22)"],
      // The same white and black without strength: plain "transparent" would grey the way there.
      [0.3, "rgba(255,255,255,0)"],
      [0.3, "rgba(0,0,0,0)"],
      [1, "rgba(0,0,0,.12)"],
    ],
  );
  fill(context, sheen, face);
}

/**
 * The right side and the top share the edge that runs back from the upper right corner, so both
 * must use the same `depth`. The design's colour goes first and opaque; the shade alone would let
 * the ground show through.
 */
function drawBoxSides(
  context: Context,
  { x, y, w, h }: Box,
  depth: { x: number; y: number },
  colour: string,
): void {
  const right = x + w;
  fillShape(
    context,
    [colour, "rgba(0,0,0,.38)"],
    [
      [right, y],
      [right + depth.x, y - depth.y],
      [right + depth.x, y + h - depth.y],
      [right, y + h],
    ],
  );
  fillShape(
    context,
    [colour, "rgba(255,255,255,.35)"],
    [
      [x, y],
      [x + depth.x, y - depth.y],
      [right + depth.x, y - depth.y],
      [right, y],
    ],
  );
}
