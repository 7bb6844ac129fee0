import { afterEach, beforeEach, expect, test } from "vitest";

import { type App, openApp, shareBrowser } from "./walk.ts";

shareBrowser();

let app: App;
beforeEach(async () => {
  app = await openApp();
});
afterEach(() => app.close());

test("a customer buys on account, pays a part, and every figure stays after a reload", async () => {
  const { page, go, reload } = app;
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  const field = (label: string) => page.getByLabel(label, { exact: true });
  const balance = () => page.getByRole("region", { name: "الرصيد الحالي" }).innerText();
  const choose = (name: string) => page.getByText(name, { exact: true }).click();

  await go("home");
  await button("عميل جديد").click();
  await field("اسم العميل").fill("ورشة الأمانة");
  await button("إضافة العميل").click();

  // 12.5 × 8.4 = 105, with a due for the whole of it.
  await field("البيان").fill("خشب زان");
  await field("الكمية").fill("12.5");
  await field("السعر").fill("8.4");
  await page.getByRole("button", { name: "+ ميعاد تحصيل" }).click();
  expect(await button("إضافة الحركة").isDisabled()).toBe(true);
  await button("بعد أسبوع").click();
  await field("موبايل العميل (مش مسجل. هيتحفظ في الحساب)").fill("01001234567");
  await button("إضافة الحركة").click();
  await page.getByText("خشب زان").waitFor();
  expect(await balance()).toMatch(/105 ج\s*عليه/);
  expect(await field("الكمية").inputValue()).toBe("");
  await page.getByText(/موعد التحصيل: .* \(بعد 7 يوم\)/).waitFor();
  expect(await page.locator("dl").last().innerText()).toContain("01001234567");

  // A moment after the entry the form has folded.
  await field("البيان").click();
  await choose("حوالة / دفعة منه");
  await field("البيان").fill("دفعة أولى");
  await field("المبلغ (جنيه)").fill("40");
  await button("إضافة الحركة").click();
  await expect.poll(balance).toMatch(/65 ج\s*عليه/);

  // A corrected quantity brings the amount along: 10 × 8.4 = 84, less 40.
  await button("خشب زان").click();
  await button("تعديل").click();
  const editor = page.locator("#tx-edit-box");
  await editor.getByLabel("بضائع صادر").fill("10");
  expect(await editor.getByLabel("مدين (عليه)").inputValue()).toBe("84");
  await editor.getByRole("button", { name: "حفظ التعديل" }).click();
  await expect.poll(balance).toMatch(/44 ج\s*عليه/);

  await reload();
  await go("home");
  const row = page.getByRole("button", { name: /ورشة الأمانة/ });
  expect(await row.innerText()).toMatch(/2 حركة[\s\S]*44 ج\s*عليه/);
  await row.click();

  await button("دفعة أولى").click();
  await button("حذف").click();
  expect(await button("تأكيد الحذف").isDisabled()).toBe(true);
  await page.getByLabel("سبب الحذف (إجباري)").fill("اتسجلت غلط");
  await button("تأكيد الحذف").click();
  await expect.poll(balance).toMatch(/84 ج\s*عليه/);

  await reload();
  await go("home");
  await page.getByRole("button", { name: /ورشة الأمانة/ }).click();
  expect(await balance()).toMatch(/84 ج\s*عليه/);
  await go("aud");
  await page.getByText("اتسجلت غلط").waitFor();
  await page.getByText("ورشة الأمانة: دفعة أولى دائن 40 ج").waitFor();
});

test("a blocked account takes no entry until its owner goes past the block", async () => {
  const { page, go } = app;
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  await go("home");
  await button("عميل جديد").click();
  await page.getByLabel("اسم العميل", { exact: true }).fill("عميل متعب");
  await button("إضافة العميل").click();
  await button("تفعيل الحظر").click();
  await page.getByRole("alert").getByText("الحساب ده في القائمة الحمراء عندك.").first().waitFor();
  expect(await button("إضافة الحركة").count()).toBe(0);
  await button("تجاوز الحظر لمرة (بصلاحية صاحب النشاط)").click();
  await button("إضافة الحركة").waitFor();
  await button("رفع الحظر").click();
  await page.getByText("حظر التعامل", { exact: true }).waitFor();

  await go("tl");
  await page.getByRole("button", { name: /عميل متعب/ }).waitFor();
  await button("نقل إلى…").click();
  await button("نقل إلى القائمة البيضاء").click();
  await page.getByText("مفيش حسابات في القائمة الحمراء.").waitFor();
});
