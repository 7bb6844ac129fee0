import { encodeEan13 } from "./encodeEan13.ts";

export interface Ean13Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

export interface Ean13Text {
  text: string;
  /** Typed for this very barcode, not taken from the design's field: a wrong one is then told otherwise. */
  isOwn: boolean;
  /** For the message in place of a wrong code. */
  canvasWidth: number;
  fontFamily: string;
}

/** Paints an EAN-13 on white into the box; a text that is none becomes a message. */
export function drawEan13(
  context: CanvasRenderingContext2D,
  { x, y, w, h }: Ean13Box,
  { text, isOwn, canvasWidth, fontFamily }: Ean13Text,
): void {
  const code = encodeEan13(text);
  const middle = x + w / 2;
  context.save();
  context.fillStyle = "#fff";
  context.fillRect(x, y, w, h);
  context.textBaseline = "alphabetic";
  if (code) {
    context.fillStyle = "#000";
    drawBars(context, { x, y, w, h }, code.bits);
    context.font = `${h * 0.16}px "Courier New", monospace`;
    context.direction = "ltr";
    context.textAlign = "left";
    const left = `${code.full[0]}  ${code.full.slice(1, 7)} `;
    // The middle guard stands in the gap between the halves.
    const start = middle - context.measureText(left).width;
    context.fillText(`${left} ${code.full.slice(7)}`, start, y + h * 0.98);
  } else {
    context.fillStyle = "#c0392b";
    context.font = `${canvasWidth * 0.026}px ${fontFamily}`;
    context.direction = "rtl";
    context.textAlign = "center";
    context.fillText(
      isOwn ? "الباركود: اكتب 12 أو 13 رقم صحيح" : "اكتب رقم الباركود (EAN-13)",
      middle,
      y + h / 2,
    );
  }
  context.restore();
}

function drawBars(context: CanvasRenderingContext2D, { x, y, w, h }: Ean13Box, bits: string) {
  const room = (0.88 * w) / bits.length;
  // Between pixels an edge turns grey, and of grey a printer's dots make another number. Below two it is only looked at.
  const module = room < 2 ? room : Math.floor(room);
  const start = module * Math.round((x + (w - bits.length * module) / 2) / module);
  // Neighbours are one bar: no light shows between them, and none is wider than it should be.
  for (const { 0: bar, index } of bits.matchAll(/1+/g)) {
    const isGuard = index < 3 || (index >= 45 && index < 50) || index >= 92;
    context.fillRect(
      start + index * module,
      y + h * 0.04,
      bar.length * module,
      h * (isGuard ? 0.86 : 0.78),
    );
  }
}
