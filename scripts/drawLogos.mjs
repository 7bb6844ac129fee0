// Draws the built-in logos as PNG files: node scripts/drawLogos.mjs
import { readFileSync, writeFileSync } from "node:fs";

import { chromium } from "playwright";
import { runnerImport } from "vite";

/** @type {{ module: { chromiumPath: () => string } }} */
const { module } = await runnerImport("./scripts/browser.ts");
const browser = await chromium.launch({ executablePath: module.chromiumPath() });
const font = readFileSync("web/public/fonts/reem-kufi-arabic-wght-normal.woff2", "base64");
const style = `@font-face{font-family:"Tabrixo Geo";font-weight:400 700;src:url(data:font/woff2;base64,${font})}body{margin:0}svg{display:block}`;

for (const [name, width, height] of [
  ["logo", 429, 479],
  ["logoMark", 264, 258],
]) {
  const path = `src/core/icons/${name}`;
  const page = await browser.newPage({ viewport: { width, height } });
  await page.setContent(`<style>${style}</style>${readFileSync(`${path}.svg`, "utf8")}`);
  await page.evaluate(() => document.fonts.ready);
  writeFileSync(`${path}.png`, await page.screenshot({ omitBackground: true }));
}
await browser.close();
