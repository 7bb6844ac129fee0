import { cpSync, readFileSync, rmSync, statSync, writeFileSync } from "node:fs";
import { gunzipSync } from "node:zlib";

const source = (path: string) => `node_modules/${path}`;
const target = (path: string) => `web/public/${path}`;

const files = {
  "ocr/tesseract.min.js": "tesseract.js/dist/tesseract.min.js",
  "ocr/worker.min.js": "tesseract.js/dist/worker.min.js",
  "ocr/core.wasm.js": "tesseract.js-core/tesseract-core-simd-lstm.wasm.js",
  // The scripts name these two.
  "ocr/tesseract.min.js.LICENSE.txt": "tesseract.js/dist/tesseract.min.js.LICENSE.txt",
  "ocr/worker.min.js.LICENSE.txt": "tesseract.js/dist/worker.min.js.LICENSE.txt",
  "ocr/zxing.js": "zxing-wasm/dist/iife/reader/index.js",
  "ocr/zxing_reader.wasm": "zxing-wasm/dist/reader/zxing_reader.wasm",
  "pdf/pdf.min.mjs": "pdfjs-dist/legacy/build/pdf.min.mjs",
  "pdf/pdf.worker.min.mjs": "pdfjs-dist/legacy/build/pdf.worker.min.mjs",
  "pdf/wasm": "pdfjs-dist/wasm",
  "pdf/standard_fonts": "pdfjs-dist/standard_fonts",
  // Of what the page's scripts and its readers hold.
  "licences/icons.txt": "../src/core/icons/icons.LICENSE.txt",
  "licences/react.txt": "react/LICENSE",
  "licences/uqr.txt": "uqr/LICENSE",
  "licences/pdfjs-dist.txt": "pdfjs-dist/LICENSE",
  "licences/tesseract.js.txt": "tesseract.js/LICENSE.md",
  "licences/tesseract.js-core.txt": "tesseract.js-core/LICENSE",
  "licences/zxing-wasm.txt": "zxing-wasm/LICENSE",
  // The decoder within zxing-wasm has the Apache License too; its package only names it.
  "licences/zxing-cpp.txt": "tesseract.js-core/LICENSE",
};
// Family, package, and for the weight of each file the weights it serves.
const two = { 400: "400", 700: "600 700" };
const fonts: [string, string, Record<string, string>][] = [
  ["Sans", "@fontsource/ibm-plex-sans-arabic", two],
  ["Kufi", "@fontsource/noto-kufi-arabic", two],
  ["Naskh", "@fontsource/noto-naskh-arabic", two],
  ["Amiri", "@fontsource/amiri", two],
  ["Ruqaa", "@fontsource/aref-ruqaa", two],
  ["Geo", "@fontsource-variable/reem-kufi", { wght: "400 700" }],
  ["Bold", "@fontsource/lalezar", { 400: "400 700" }],
];

/** Copies what the page loads by address out of the packages, and the licences, when these or this file changed. */
export function copyAssets(): void {
  const styles = target("fonts/fonts.css"); // written last
  const changed = (file: string) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;
  const origins = [source(".package-lock.json"), "scripts/assets.ts"];
  if (origins.every((file) => changed(file) < changed(styles))) return;

  for (const folder of ["ocr", "pdf", "fonts", "licences"])
    rmSync(target(folder), { recursive: true, force: true });
  for (const [to, from] of Object.entries(files))
    cpSync(source(from), target(to), { recursive: true });
  for (const id of ["ara", "eng"]) {
    const packed = source(`@tesseract.js-data/${id}/4.0.0_best_int/${id}.traineddata.gz`);
    writeFileSync(target(`ocr/${id}.traineddata`), gunzipSync(readFileSync(packed)));
  }
  writeFileSync(styles, fonts.map(copyFont).join(""));
}

function copyFont([name, from, weights]: (typeof fonts)[number]): string {
  const id = from.replace(/.*\//, "");
  const unicode = readFileSync(source(`${from}/unicode.json`), "utf8");
  const ranges = JSON.parse(unicode) as Record<string, string>;
  cpSync(source(`${from}/LICENSE`), target(`fonts/${id}.LICENSE.txt`));
  let css = "";
  for (const [weight, serves] of Object.entries(weights))
    for (const script of ["arabic", "latin"]) {
      const file = `${id}-${script}-${weight}-normal.woff2`;
      cpSync(source(`${from}/files/${file}`), target(`fonts/${file}`));
      css += `@font-face{font-family:"Tabrixo ${name}";font-weight:${serves};font-display:swap;src:url(${file});unicode-range:${ranges[script]}}\n`;
    }
  return css;
}
