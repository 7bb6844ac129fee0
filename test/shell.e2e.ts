import { expect, test } from "vitest";

import { makeUser } from "../src/core/access/users.ts";
import { deepLinks } from "../src/shell/navigation/deepLinks.ts";
import { demoShop } from "./demoShop.ts";
import { type FakeHost, fakeHost } from "./fakeHosts.ts";
import { openApp, shareBrowser } from "./walk.ts";

shareBrowser();

declare global {
  interface Window {
    fakeHost: FakeHost;
  }
}

test("who does not see the page is told where he is, and reaches everything by the keyboard", async () => {
  const { page, close } = await openApp({ stored: demoShop() });
  const focused = () =>
    page.evaluate(() => {
      const { tagName, ariaLabel } = document.activeElement!;
      return `${tagName} ${ariaLabel ?? ""}`.trim();
    });
  const plainTitle = await page.title();
  await page.keyboard.press("Alt+2");
  await page.getByRole("main", { name: "العملاء" }).waitFor();
  expect([await focused(), await page.title()]).toEqual(["MAIN العملاء", "العملاء · زهرلون"]);
  await page.getByRole("button", { name: /مطعم البركة/ }).press("Enter");
  await page.getByRole("main", { name: "كشف الحساب" }).waitFor();
  expect(await focused()).toBe("MAIN كشف الحساب");

  // Tabs of related sections are walked with the arrows: the focus stays on them.
  await page.keyboard.press("Alt+ArrowLeft");
  await page.locator('.tx-side a[href="#due"]').press("Enter");
  const tabs = page.getByRole("tablist", { name: "المستحقات والتحصيل" });
  await tabs.getByRole("tab", { selected: true }).press("ArrowRight");
  await page.getByRole("main", { name: "كشف المستحقات" }).waitFor();
  expect(
    await tabs.getByRole("tab", { selected: true }).evaluate((tab) => tab.matches(":focus")),
  ).toBe(true);

  for (let step = 0; step < 3; step++) {
    await page.waitForTimeout(350);
    await page.keyboard.press("Alt+ArrowLeft");
  }
  await page.getByRole("main", { name: "لوحة المتابعة" }).waitFor();
  expect(await page.title()).toBe(plainTitle);
  await close();
});

test("every place that the menu's search offers is there", async () => {
  const { page, go, close } = await openApp({ stored: demoShop() });
  for (const { title } of deepLinks) {
    await go("more");
    await page.getByLabel("ابحث في كل البرنامج").fill(title);
    await page.locator(".tx-srch").getByRole("button").first().click();
    await page.locator(".tx-flash").first().waitFor();
    expect(await page.locator(".tx-flash").first().innerText()).toContain(title);
    await page.waitForTimeout(100);
  }
  await close();
});

test("the phone gets its alarms, and is left at the second press of back", async () => {
  const { page, context, go, reload, close } = await openApp({ stored: demoShop(), width: 1000 });
  await context.addInitScript(fakeHost, { kind: "android" as const });
  await reload();
  const calls = (name: string) =>
    page.evaluate((wanted) => window.fakeHost.calls.filter(([call]) => call === wanted), name);
  await page.getByRole("button", { name: "مواعيد مستحقة: 2" }).waitFor();
  const alarms = JSON.parse((await calls("setAlarms")).at(-1)?.[1] as string) as {
    title: string;
  }[];
  expect(alarms.map(({ title }) => title)).toEqual([
    "موعد تحصيل: مطعم البركة",
    "موعد تحصيل: مخبز السلام",
    "موعد تحصيل: حاج فتحي المنياوي",
  ]);

  await go("home");
  await page.goBack();
  await page.getByRole("main", { name: "لوحة المتابعة" }).waitFor();
  await page.goBack();
  await page.getByText("اضغط رجوع مرة تانية للخروج من البرنامج.").waitFor();
  expect(await calls("exit")).toEqual([]);
  await page.goBack();
  expect(await calls("exit")).toHaveLength(1);
  await close();
});

test("the next user finds nothing of what the last one looked at", async () => {
  const user = (name: string, ...perms: string[]) =>
    makeUser({ name, userName: name, password: "1234", role: "staff", perms });
  const users = [{ ...user("owner"), role: "admin" }, user("cashier", "pos")];
  const { page, go, close } = await openApp({ stored: { ...demoShop(), "acct.users.v1": users } });
  const logIn = async (name: string) => {
    await page.getByLabel("اليوزر").fill(name);
    await page.getByLabel("الباسورد").fill("1234");
    await page.getByRole("button", { name: "دخول", exact: true }).click();
  };
  await logIn("owner");
  await go("more");
  await page.getByLabel("ابحث في كل البرنامج").fill("مطعم البركة");
  await page.getByRole("button", { name: "تسجيل خروج" }).click();

  await logIn("cashier");
  await page.getByRole("main", { name: "الكاشير" }).waitFor();
  await go("more");
  expect(await page.getByLabel("ابحث في كل البرنامج").inputValue()).toBe("");
  expect(await page.getByRole("button", { name: "رجوع للصفحة اللي قبلها" }).isEnabled()).toBe(true);
  await page.goBack();
  await page.getByRole("main", { name: "الكاشير" }).waitFor();
  await close();
});
