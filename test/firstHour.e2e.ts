import { expect, test } from "vitest";

import { openApp, shareBrowser } from "./walk.ts";

shareBrowser();

test("the first hour of a shop that knows only pounds: every screen tells the same sums", async () => {
  const app = await openApp();
  const { page, go } = app;
  const main = page.locator(".tx-main");
  const press = (name: string) => page.getByRole("button", { name, exact: true }).click();
  const field = (name: string) => page.getByRole("textbox", { name });
  const hero = (selector: string) => main.locator(`.tx-hero ${selector}`).allTextContents();

  // 5,000 lie in the drawer.
  await go("cash");
  await page.getByLabel("الرصيد الافتتاحي").fill("5000");
  await press("إنشاء الحساب");
  await press("تأكيد وإنشاء الحساب");
  await expect.poll(() => hero(".tx-hero-fig bdi")).toEqual(["5,000"]);

  // Ten bags at 40 on account, 100 of them paid. Customer and item are new: both are made on the way.
  await go("docs");
  await page.getByText("+ عميل جديد").click();
  const dialog = page.getByRole("dialog");
  await dialog.getByLabel("الاسم").fill("منى");
  await dialog.getByRole("button", { name: "إضافة", exact: true }).click();
  await expect.poll(() => page.getByRole("radio", { name: "منى" }).isChecked()).toBe(true);
  await field("الصنف 1").fill("سكر");
  await page.keyboard.press("Enter");
  await field("الكمية 1").fill("1O");
  await field("السعر 1").fill("40");
  const save = page.getByRole("button", { name: "حفظ الفاتورة" });
  expect(await save.isDisabled()).toBe(true);
  await field("الكمية 1").fill("10");
  await field("المدفوع").fill("100");
  await page.getByText("الفلوس دي مش هتتسجل في أي خزينة.").waitFor();
  await page.getByLabel("الدفعة تدخل خزينة").selectOption("الخزينة");
  await save.click();
  await expect.poll(() => page.locator(".tx-paper").textContent()).toContain("300 ج عليه");

  // Two more over the counter, at the price that the invoice has set, and 14 % VAT.
  await go("pos");
  await page.locator(".tx-tile", { hasText: "سكر" }).click();
  await field("الكمية 1").fill("2");
  await press("إتمام البيع");
  await page.getByText("تم البيع").waitFor();

  // The sample customer owes 1,100 until somebody deletes him.
  await go("dash");
  await expect.poll(() => hero(".tx-parts dd bdi")).toEqual(["1,400", "5,191.2", "0"]);
  expect(await hero(".tx-hero-fig bdi")).toEqual(["6,591.2"]);
  expect(await page.getByText("أسعار الصرف ناقصة").count()).toBe(0);
  await page.getByText("بيع الكاشير مش داخل في الأرقام دي.").first().waitFor();
  await go("cash");
  await expect.poll(() => hero(".tx-hero-fig bdi")).toEqual(["5,191.2"]);
  await go("home");
  const row = page.getByRole("button", { name: /منى/ });
  await expect.poll(() => row.textContent()).toContain("300 ج");
  await row.click();
  await expect
    .poll(() => page.getByRole("region", { name: "الرصيد الحالي" }).textContent())
    .toContain("300 ج");
  await go("inv");
  await page.getByRole("tab", { name: "الأصناف", exact: true }).click();
  await expect
    .poll(() => page.getByRole("row", { name: /سكر/ }).first().textContent())
    .toContain("12  بالناقص");
  await app.close();
});
