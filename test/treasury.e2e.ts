import { expect, test } from "vitest";

import { demoShop } from "./demoShop.ts";
import { openApp, shareBrowser } from "./walk.ts";

shareBrowser();

const rates = { "acct.rates.v1": [{ d: "1/3/2026", EGP: 50, KWD: 0.3 }] };

test("a shop's first money: boxes, a payment, an exchange, the bank's file and the day's report", async () => {
  const app = await openApp({ stored: rates });
  const { page, go } = app;
  const tab = (name: string) => page.getByRole("tab", { name, exact: true }).click();
  const press = (name: string) => page.getByRole("button", { name, exact: true }).click();
  const group = (name: string) => page.getByRole("region", { name, exact: true });
  const hero = page.locator(".tx-hero");
  const total = () => hero.locator(".tx-hero-fig bdi").textContent();
  const balances = async () => {
    await tab("نظرة عامة");
    return hero.locator(".tx-parts dd bdi").allTextContents();
  };

  // The first press only asks.
  await go("cash");
  await page.getByLabel("الرصيد الافتتاحي").fill("٥٠٠٠");
  await press("إنشاء الحساب");
  await expect.poll(() => page.getByRole("alert").textContent()).toContain("5,000 ج");
  await press("تأكيد وإنشاء الحساب");
  await expect.poll(total).toBe("5,000");
  expect(await hero.locator(".tx-hero-day bdi").allTextContents()).toEqual(["+5,000", "0"]);

  await tab("الحسابات والتحويلات");
  await press("حساب جديد");
  const newAccount = group("حساب جديد");
  await newAccount.getByLabel("اسم الحساب").fill("دولارات");
  await newAccount.getByRole("radio", { name: "دولار $" }).check();
  await press("إنشاء الحساب");
  await expect.poll(total).toBe("0");

  // Rent out of the till, with its category.
  const accounts = page.getByRole("group", { name: "الحساب", exact: true });
  await accounts.first().getByRole("radio", { name: "الخزينة" }).check();
  const entry = group("حركة جديدة");
  await entry.getByLabel("البيان").fill("إيجار المحل");
  await entry.getByLabel("المبلغ").fill("750.5");
  await entry.getByLabel("تصنيف المصروف").selectOption("إيجار");
  await press("إضافة الحركة");
  await expect.poll(total).toBe("4,249.5");
  await expect.poll(() => group("الحركات").textContent()).toContain("إيجار المحل (إيجار)");

  const transfer = group("تحويل بين الحسابات");
  await transfer
    .getByRole("group", { name: "من حساب" })
    .getByRole("radio", { name: "الخزينة" })
    .check();
  await transfer
    .getByRole("group", { name: "إلى حساب" })
    .getByRole("radio", { name: "دولارات" })
    .check();
  await transfer.getByLabel("المبلغ المحوّل").fill("2500");
  await expect.poll(() => transfer.textContent()).toContain("50 $ تقريبا");
  await transfer.getByLabel("المبلغ المستلم").fill("49");
  await press("تنفيذ التحويل");
  await expect.poll(balances).toEqual(["1,749.5", "49"]);

  // The bank's file knows the rent too; only the other line is new.
  await tab("كشف الخزينة");
  const today = await group("كشف الخزينة").locator(".is-date bdi").first().textContent();
  const file = [
    "كشف بنك",
    "التاريخ;بيان المعامله;له;عليه",
    `${today};إيجار المحل;;750.5`,
    "05/03/2024;إيداع 15;ج.م 200٫25;",
  ].join("\n");
  await page
    .locator('input[type="file"]')
    .setInputFiles({ name: "bank.csv", mimeType: "text/csv", buffer: Buffer.from(file) });
  await expect
    .poll(() => page.locator(".tx-main").textContent())
    .toContain("2 صف مفهوم: 1 جديد و1 مكرر هيتخطى. وارد 200.25 ج");
  await press("إضافة الحركات");
  await press("تأكيد وإضافة");
  await expect.poll(total).toBe("1,949.75");

  const dayReport = async () => {
    await tab("الحركات");
    await page.getByLabel("الفترة").selectOption("t");
    const sums = page.getByRole("table", { name: "الإجمالي حسب العملة" });
    return sums
      .locator("tbody tr")
      .evaluateAll((rows) =>
        rows.map((row) => [...row.children].map(({ textContent }) => textContent).join(" ")),
      );
  };
  // Newest place first: the pounds' box holds more entries.
  const figures = ["جنيه 200.25 5,000 3,250.5 1,949.75", "دولار 0 49 0 49"];
  expect(await dayReport()).toEqual(figures);

  await app.reload();
  await go("cash");
  await expect.poll(balances).toEqual(["1,949.75", "49"]);
  expect(await dayReport()).toEqual(figures);
  await app.close();
});

test("a quick batch waits on the device until it is posted, and a deletion asks why", async () => {
  const box = { id: "k-1", name: "الخزينة", cur: "EGP", ty: "cash", e: [] };
  const app = await openApp({ stored: { "acct.cash.v1": [box] }, width: 1280 });
  const { page, go } = app;
  const press = (name: string) => page.getByRole("button", { name }).first().click();
  const balance = () => page.locator(".tx-hero-fig bdi").first().textContent();
  const openBox = async () => {
    await go("cash");
    await page.getByRole("tab", { name: "الحسابات والتحويلات" }).click();
    await page.locator(".tx-rows button").first().click();
  };

  await openBox();
  await press("إدخال سريع لدفعة حركات");
  await page.getByLabel("البيان", { exact: true }).fill("نولون");
  await page.getByLabel("المبلغ", { exact: true }).first().fill("100");
  await page.keyboard.press("Enter");
  // A quick hand goes on at once.
  expect(await page.getByLabel("البيان", { exact: true }).and(page.locator(":focus")).count()).toBe(
    1,
  );
  await page.getByLabel("لصق دفعة").fill("عمال: 1,200\nمن غير مبلغ");
  await press("تحويل السطور لحركات");
  await press("إغلاق الإدخال السريع");
  await expect.poll(() => page.getByLabel("لصق دفعة").inputValue()).toBe("من غير مبلغ\n");
  await app.reload();

  await openBox();
  await press("ترحيل الكل (2)");
  await expect.poll(balance).toBe("1,300");
  await expect.poll(() => page.locator(".tx-hero").textContent()).toContain("بالسالب");

  const entries = page.getByRole("table", { name: "الحركات" });
  await entries.getByRole("button").first().click();
  await press("حذف");
  await page.getByLabel("سبب الحذف (إجباري)").fill("اتسجلت غلط");
  await press("تأكيد الحذف");
  await expect.poll(balance).toBe("1,200");
  await go("aud");
  await expect
    .poll(() => page.locator(".tx-main").textContent())
    .toContain("الخزينة: نولون خارج 100 ج");
  await app.close();
});

test("a browser that asks for the month first shows it as a word, and the day is stored first", async () => {
  const app = await openApp({ stored: demoShop(), width: 360, locale: "en-US" });
  const { page, go } = app;
  await go("cash");
  await page.getByRole("tab", { name: "كشف الخزينة", exact: true }).click();
  await page.getByRole("button", { name: "حركة جديدة", exact: true }).click();
  const entry = page.getByRole("region", { name: "حركة جديدة", exact: true });
  await entry.getByLabel("التاريخ").focus();
  await page.keyboard.type("05112026");
  await entry.getByLabel("بيان المعاملة").fill("إيجار");
  await entry.getByText("11 مايو 2026").waitFor();
  await entry.getByLabel("وارد").fill("70");
  await page.getByRole("button", { name: "+ أضف", exact: true }).click();
  await entry.getByRole("button", { name: "إغلاق" }).click();
  const entries = page.getByRole("region", { name: "كشف الخزينة", exact: true });
  await expect.poll(() => entries.textContent()).toContain("11/5/2026");
  await app.close();
});

test("a voucher that finds no box leads to the form for the first one", async () => {
  const { page, go, close } = await openApp({ width: 360 });
  await go("cash");
  await page.getByRole("button", { name: "+ سند صرف" }).click();
  await page.getByRole("button", { name: /^مفيش حساب خزينة/ }).click();
  await expect.poll(() => page.getByLabel("اسم الحساب").inputValue()).toBe("الخزينة");
  await close();
});
