// Draws the built-in logos as PNG files: node scripts/drawLogos.mjs
import { readFileSync, writeFileSync } from "node:fs";
import { crc32, deflateSync } from "node:zlib";

import { chromium } from "playwright";
import { runnerImport } from "vite";

/** @type {{ module: { chromiumPath: () => string } }} */
const { module } = await runnerImport("./scripts/browser.ts");
const browser = await chromium.launch({ executablePath: module.chromiumPath() });
const font = readFileSync("web/public/fonts/reem-kufi-arabic-wght-normal.woff2", "base64");
const style = `@font-face{font-family:"Tabrixo Geo";font-weight:400 700;src:url(data:font/woff2;base64,${font})}body{margin:0}svg{display:block}`;

// The installed program's icons lie beside the page.
for (const [name, width, height, target] of /** @type {const} */ ([
  ["logo", 429, 479, "src/core/icons/logo.png"],
  ["logoMark", 264, 258, "src/core/icons/logoMark.png"],
  ["appIcon", 192, 192, "web/public/icon-192.png"],
  ["appIcon", 512, 512, "web/public/icon-512.png"],
])) {
  const path = `src/core/icons/${name}`;
  const page = await browser.newPage({ viewport: { width, height } });
  await page.setContent(`<style>${style}</style>${readFileSync(`${path}.svg`, "utf8")}`);
  await page.evaluate(() => document.fonts.ready);
  const drawn = await page.screenshot({ omitBackground: true });
  const pixels = await page.evaluate(
    readPixels,
    `data:image/png;base64,${drawn.toString("base64")}`,
  );
  writeFileSync(target, indexedPng(pixels, width));
}
await browser.close();

/** @param {string} url */
async function readPixels(url) {
  const image = Object.assign(new Image(), { src: url });
  await image.decode();
  const { naturalWidth: width, naturalHeight: height } = image;
  const context = Object.assign(document.createElement("canvas"), { width, height }).getContext(
    "2d",
  );
  context?.drawImage(image, 0, 0);
  return [...new Uint32Array(context?.getImageData(0, 0, width, height).data.buffer ?? [])];
}

/**
 * One byte a pixel: the 128 commonest colours are enough for a few plain shapes and their soft edges.
 * @param {number[]} pixels
 * @param {number} width
 */
function indexedPng(pixels, width) {
  /** @type {Map<number, number>} */
  const uses = new Map();
  for (const pixel of pixels) uses.set(pixel, (uses.get(pixel) ?? 0) + 1);
  const colours = [...uses].sort((a, b) => b[1] - a[1]).map(([colour]) => channels(colour));
  const palette = colours.slice(0, 128);
  const indexes = new Map(colours.map((colour) => [colour.join(), nearest(colour, palette)]));

  const lines = [];
  for (let start = 0; start < pixels.length; start += width) {
    const line = pixels.slice(start, start + width);
    lines.push(0, ...line.map((pixel) => indexes.get(channels(pixel).join()) ?? 0));
  }
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(pixels.length / width, 4);
  header.set([8, 3], 8);
  return Buffer.concat([
    Buffer.from("\x89PNG\r\n\x1a\n", "latin1"),
    chunk("IHDR", header),
    chunk("PLTE", Buffer.from(palette.flatMap((colour) => colour.slice(0, 3)))),
    chunk("tRNS", Buffer.from(palette.map(([, , , alpha = 255]) => alpha))),
    chunk("IDAT", deflateSync(Buffer.from(lines), { level: 9, memLevel: 9 })),
    chunk("IEND", Buffer.alloc(0)),
  ]);
}

/** @param {number} pixel */
function channels(pixel) {
  return [pixel & 255, (pixel >> 8) & 255, (pixel >> 16) & 255, pixel >>> 24];
}

/**
 * @param {number[]} colour
 * @param {number[][]} palette
 */
function nearest(colour, palette) {
  const distances = palette.map((other) =>
    other.reduce((sum, value, index) => sum + (value - (colour[index] ?? 0)) ** 2, 0),
  );
  return distances.indexOf(Math.min(...distances));
}

/**
 * @param {string} type
 * @param {Buffer} data
 */
function chunk(type, data) {
  const body = Buffer.concat([Buffer.from(type, "latin1"), data]);
  const [length, check] = [Buffer.alloc(4), Buffer.alloc(4)];
  length.writeUInt32BE(data.length);
  check.writeUInt32BE(crc32(body));
  return Buffer.concat([length, body, check]);
}
