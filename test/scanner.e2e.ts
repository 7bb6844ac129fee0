import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";

import { type Browser, chromium, type Page } from "playwright";
import { createServer, type ViteDevServer } from "vite";
import { afterAll, beforeAll, expect, test } from "vitest";

import { chromiumPath } from "../scripts/browser.ts";
import { code128, ean13, writeBarcodeFilm } from "./barcodeFilm.ts";

const codes = ["6221031492419", "TX-1250/b"];
const folder = mkdtempSync(join(tmpdir(), "film-"));
let server: ViteDevServer;
let address: string;
let browser: Browser;

beforeAll(async () => {
  const film = join(folder, "codes.y4m");
  writeBarcodeFilm(film, [ean13(codes[0]!), code128(codes[1]!)]);
  server = await createServer({
    cacheDir: join(folder, "vite"),
    server: { port: 0, hmr: false },
    logLevel: "error",
  });
  await server.listen();
  address = server.resolvedUrls?.local[0] ?? "";
  browser = await chromium.launch({
    executablePath: chromiumPath(),
    args: [
      "--use-fake-ui-for-media-stream",
      "--use-fake-device-for-media-stream",
      `--use-file-for-fake-video-capture=${film}`,
    ],
  });
});
afterAll(async () => {
  await browser.close();
  await server.close();
  rmSync(folder, { recursive: true });
});

/** A page whose camera waits for `allowCamera`, as for a user who thinks about it. */
function withSlowPermission() {
  const { mediaDevices } = navigator;
  const ask = mediaDevices.getUserMedia.bind(mediaDevices);
  const permission = new Promise<void>((allow) => Object.assign(window, { allowCamera: allow }));
  mediaDevices.getUserMedia = async (wishes) => {
    document.title = "asked";
    await permission;
    const stream = await ask(wishes);
    Object.assign(window, { stream });
    return stream;
  };
}

const strangers: string[] = [];

async function openScanner(mode: "?many" | "", prepare?: () => void): Promise<Page> {
  const page = await browser.newPage();
  if (prepare) await page.addInitScript(prepare);
  // The device is offline for everything but the page's own folder.
  await page.route(
    ({ href }) => !href.startsWith(address),
    (route) => {
      strangers.push(route.request().url());
      return route.abort();
    },
  );
  const script = `/@fs${resolve("test/scannerPage.tsx")}`;
  const body = `<!doctype html><base href="/"><script type="module" src="${script}"></script>`;
  await page.route(`${address}scanner*`, (route) =>
    route.fulfill({ contentType: "text/html", body }),
  );
  await page.goto(`${address}scanner${mode}`);
  return page;
}

const codesOn = (page: Page) => page.locator("li").allTextContents();

test("reads an EAN-13 and a Code 128 from the camera, each once while it is in sight, without a network", async () => {
  const page = await openScanner("?many");
  await expect.poll(() => codesOn(page), { timeout: 20_000 }).toHaveLength(3);
  const [first, second, third] = await codesOn(page);
  expect(new Set([first, second])).toEqual(new Set(codes));
  expect(third).toBe(first);

  const video = await page.locator("video").elementHandle();
  const camera = await page.evaluateHandle(
    (element) => (element as HTMLVideoElement).srcObject as MediaStream,
    video,
  );
  await page.getByText("إغلاق الكاميرا").click();
  await expect.poll(() => camera.evaluate((stream) => stream.active)).toBe(false);
  expect(strangers).toEqual([]);
});

test("a single code ends the reading", async () => {
  const page = await openScanner("");
  await expect.poll(() => codesOn(page), { timeout: 20_000 }).toHaveLength(1);
  expect(
    await page.locator("video").evaluate((video: HTMLVideoElement) => video.srcObject),
  ).toBeNull();
});

test("a panel closed before the camera is allowed leaves it off", async () => {
  const page = await openScanner("", withSlowPermission);
  await expect.poll(() => page.title(), { timeout: 20_000 }).toBe("asked");
  await page.getByText("إغلاق الكاميرا").click();
  await page.evaluate("allowCamera()");
  await expect.poll(() => page.evaluate("window.stream?.active")).toBe(false);
});

test("without a camera the panel says what to do", async () => {
  const page = await openScanner("", () => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error("denied"));
  });
  await expect.poll(() => page.getByRole("alert").textContent()).toMatch(/اكتب الباركود يدويا/);
});
