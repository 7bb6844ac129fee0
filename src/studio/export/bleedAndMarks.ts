import type { PrintDesign } from "../../core/records/studio.ts";
import { designSize } from "../designs/packageTables.ts";

/** A picture and the size in mm at which it is to be printed. */
export interface PrintSheet {
  canvas: HTMLCanvasElement;
  wmm: number;
  hmm: number;
}

const marksRoom = 7;

/**
 * The drawing as the printing house wants it: its edges stretched over the bleed, so that cutting leaves no white line,
 * and marks that show where to cut.
 */
export function addBleedAndMarks(design: PrintDesign, drawing: HTMLCanvasElement): PrintSheet {
  const { mw, mh } = designSize(design);
  const bleed = design.bl ?? 0;
  const room = bleed + (design.cm ? marksRoom : 0);
  if (room === 0) return { canvas: drawing, wmm: mw, hmm: mh };

  const { width, height } = drawing;
  const pixels = (mm: number) => Math.round((mm * width) / mw);
  const margin = pixels(room);
  const canvas = document.createElement("canvas");
  canvas.width = width + 2 * margin;
  canvas.height = height + 2 * margin;
  const context = canvas.getContext("2d", { alpha: false });
  if (!context) throw new Error("no canvas");
  context.fillStyle = "#fff";
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.translate(margin, margin);
  if (bleed > 0) stretchEdges(context, drawing, pixels(bleed));
  context.drawImage(drawing, 0, 0);
  if (design.cm) {
    context.lineWidth = Math.max(1, (0.12 * width) / mw);
    drawCropMarks(context, drawing, pixels(bleed + 1.5), pixels(bleed + 5.5));
  }
  return { canvas, wmm: mw + 2 * room, hmm: mh + 2 * room };
}

/** Draws the outermost pixels of the drawing outwards, corners included. */
function stretchEdges(
  context: CanvasRenderingContext2D,
  drawing: HTMLCanvasElement,
  reach: number,
): void {
  const { width, height } = drawing;
  /** Where a part begins in the drawing, how long it is there, and where it comes to lie. */
  const parts = (length: number) => [
    { from: 0, size: 1, to: -reach, long: reach },
    { from: 0, size: length, to: 0, long: length },
    { from: length - 1, size: 1, to: length, long: reach },
  ];
  context.imageSmoothingEnabled = false;
  for (const x of parts(width))
    for (const y of parts(height))
      if (x.size === 1 || y.size === 1)
        context.drawImage(
          drawing,
          ...([x.from, y.from, x.size, y.size] as const),
          ...([x.to, y.to, x.long, y.long] as const),
        );
  context.imageSmoothingEnabled = true;
}

/** Two marks a corner go on where the edges end, `from` and `to` so far outside. */
function drawCropMarks(
  context: CanvasRenderingContext2D,
  { width, height }: HTMLCanvasElement,
  from: number,
  to: number,
): void {
  context.strokeStyle = "#000";
  context.beginPath();
  for (const [x, right] of [
    [0, -1],
    [width, 1],
  ] as const)
    for (const [y, down] of [
      [0, -1],
      [height, 1],
    ] as const) {
      context.moveTo(x + right * from, y);
      context.lineTo(x + right * to, y);
      context.moveTo(x, y + down * from);
      context.lineTo(x, y + down * to);
    }
  context.stroke();
}
