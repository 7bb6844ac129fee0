import { expect, test } from "vitest";

import { hashSecret } from "../src/core/access/secrets.ts";
import { makeUser } from "../src/core/access/users.ts";
import { deepLinks } from "../src/shell/navigation/deepLinks.ts";
import { bigShop } from "./bigShop.ts";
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
    await page.waitForTimeout(350); // a browser drops a step back that follows too soon
    await page.keyboard.press("Alt+ArrowLeft");
  }
  await page.getByRole("main", { name: "لوحة المتابعة" }).waitFor();
  expect(await page.title()).toBe(plainTitle);
  await close();
});

test.each(["ar", "en"])(
  "a phone's first screen stays within it when enlarged (%s)",
  async (app) => {
    const stored = { ...demoShop(), "acct.lang.v1": { app, doc: app }, "acct.zoom.v1": 1.6 };
    const { page, close } = await openApp({ stored, width: 360 });
    const bell = page.locator(".tx-bar > .tx-iconbtn").last();
    await bell.waitFor();
    await page.locator(".tx-hero-fig").waitFor();
    expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(360);
    const { x, width } = (await bell.boundingBox())!;
    expect([x >= 0, x + width <= 360]).toEqual([true, true]);
    await close();
  },
);

test("the way back from an account leads to its place in a long list", async () => {
  const { slot1 } = bigShop({ parties: 120, entries: 240 });
  const { page, go, close } = await openApp({ stored: { "acct.slot1.v1": slot1 }, width: 360 });
  await go("home");
  const party = page.locator("main button.tx-row").nth(30);
  await party.scrollIntoViewIfNeeded();
  const place = await page.evaluate(() => scrollY);
  expect(place).toBeGreaterThan(1500);
  await party.click();
  await page.getByRole("main", { name: "كشف الحساب" }).waitFor();
  await page.goBack();
  await page.getByRole("main", { name: "العملاء" }).waitFor();
  await expect.poll(() => page.evaluate(() => scrollY)).toBe(place);
  await close();
});

test("an item far down the list leads back to its row, however soon it is closed", async () => {
  const { items } = bigShop({ items: 600, moves: 600 });
  const { page, go, close } = await openApp({ stored: { "acct.inv.v1": items }, width: 360 });
  await go("inv");
  await page.getByRole("tab", { name: "الأصناف" }).click();
  const rows = page.locator(".tx-table.is-stock tr.is-open");
  await rows.first().waitFor();
  // The rows are drawn as one comes near them.
  for (let i = 0; i < 4; i++) {
    await page.evaluate(() => scrollTo(0, 20_000));
    await page.waitForTimeout(100);
  }
  const row = await page.evaluateHandle(() =>
    document.elementFromPoint(180, 400)!.closest<HTMLElement>("tr.is-open")!,
  );
  const isInSight = () =>
    row.evaluate((line) => Math.abs(line.getBoundingClientRect().top - 400) < 150);
  await page.mouse.click(180, 400);
  const closing = page.getByRole("button", { name: "إغلاق", exact: true }).first();
  await closing.dispatchEvent("click"); // a click would wait until the page has come to rest
  await closing.waitFor({ state: "detached" });
  await page.waitForTimeout(300); // a page still on its way would be elsewhere by then
  expect(await isInSight()).toBe(true);
  await close();
});

test("a closed document leads back to its row, and what is made of it begins at its top", async () => {
  const { slot1, items, documents } = bigShop({
    parties: 30,
    entries: 90,
    items: 20,
    moves: 60,
    documents: 90,
  });
  const stored = { "acct.slot1.v1": slot1, "acct.inv.v1": items, "acct.docs.v1": documents };
  const { page, go, close } = await openApp({ stored, width: 360 });
  const place = () => page.evaluate(() => scrollY);
  await go("docs");
  await page.getByRole("tab", { name: "كل المستندات" }).click();
  const row = page.locator("main button.tx-row").nth(40);
  await row.scrollIntoViewIfNeeded();
  const before = await place();
  expect(before).toBeGreaterThan(1500);
  const ways = [
    () => page.goBack(),
    () => page.getByRole("button", { name: "رجوع", exact: true }).last().click(),
  ];
  for (const leave of ways) {
    await row.click();
    await expect.poll(place).toBe(0);
    await leave();
    await expect.poll(place).toBe(before);
  }

  await row.click();
  await page.getByRole("button", { name: "عمل مرتجع مبيعات على الفاتورة دي" }).click();
  await page.getByRole("button", { name: "حفظ المرتجع" }).waitFor();
  await page.waitForTimeout(300); // a browser that were sent back would arrive in that time
  expect(await place()).toBe(0);
  await page.goBack();
  await page.getByRole("main", { name: "لوحة المتابعة" }).waitFor();
  await close();
});

test("back closes a dialog before its section, and what it asked for does not happen", async () => {
  const stored = {
    "acct.errs.v1": [{ t: Date.now(), m: "خطأ قديم" }],
    "acct.dpin.v1": { s: "salt", h: hashSecret("kx|1234", "salt") },
  };
  const { page, go, close } = await openApp({ stored });
  await go("hc");
  const erase = page.getByRole("button", { name: "امسح سجل الأخطاء" });
  const dialog = page.getByRole("dialog", { name: "الرقم السري للحذف" });
  await erase.click();
  await dialog.waitFor();
  await page.goBack();
  await dialog.waitFor({ state: "detached" });
  expect(await page.getByText("خطأ قديم").isVisible()).toBe(true);

  await erase.press("Enter");
  await page.keyboard.type("1234");
  await page.keyboard.press("Enter");
  await page.getByText("ما حصلش أي خطأ اتسجل.").waitFor();
  await page.goBack();
  await page.getByRole("main", { name: "لوحة المتابعة" }).waitFor();
  await close();
});

test.each([
  ["docs", ["فاتورة بيع", "اختيار", "+ عميل جديد"], "فواتير وسندات", "dialog"],
  ["coll", ["ابعت على واتساب"], "تنبيهات التحصيل", "dialog"],
  ["docs", ["فاتورة بيع", "اختيار"], "فواتير وسندات", "text=اكتب جزء من الاسم"],
  ["due", ["مطعم البركة"], "مواعيد التحصيل", "text=تم التحصيل"],
  ["due", ["مطعم البركة", "حذف"], "مواعيد التحصيل", "text=سبب الحذف"],
  ["wgh", ["تصحيح الأوزان"], "ميزان البسكول", "text=حفظ التصحيح"],
  ["dir", ["أم كريم", "تعديل الرقم"], "دليل التواصل", "text=رقم التليفون"],
  ["home", ["أم كريم", "تعديل بيانات الحساب والاتصال"], "كشف الحساب", "text=رقم الموبايل"],
  ["home", ["أم كريم", "سند قبض رقم س-0003", "تعديل"], "كشف الحساب", "text=تعديل الحركة"],
])("back closes the question of section %s alone: %s", async (section, way, title, asked) => {
  const { page, go, close } = await openApp({ stored: demoShop() });
  await go(section);
  for (const step of way)
    await page.locator("main").getByText(step, { exact: true }).first().click();
  const question = page.locator(asked);
  await question.waitFor();
  await page.goBack();
  await expect.poll(() => question.count()).toBe(0);
  await page.getByRole("main", { name: title }).waitFor();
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
  }
  await close();
});

test("all results of the menu's search stay while one is elsewhere; a new text has its first eight", async () => {
  const { page, go, close } = await openApp();
  const results = page.locator(".tx-srch li");
  const field = page.getByLabel("ابحث في كل البرنامج");
  await go("more");
  await field.fill("ا");
  await page.getByRole("button", { name: "عرض كل النتائج" }).click();
  const all = await results.count();
  expect(all).toBeGreaterThan(8);
  await go("cash");
  await page.goBack();
  await field.waitFor();
  expect(await results.count()).toBe(all);
  await field.fill("م");
  await expect.poll(() => results.count()).toBe(8);
  await close();
});

test("the phone gets its alarms, and is left at the second press of back", async () => {
  const { page, context, go, reload, close } = await openApp({ stored: demoShop(), width: 1000 });
  await context.addInitScript(fakeHost, { kind: "android" as const });
  await reload();
  const calls = (name: string) =>
    page.evaluate((wanted) => window.fakeHost.calls.filter(([call]) => call === wanted), name);
  await page.getByRole("button", { name: "مواعيد مستحقة: 2" }).waitFor();
  await expect.poll(() => calls("setAlarms")).not.toEqual([]);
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

test("each user sees what is his, and nothing of what the last one looked at", async () => {
  const user = (name: string, ...perms: string[]) =>
    makeUser({ name, userName: name, password: "1234", role: "staff", perms });
  const users = [
    { ...user("owner"), role: "admin" },
    user("cashier", "pos"),
    user("reporter", "rep"),
  ];
  const { page, context, go, reload, close } = await openApp({
    stored: { ...demoShop(), "acct.users.v1": users },
  });
  await context.addInitScript(fakeHost, { kind: "android" as const });
  await reload();
  const logIn = async (name: string) => {
    await page.getByLabel("اليوزر").fill(name);
    await page.getByLabel("الباسورد").fill("1234");
    await page.getByRole("button", { name: "دخول", exact: true }).click();
  };
  const logOut = async () => {
    await go("more");
    await page.getByRole("button", { name: "تسجيل خروج" }).click();
  };
  await logIn("owner");
  await go("more");
  await page.getByLabel("ابحث في كل البرنامج").fill("مطعم البركة");
  await logOut();

  await logIn("cashier");
  await page.getByRole("main", { name: "الكاشير" }).waitFor();
  // At noon the next one takes over the till's phone.
  await page.setViewportSize({ width: 360, height: 800 });
  await page.getByRole("banner").getByText("cashier").filter({ visible: true }).waitFor();
  await page.setViewportSize({ width: 1280, height: 800 });
  // His own Google account must not get the shop's books.
  await page
    .getByText(/النسخ الاحتياطي التلقائي مقفول/)
    .first()
    .click();
  await page.getByRole("main", { name: "الكاشير" }).waitFor();
  const asked = await page.evaluate(() =>
    window.fakeHost.calls.filter(([name]) => name === "drive").map(([, operation]) => operation),
  );
  expect(asked).not.toContain("signin");
  await go("more");
  expect(await page.getByLabel("ابحث في كل البرنامج").inputValue()).toBe("");
  await logOut();

  await logIn("reporter");
  const dashboard = page.getByRole("main", { name: "لوحة المتابعة" });
  await dashboard.getByText("2 موعد مستحق أو متأخر").waitFor();
  expect(await dashboard.innerText()).not.toMatch(/\d\s*ج(\s|$)/);
  expect(await page.getByRole("banner").innerText()).not.toMatch(/عميل/);
  await logOut();

  await logIn("owner");
  await go("act");
  const line = (action: string, who: string) =>
    page.locator(".tx-note").filter({ hasText: action }).filter({ hasText: who });
  await line("تسجيل دخول", "reporter").waitFor();
  expect([
    await line("تسجيل دخول", "owner").count(),
    await line("تسجيل خروج", "owner").count(),
    await line("تسجيل خروج", "cashier").count(),
  ]).toEqual([2, 1, 1]);
  await page.getByText("ومفيش أي تعديل أو نقص").waitFor();
  await close();
});

test("an empty section has a button to where one adds, and none leads where the user may not go", async () => {
  const sugar = { id: "i-1", name: "سكر", unit: "كيلو", m: [] };
  const app = await openApp({ width: 360, stored: { "acct.inv.v1": [sugar] } });
  const { page, go } = app;
  const main = page.locator(".tx-main");
  const press = (name: string) => main.getByRole("button", { name, exact: true }).click();
  const tab = (name: string) => main.getByRole("tab", { name, exact: true });
  const isOpen = (name: string) =>
    expect.poll(() => tab(name).getAttribute("aria-selected")).toBe("true");

  await go("inv");
  await tab("الأسعار والباركود").click();
  await press("ملصقات الباركود");
  await press("الأصناف");
  await isOpen("الأصناف");
  // From one tab of the open section to another.
  await go("dash");
  await page.getByRole("button", { name: "المخازن", exact: true }).click();
  await tab("الأصناف").click();
  await press("خيارات أخرى");
  await press("كل المخازن في مكان واحد: أصناف وأرصدة الكل في قائمة واحدة");
  await isOpen("المخازن والأقسام");
  await go("hr");
  await press("الموظفين والحضور");
  await isOpen("الموظفين والحضور");
  await go("mkc");
  await tab("عمليات وعمولات").click();
  await press("المندوبين");
  await isOpen("المندوبين");

  await go("slk");
  await press("فتح المخزن");
  await page.getByRole("tablist", { name: "المخزون" }).waitFor();
  await app.close();

  const hidden = await openApp({ stored: { "tx-prefs-v1": { off: { inv: true } } } });
  await hidden.go("slk");
  await hidden.page.getByRole("button", { name: "طباعة / حفظ PDF" }).waitFor();
  expect(await hidden.page.getByRole("button", { name: "فتح المخزن" }).count()).toBe(0);
  await hidden.close();
});
