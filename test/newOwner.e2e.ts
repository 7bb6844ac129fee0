import { afterEach, expect, test } from "vitest";

import { type App, openApp, shareBrowser } from "./walk.ts";

shareBrowser();

let app: App;
afterEach(() => app.close());

const field = (name: string) => app.page.getByLabel(name, { exact: true });
const button = (name: string) => app.page.getByRole("button", { name, exact: true });
const press = (name: string) => button(name).click();

async function logIn(user: string, password: string) {
  await field("اليوزر").fill(user);
  await field("الباسورد").fill(password);
  await press("دخول");
}

test("an owner locks his books, gives an employee two rights, and everybody sees what is his", async () => {
  app = await openApp({ asOwner: false });
  const { page, go, reload } = app;
  await field("اسمك (يظهر في السجل)").fill("محمود");
  await field("اليوزر").fill("mahmoud");
  await field("الباسورد").fill("secret-1");
  await field("أعد كتابة الباسورد").fill("secret-1");
  await press("تفعيل القفل");
  // The dashboard lies under the second press by then.
  await button("حفظت الكود").dblclick();
  await page.getByText("أهلاً محمود").waitFor();

  await go("usr");
  await press("+ إضافة موظف");
  await field("اليوزر").fill("mona");
  await field("الباسورد").fill("1234");
  await page.getByText("كاشير", { exact: true }).click();
  await page.getByRole("switch", { name: "المخزون", exact: true }).click();
  await press("حفظ الموظف");
  await page.evaluate(() => window.dispatchEvent(new Event("tx-logout")));

  await logIn("mona", "0000");
  await page.getByText("اليوزر أو الباسورد غلط", { exact: false }).waitFor();
  await logIn("mona", "1234");
  await page.locator(".tx-bar").waitFor();
  const open = await page
    .locator(".tx-side a")
    .evaluateAll((links) => links.map((link) => link.getAttribute("href")));
  expect(open).not.toContain("#dash");
  expect(open).not.toContain("#usr");
  expect(open).not.toContain("#home");
  // Nothing of the accounts may be read elsewhere on the page.
  expect(await page.locator("header").innerText()).not.toMatch(/عميل/);

  await reload();
  for (let i = 0; i < 5 && (await button("دخول").isVisible()); i++) {
    await field("اليوزر").fill("mahmoud");
    await field("الباسورد").fill(`wrong-${i}`);
    if (await button("دخول").isEnabled()) await press("دخول");
  }
  await reload();
  await field("اليوزر").fill("mahmoud");
  await field("الباسورد").fill("secret-1");
  expect(await button("دخول").isDisabled()).toBe(true);
});

test("the back button closes one section after the other and stays in the program", async () => {
  app = await openApp();
  const { page, go } = app;
  const isCurrent = (section: string) =>
    page.locator(`.tx-side a[href="#${section}"][aria-current="page"]`).waitFor();
  await isCurrent("dash");
  await go("usr");
  await go("act");
  await page.goBack();
  await isCurrent("usr");
  await page.keyboard.press("Alt+ArrowLeft");
  await isCurrent("dash");
  expect(await page.getByRole("button", { name: "رجوع للصفحة اللي قبلها" }).isDisabled()).toBe(
    true,
  );
});

test("the first screen opens at its top, whichever way the owner came in", async () => {
  app = await openApp({ asOwner: false, width: 360 });
  const { page, reload } = app;
  const skip = button("تخطي دلوقتي (تقدر تفعله بعدين من الإعدادات)");
  await skip.waitFor();
  const { y, height } = (await skip.boundingBox())!;
  expect(y + height, "the way past the form, in the first sight").toBeLessThan(780);

  await page.setViewportSize({ width: 360, height: 560 });
  const place = () => page.evaluate(() => scrollY);
  await skip.click();
  await page.locator(".tx-hero").waitFor();
  expect(await place()).toBe(0);

  await page.evaluate(() => localStorage.removeItem("acct.lockskip.v1"));
  await reload();
  await field("اليوزر").fill("mahmoud");
  await field("الباسورد").fill("secret-1");
  await field("أعد كتابة الباسورد").fill("secret-1");
  await press("تفعيل القفل");
  await button("حفظت الكود").waitFor();
  expect(await place()).toBe(0);
  await press("حفظت الكود");
  await page.locator(".tx-hero").waitFor();
  expect(await place()).toBe(0);
});
