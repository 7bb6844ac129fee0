import { expect, test } from "vitest";

import { demoShop } from "./demoShop.ts";
import { openApp, shareBrowser } from "./walk.ts";

shareBrowser();

test("a browser can install the program, and it opens without a network", async () => {
  const { page, context, close } = await openApp({ stored: demoShop(), width: 360 });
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
  await close();
});
