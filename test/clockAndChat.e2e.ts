/*
 * Two walks through the shop's side features: the clock on the first screen, measured and restyled
 * on a narrow phone, and a chat message passed between two devices. In the second, the devices
 * have a drive object in common, and the order of the synchronise calls decides which device knows
 * what.
 */
import { expect, test } from "vitest";

import { demoShop } from "./demoShop.ts";
import { button, openDevice, signIn, synchronise } from "./syncedDevices.ts";
import { openApp, shareBrowser } from "./walk.ts";

shareBrowser();

test("the clock leaves a phone's first figure in sight, and keeps its style at another place", async () => {
  const { page, reload, close } = await openApp({ stored: demoShop(), width: 360 });
  const press = (name: string) => page.getByRole("button", { name, exact: true });
  const clock = page.getByRole("button", { name: "الساعة، اضغط للإعدادات" });
  await clock.waitFor();
  // boundingBox gives null for an element that is not visible, so the clock is waited for before
  // it is measured.
  expect((await clock.boundingBox())!.height).toBeLessThanOrEqual(120);
  const position = (await page.locator(".tx-hero").boundingBox())!;
  const tabs = (await page.locator(".tx-tabbar").boundingBox())!;
  // Measured downward from the top: the lower edge of the first figure must lie above the upper
  // edge of the tab bar, or the bar would cover it.
  expect(position.y + position.height).toBeLessThan(tabs.y);

  await clock.click();
  await press("ذهبي").click();
  await press("آخر الصفحة").click();
  await reload();
  // The sibling selector proves the place, since the clock must come after the columns, and the
  // class proves the style; both are read after a reload.
  await page.locator(".tx-cols ~ .tx-homeclock .tx-clock.is-gold").waitFor();
  await clock.click();
  await press("إخفاء الساعة").click();
  expect(await clock.count()).toBe(0);
  await press("إظهار الساعة في الرئيسية").click();
  await clock.waitFor();
  await close();
});

test("a message reaches the other device, says so, and goes from both", async () => {
  // Handed to both devices by reference, so what one leaves there the other can find.
  const drive: { text?: string } = {};
  // The demo shop brings a chat of its own; it is emptied here so that the list can be bare again
  // at the end.
  const shop = await openDevice(drive, { ...demoShop(), "acct.chat.v1": [] });
  const store = await openDevice(drive);
  for (const device of [shop, store]) {
    await signIn(device);
    await synchronise(device);
    await device.go("chat");
    // Different names, so that the bubble on the second device shows who wrote it.
    await device.page.getByLabel("اسمك في الدردشة").fill(device === shop ? "سمير" : "منى");
    await button(device, "حفظ").click();
  }
  await shop.page.getByLabel("الرسالة", { exact: true }).fill("السكر خلص من الرف");
  await shop.page.keyboard.press("Enter");
  const mark = shop.page.getByText("اتحفظت على السحابة");
  // The mark must not be there at once: it may appear only when the message has been saved, which
  // happens here without a call of synchronise.
  expect(await mark.count()).toBe(0);
  await mark.waitFor();

  await synchronise(store);
  await store.go("chat");
  const bubble = store.page.locator(".tx-bubble", { hasText: "السكر خلص من الرف" });
  await bubble.getByText("سمير").waitFor();
  await bubble.getByRole("button", { name: "حذف الرسالة" }).click();
  // The device that deleted goes first, so the deletion is on the drive when the other one
  // fetches.
  await synchronise(store);
  await synchronise(shop);
  await shop.go("chat");
  await shop.page.getByText("لسه ما فيش رسايل. اكتب أول رسالة للفريق.").waitFor();
  await shop.close();
  await store.close();
});
