import { execSync } from "node:child_process";
import { mkdtempSync, rmSync } from "node:fs";
import { createServer, type RequestListener } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";

import { preview, type PreviewServer } from "vite";
import { afterAll, beforeAll, expect, test } from "vitest";

import { appBuild } from "../src/core/appInfo.ts";
import { demoShop } from "./demoShop.ts";
import { fakeHost } from "./fakeHosts.ts";
import { releaseMaker } from "./releases.ts";
import { openApp, type Page, shareBrowser } from "./walk.ts";

shareBrowser();

const maker = await releaseMaker();
const folder = mkdtempSync(join(tmpdir(), "releases-"));
let answerFeed: RequestListener;
const feed = createServer((request, response) => {
  response.setHeader("access-control-allow-origin", "*");
  answerFeed(request, response);
});
let page: PreviewServer;

/** The page as a maker builds it who announces his releases. */
beforeAll(async () => {
  await new Promise<void>((resolve) => feed.listen(0, "127.0.0.1", resolve));
  const { port } = feed.address() as AddressInfo;
  const env = {
    ...process.env,
    NODE_ENV: "production",
    VITE_RELEASE_FEED: `http://127.0.0.1:${port}/releases.json`,
    VITE_RELEASE_KEY: maker.key,
  };
  execSync(`npx vite build --logLevel warn --outDir ${folder}`, { env });
  page = await preview({
    build: { outDir: folder },
    preview: { port: 0 },
    logLevel: "error",
  });
});
afterAll(async () => {
  await page.close();
  feed.closeAllConnections();
  feed.close();
  rmSync(folder, { recursive: true });
});

const feedOf =
  (...ops: unknown[]): RequestListener =>
  (_request, response) =>
    response.end(JSON.stringify({ ops }));
const newRelease = (screen: Page) => screen.locator(".tx-callout", { hasText: "فيه إصدار جديد" });

test("a signed release is offered, and nothing that its maker did not sign", async () => {
  const good = await maker.announce({ u: "https://shop.example/app.apk" });
  answerFeed = feedOf(good);
  const app = await openApp({ stored: demoShop() });
  await app.page.goto(page.resolvedUrls!.local[0]!);
  await app.go("upd");
  await newRelease(app.page).getByText("فيه إصدار جديد 9.0.1").waitFor();
  const download = app.page.getByRole("button", { name: "تنزيل الإصدار الجديد" });
  await download.waitFor();

  const check = async (answer: RequestListener, told: string) => {
    answerFeed = answer;
    await app.page.getByRole("button", { name: "افحص دلوقتي" }).click();
    await app.page.getByText(told, { exact: true }).waitFor({ timeout: 15_000 });
    return [await newRelease(app.page).count(), await download.count()];
  };
  const none = "مفيش إصدار جديد معلن لحد دلوقتي.";
  const offline = "مفيش اتصال بالنت. الفحص محتاج نت، ولو فيه إعلان قديم محفوظ بيظهر.";
  // An answer that never ends, and none at all: the known release stays in sight.
  expect(await check((_, response) => void response.write('{"ops":['), offline)).toEqual([1, 1]);
  expect(await check((request) => request.socket.destroy(), offline)).toEqual([1, 1]);
  const changed = { ...good, o: good.o.replace("shop.example", "evil.example") };
  expect(await check(feedOf(changed), none)).toEqual([0, 0]);
  const unsafe = await maker.announce({ ver: "9.0.2", u: "http://shop.example/app.apk" });
  expect(await check(feedOf(unsafe), "فيه إصدار جديد 9.0.2")).toEqual([1, 0]);
  const former = await maker.announce({ vc: appBuild - 1 });
  expect(await check(feedOf(former), "جهازك أحدث من الإعلان")).toEqual([0, 0]);
  await app.close();
});

test("the desktop's new version covers no button of a half-filled cart, and loses nothing typed", async () => {
  const app = await openApp({ stored: demoShop(), width: 360 });
  const screen = app.page;
  const status = `${appBuild + 1}|2.18.0`;
  await app.context.addInitScript(fakeHost, { kind: "desktop" as const, answers: { status } });
  await screen.clock.install();
  await screen.reload();
  await screen.clock.runFor(5000);
  await screen.locator(".tx-tabbar").getByText("الكاشير").click();
  await screen.locator(".tx-tile").first().click();
  const bar = screen.locator(".tx-paybar");
  await bar.waitFor();
  const placeOf = () => bar.boundingBox();
  const before = await placeOf();
  const banner = screen.locator(".tx-update");
  expect(await banner.count()).toBe(0);
  await screen.clock.runFor(41_000);
  await banner.getByText("فيه تحديث جديد 2.18.0").waitFor();
  expect(await placeOf()).toEqual(before);
  const { y, height } = (await banner.boundingBox())!;
  expect(y + height).toBeLessThanOrEqual(before!.y);
  const calls = () => screen.evaluate(() => window.fakeHost.calls.map(([, command]) => command));
  expect((await calls()).filter((command) => command === `ok:${appBuild}`)).toHaveLength(1);

  await screen.locator(".tx-main input").first().fill("أرز");
  const questions: string[] = [];
  let agrees = false;
  screen.on("dialog", (dialog) => {
    questions.push(dialog.message());
    void (agrees ? dialog.accept() : dialog.dismiss());
  });
  await banner.getByRole("button", { name: "حدّث دلوقتي" }).click();
  expect(questions).toHaveLength(1);
  expect(await banner.count()).toBe(1);
  agrees = true;
  const reloaded = screen.waitForEvent("load");
  await banner.getByRole("button", { name: "حدّث دلوقتي" }).click();
  await reloaded;
  expect(await banner.count()).toBe(0);
  await app.close();
});
