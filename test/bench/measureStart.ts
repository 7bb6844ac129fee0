import type { BrowserContext } from "playwright";

import type { Figure } from "./figure.ts";

type Tell = (name: string, figure: Figure) => void;

/**
 * The start and the reading it is compared with, in turns, each in a page of its own as in the morning: memory that a
 * page has in hand already halves the time of both.
 */
export async function measureStart(context: BrowserContext, address: string, tell: Tell) {
  const inNewPage = async (path: string, measure: string) => {
    const page = await context.newPage();
    await page.addInitScript(noteFirstFigure);
    await page.goto(address + path);
    const ms = await page.evaluate<number>(measure);
    await page.close();
    return ms;
  };
  const starts: number[] = [];
  const readings: number[] = [];
  for (let run = 0; run < 5; run++) {
    starts.push(await inNewPage("web/", "firstFigureMs"));
    readings.push(await inNewPage("bench/", "readBooks()"));
  }
  tell("startToTheFirstSection", {
    value: middle(starts),
    floor: middle(readings),
    unit: "ms",
    than: "reading and parsing the same bytes",
  });
}

const middle = (times: number[]) => times.sort((a, b) => a - b)[times.length >> 1]!;

/** In the page: a question from outside would wait behind what the program does next. */
function noteFirstFigure(): void {
  const firstFigureMs = new Promise<number>((resolve) => {
    new MutationObserver((_, observer) => {
      if (!document.querySelector(".tx-hero")) return;
      observer.disconnect();
      const drawn = new MessageChannel();
      drawn.port1.onmessage = () => resolve(performance.now());
      requestAnimationFrame(() => drawn.port2.postMessage(0));
    }).observe(document, { childList: true, subtree: true });
  });
  Object.assign(window, { firstFigureMs });
}
