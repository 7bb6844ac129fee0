import { spawn } from "node:child_process";
import { crc32 } from "node:zlib";

import { chromium, type Page } from "playwright";

import { demoShop } from "../test/demoShop.ts";
import { chromiumPath } from "./browser.ts";

/**
 * Takes a picture of a screen with the demo shop's books, to hold beside the design:
 *
 *     npm run picture -- /tmp/home.png --section home --width 360 --lang en --dark --steps 'click:text;fill:label=value'
 *
 * Further options: --height 780, --look cream, --empty (a first start), --full (the whole page), --locale en-US (of the
 * browser).
 */
export async function takePicture([out = "picture.png", ...args]: string[]): Promise<void> {
  const has = (name: string) => args.includes(`--${name}`);
  const option = (name: string, fallback = "") =>
    (has(name) && args[args.indexOf(`--${name}`) + 1]) || fallback;

  await serveDevelopmentPage();
  const browser = await chromium.launch({
    executablePath: chromiumPath(),
    args: ["--no-sandbox"],
  });
  const page = await browser.newPage({
    viewport: { width: Number(option("width", "360")), height: Number(option("height", "780")) },
    timezoneId: "Africa/Cairo",
    locale: option("locale", "ar-EG"),
  });
  page.on("pageerror", ({ message }) => console.log("PAGE ERROR", message));
  page.on("console", (line) => {
    if (line.type() === "error") console.log("CONSOLE", line.text().slice(0, 300));
  });

  const lang = option("lang", "ar");
  const stored = {
    ...(has("empty") ? {} : demoShop()),
    "tx-prefs-v1": { dark: has("dark") ? "dark" : "light", look: option("look", "orig") },
    "acct.lang.v1": { app: lang, doc: lang },
    "tx.glow.seen": 1,
    "acct.lockskip.v1": 1,
  };
  await page.addInitScript((texts) => {
    if (sessionStorage.getItem("seeded")) return;
    sessionStorage.setItem("seeded", "1");
    for (const [key, value] of Object.entries(texts))
      localStorage.setItem(key, JSON.stringify(value));
  }, stored);
  await page.goto(address);
  await page.locator(".tx-tabbar").waitFor({ state: "attached", timeout: 15_000 });
  await page.waitForTimeout(2000); // the splash

  if (has("section")) await openSection(page, option("section"));
  for (const step of option("steps").split(";").filter(Boolean)) await doStep(page, step);
  await page.screenshot({ path: out, fullPage: has("full") });
  await browser.close();
}

/** Each copy of the project has a server of its own: a picture never shows another copy's page. */
const port = 5200 + (crc32(process.cwd()) % 800);
const address = `http://127.0.0.1:${port}/`;

/** Starts the development server, which stays for the next picture. */
async function serveDevelopmentPage(): Promise<void> {
  const isUp = () =>
    fetch(address).then(
      ({ ok }) => ok,
      () => false,
    );
  if (await isUp()) return;
  const server = ["vite", "--port", String(port), "--strictPort", "--logLevel", "error"];
  spawn("npx", server, { detached: true, stdio: "ignore" }).unref();
  for (let i = 0; i < 60 && !(await isUp()); i++)
    await new Promise((resolve) => setTimeout(resolve, 250));
}

async function openSection(page: Page, id: string): Promise<void> {
  const link = page.locator(`.tx-side a[href="#${id}"]`).first();
  if (await link.count()) await link.dispatchEvent("click");
  else console.log(`no link to "${id}"`);
  const loading = page.locator("output", { hasText: /^(جاري التحميل|Loading)…$/ });
  await loading.first().waitFor({ state: "detached" });
  await page.waitForTimeout(400);
}

/** click:text, css:selector, fill:label=value, type:text (where the focus is), press:Key, wait:ms, js:expression */
async function doStep(page: Page, step: string): Promise<void> {
  const [, verb, value = ""] = /^(\w+):(.*)$/s.exec(step) ?? [];
  const [label = "", ...text] = value.split("=");
  const limit = { timeout: 3000 };
  try {
    if (verb === "click") await page.getByText(value).first().click(limit);
    else if (verb === "css") await page.locator(value).first().click(limit);
    else if (verb === "fill") await page.getByLabel(label).first().fill(text.join("="), limit);
    else if (verb === "type") await page.keyboard.insertText(value);
    else if (verb === "press") await page.keyboard.press(value);
    else if (verb === "wait") await page.waitForTimeout(Number(value));
    else if (verb === "js") console.log(await page.evaluate(value));
    else console.log(`unknown step "${step}"`);
  } catch (error) {
    console.log(step, String(error).slice(0, 200));
  }
  await page.waitForTimeout(150);
}
