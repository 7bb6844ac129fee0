import { type Browser, type BrowserContext, chromium, type Page } from "playwright";
import { afterAll, beforeAll, inject } from "vitest";

import { chromiumPath } from "../scripts/browser.ts";

let browser: Browser;

/** Call once at the top of a walk: one browser for all its tests. */
export function shareBrowser(args: string[] = []): void {
  beforeAll(async () => {
    browser = await chromium.launch({
      executablePath: chromiumPath(),
      args: ["--no-sandbox", ...args],
      env: { ...process.env, TZ: "Africa/Cairo" },
    });
  });
  afterAll(() => browser.close());
}

/** Of one stored key, as the page tells it. */
type State = Record<"dirty" | "busy", boolean>;

interface Start {
  /** What the device holds already: storage key → value, as `demoShop()` gives it. */
  stored?: Record<string, unknown>;
  /** Without users the program first offers to create the owner's account; a walk that needs none skips it. */
  asOwner?: boolean;
  width?: number;
  /** Of the browser, not of the program. */
  locale?: string;
  /** Where the built page lies, if not on the server of the walks. */
  address?: string;
}

/** Opens the built page on a device of its own. Errors of the page fail the walk at `close`. */
export async function openApp({
  stored = {},
  asOwner = true,
  width = 1280,
  locale = "ar-EG",
  address = inject("address"),
}: Start = {}) {
  const context: BrowserContext = await browser.newContext({
    viewport: { width, height: 800 },
    timezoneId: "Africa/Cairo",
    locale,
    acceptDownloads: true,
  });
  const page = await context.newPage();
  page.setDefaultTimeout(10_000);
  const errors: string[] = [];
  page.on("pageerror", ({ message }) => errors.push(message));
  await page.addInitScript(
    (texts) => {
      if (localStorage.getItem("tx.glow.seen")) return;
      localStorage.setItem("tx.glow.seen", "1");
      for (const [key, value] of Object.entries(texts))
        localStorage.setItem(key, JSON.stringify(value));
    },
    asOwner ? { "acct.lockskip.v1": 1, ...stored } : stored,
  );
  await page.goto(address);
  return {
    page,
    context,
    /** Opens a section by its link in the side navigation, and waits until it and its books are there. */
    go: async (section: string) => {
      // On a narrow window the side navigation is out of sight, but leads there all the same.
      await page.locator(`.tx-side a[href="#${section}"]`).first().dispatchEvent("click");
      const loading = page.locator("output", { hasText: /^(جاري التحميل|Loading)…$/ });
      await loading.first().waitFor({ state: "detached" });
    },
    /** As after closing and opening the program, once what was typed is stored. */
    reload: async () => {
      await untilStored(page);
      await page.reload();
    },
    close: async () => {
      await context.close();
      if (errors.length > 0) throw new Error(`errors on the page: ${errors.join(" | ")}`);
    },
  };
}

/** Until what was entered last lies on the device. */
export async function untilStored(page: Page): Promise<void> {
  await page.waitForTimeout(50); // a change is marked when the page has drawn it
  await page.waitForFunction(() => {
    const { states } = (window as unknown as { __txStore: { states: Record<string, State> } })
      .__txStore;
    return Object.values(states).every(({ dirty, busy }) => !dirty && !busy);
  });
}

/** What is wanted once a month waits in folds, and the settings are a list of doors. */
export async function openDoors(page: Page): Promise<void> {
  // A wide window shows one door at a time.
  if (await page.locator(".tx-door").count()) {
    await page.setViewportSize({ width: 990, height: 800 });
    await page.locator(".tx-doors.is-beside").waitFor({ state: "detached" });
  }
  await page
    .locator('.tx-door > [aria-expanded="false"]')
    .evaluateAll((doors) => doors.forEach((door) => (door as HTMLElement).click()));
  await page
    .locator("details.tx-unfold")
    .evaluateAll((folds) => folds.forEach((fold) => fold.setAttribute("open", "")));
}

export type App = Awaited<ReturnType<typeof openApp>>;
export type { Page };
