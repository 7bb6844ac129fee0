import react from "@vitejs/plugin-react";
import { chromium } from "playwright";
import { build, preview } from "vite";

import type { Figure } from "../test/bench/figure.ts";
import { chromiumPath } from "./browser.ts";

const root = "test/bench";
const outDir = "../../dist/bench";

/** Measures the books of a big shop in a real browser, as a built page. It prints and asserts nothing. */
export async function runBench(): Promise<void> {
  await build({
    configFile: false,
    root,
    plugins: [react()],
    logLevel: "warn",
    build: { outDir, emptyOutDir: true, target: "chrome109" },
  });
  const served = { configFile: false, root, build: { outDir }, preview: { port: 0 } } as const;
  const server = await preview(served);
  const args = ["--enable-precise-memory-info", "--js-flags=--expose-gc"];
  const browser = await chromium.launch({ executablePath: chromiumPath(), args });
  const page = await browser.newPage();
  page.on("pageerror", (error) => console.error(error));
  await page.exposeFunction("tell", printFigure);
  await page.goto(server.resolvedUrls?.local[0] ?? "");
  await page.evaluate("runBench(tell)");
  await browser.close();
  await server.close();
}

function printFigure(name: string, { value, floor, unit, than }: Figure): void {
  const title = name.replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);
  const shown = (figure: number) => `${figure.toFixed(figure < 10 ? 1 : 0)} ${unit}`.padStart(9);
  const times = floor > 0 ? `${(value / floor).toFixed(1)}×` : "";
  console.log(
    `${title.padEnd(36)}${shown(value)} ${times.padStart(7)} of ${shown(floor)}  ${than}`,
  );
}
