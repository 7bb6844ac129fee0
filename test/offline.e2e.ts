import { resolve } from "node:path";
import { pathToFileURL } from "node:url";

import { expect, test } from "vitest";

import { demoShop } from "./demoShop.ts";
import { openApp, shareBrowser } from "./walk.ts";

shareBrowser();

test("a browser can install the program, and it opens without a network", async () => {
  const { page, context, go, close } = await openApp({ stored: demoShop(), width: 360 });
  await page.evaluate(async () => {
    await navigator.serviceWorker.ready;
  });
  const browser = await context.newCDPSession(page);
  const { installabilityErrors } = (await browser.send("Page.getInstallabilityErrors")) as {
    installabilityErrors: { errorId: string }[];
  };
  // A walk runs in a private window, where nothing can be installed.
  expect(installabilityErrors.filter(({ errorId }) => errorId !== "in-incognito")).toEqual([]);

  await context.setOffline(true);
  await page.reload();
  await page.getByText("صافي المركز").waitFor();
  const font = await page.evaluate(async () => {
    const [face] = await document.fonts.load('600 16px "Tabrixo Sans"', "بيع");
    return face?.status;
  });
  expect(font).toBe("loaded");
  await go("deals");
  await page.getByText("صفقة جديدة").filter({ visible: true }).first().waitFor();
  await close();
});

test("opened as a file, a section of the second script says that it is missing and opens once it is there", async () => {
  const address = pathToFileURL(resolve("dist/web/index.html")).href;
  const { page, go, close } = await openApp({ stored: demoShop(), address });
  await page.route("**/later-*.js", (route) => route.abort());
  await page.reload();
  await page.getByText("صافي المركز").waitFor();
  await go("deals");
  await page.getByText("الصفحة دي ما اتحملتش").waitFor();
  await go("home");
  await page.getByText("ابحث عن عميل").first().waitFor();

  await page.unroute("**/later-*.js");
  await go("deals");
  await page.getByText("صفقة جديدة").filter({ visible: true }).first().waitFor();
  expect(await page.locator("script[src*=later]").count()).toBe(1);
  await close();
});
