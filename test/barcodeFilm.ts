import { writeFileSync } from "node:fs";

const oddDigits =
  "0001101 0011001 0010011 0111101 0100011 0110001 0101111 0111011 0110111 0001011".split(" ");
const rightDigits = oddDigits.map((bars) => bars.replace(/./g, (bar) => (bar === "1" ? "0" : "1")));
const evenDigits = rightDigits.map((bars) => [...bars].reverse().join(""));
/** The first of 13 digits has no bars: it is told by which of the next six are written the even way. */
const firstDigits = "000000 001011 001101 001110 010011 011001 011100 010101 010110 011010".split(
  " ",
);

/** The bars of an EAN-13 as ones and zeros. */
export function ean13(code: string): string {
  const [first = 0, ...digits] = Array.from(code, Number);
  const left = digits
    .slice(0, 6)
    .map((digit, index) => (firstDigits[first]?.[index] === "1" ? evenDigits : oddDigits)[digit]);
  const right = digits.slice(6).map((digit) => rightDigits[digit]);
  return ["101", ...left, "01010", ...right, "101"].join("");
}

/** Widths of bar and gap in turn, for the values 0 to 102. */
const code128Widths = `
  212222 222122 222221 121223 121322 131222 122213 122312 132212 221213 221312 231212 112232 122132 122231 113222 123122
  123221 223211 221132 221231 213212 223112 312131 311222 321122 321221 312212 322112 322211 212123 212321 232121 111323
  131123 131321 112313 132113 132311 211313 231113 231311 112133 112331 132131 113123 113321 133121 313121 211331 231131
  213113 213311 213131 311123 311321 331121 312113 312311 332111 314111 221411 431111 111224 111422 121124 121421 141122
  141221 112214 112412 122114 122411 142112 142211 241211 221114 413111 241112 134111 111242 121142 121241 114212 124112
  124211 411212 421112 421211 212141 214121 412121 111143 111341 131141 114113 114311 411113 411311 113141 114131 311141
  411131`
  .trim()
  .split(/\s+/);
const startB = { value: 104, widths: "211214" };
const end = "2331112";

/** The bars of a Code 128 for letters, digits and signs. */
export function code128(text: string): string {
  const values = Array.from(text, (char) => char.charCodeAt(0) - 32);
  const sum = values.reduce((total, value, index) => total + value * (index + 1), startB.value);
  const widths = [...values, sum % 103].map((value) => code128Widths[value]);
  return Array.from([startB.widths, ...widths, end].join(""), (width, index) =>
    (index % 2 ? "0" : "1").repeat(Number(width)),
  ).join("");
}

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
