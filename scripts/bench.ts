import react from "@vitejs/plugin-react";
import { chromium } from "playwright";
import { build, preview } from "vite";

import type { Figure } from "../test/bench/figure.ts";
import { measureStart } from "../test/bench/measureStart.ts";
import { measureSlowPhone } from "../test/bench/slowPhone.ts";
import { walkPage } from "../test/bench/walkPage.ts";
import { chromiumPath } from "./browser.ts";

/**
 * Measures the books of a big shop in a real browser, as a built page. It prints and asserts nothing. `part` runs only
 * one of "rows", "start", "walk" and "slow", and of the last `section` one section's steps.
 */
export async function runBench([part = "", section = ""]: string[] = []): Promise<void> {
  const runs = (name: string) => !part || part === name;
  // Vite's runner has set "development": the page would be built with React's slow version.
  process.env.NODE_ENV = "production";
  await build({
    configFile: false,
    root: "test/bench",
    base: "./",
    plugins: [react()],
    logLevel: "warn",
    build: { outDir: "../../dist/bench", emptyOutDir: true, target: "chrome109" },
  });
  await build({ logLevel: "warn" });
  // Both pages come from one address, so that they share their database.
  const server = await preview({
    configFile: false,
    build: { outDir: "dist" },
    preview: { port: 0 },
  });
  const address = server.resolvedUrls?.local[0] ?? "";
  const args = [
    "--enable-precise-memory-info",
    "--js-flags=--expose-gc",
    // A frame is drawn as soon as it is ready, not at the next turn of the screen.
    "--disable-frame-rate-limit",
    "--disable-gpu-vsync",
  ];
  const browser = await chromium.launch({ executablePath: chromiumPath(), args });
  const context = await browser.newContext();
  const page = await context.newPage();
  page.on("pageerror", (error) => console.error(error));
  await page.exposeFunction("tell", printFigure);
  await page.goto(`${address}bench/`);
  if (runs("rows")) {
    await page.evaluate("runBench(tell)");
    await page.reload();
  }
  await page.evaluate("keepBooksForTheWalk()");
  if (runs("start")) await measureStart(context, address, printFigure);
  if (runs("walk")) await walkPage(page, `${address}web/`, printFigure);
  await page.close();
  if (runs("slow")) {
    const small = await browser.newContext();
    const smallPage = await small.newPage();
    await smallPage.goto(`${address}bench/`);
    await smallPage.evaluate(`keepBooksForTheWalk(${JSON.stringify(smallShop)})`);
    await smallPage.close();
    await measureSlowPhone(context, small, `${address}web/`, printFigure, section);
  }
  await browser.close();
  await server.close();
}

const smallShop = {
  parties: 200,
  entries: 4000,
  items: 200,
  moves: 4000,
  documents: 1000,
  cashEntries: 1000,
};

function printFigure(name: string, { value, floor, unit, than }: Figure): void {
  const title = name.replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);
  const shown = (figure: number) => `${figure.toFixed(figure < 10 ? 1 : 0)} ${unit}`.padStart(9);
  const times = floor > 0 ? `${(value / floor).toFixed(1)}×` : "";
  console.log(
    `${title.padEnd(36)}${shown(value)} ${times.padStart(7)} of ${shown(floor)}  ${than}`,
  );
}
