import { writeFileSync } from "node:fs";

import { encodeCode128 } from "../src/core/barcodes/encodeCode128.ts";
import { encodeEan13 } from "../src/core/barcodes/encodeEan13.ts";

/** The bars of an EAN-13 as ones and zeros. */
export const ean13 = (code: string) => encodeEan13(code)?.bits ?? "";

/** The bars of a Code 128 for letters, digits and signs. */
export const code128 = (text: string) =>
  (encodeCode128(text) ?? []).map((width, i) => (i % 2 ? "0" : "1").repeat(width)).join("");

const width = 640;
const height = 480;
const paper = 220;
const ink = 30;

/** Writes a film that shows one barcode after another for two seconds each, as a camera file of Chromium. */
export function writeBarcodeFilm(path: string, codes: readonly string[]): void {
  const colours = new Uint8Array(width * height * 0.5).fill(128);
  const film: Uint8Array[] = [
    Buffer.from(`YUV4MPEG2 W${width} H${height} F5:1 Ip A1:1 C420mpeg2\n`),
  ];
  for (const bars of codes) {
    const line = new Uint8Array(width).fill(paper);
    const barWidth = 3;
    const start = Math.floor((width - bars.length * barWidth) / 2);
    for (const [index, bar] of [...bars].entries())
      if (bar === "1") line.fill(ink, start + index * barWidth, start + (index + 1) * barWidth);
    const picture = new Uint8Array(width * height).fill(paper);
    for (let row = 120; row < 360; row++) picture.set(line, row * width);
    for (let frame = 0; frame < 10; frame++) film.push(Buffer.from("FRAME\n"), picture, colours);
  }
  writeFileSync(path, Buffer.concat(film));
}
