import { expect, test } from "vitest";

import { demoShop } from "./demoShop.ts";
import { openApp, shareBrowser, untilStored } from "./walk.ts";

shareBrowser();

test("a design is made, filled from the stock, moved by hand and found again", async () => {
  const { page, go, close } = await openApp({ stored: demoShop() });
  await go("prt");
  const main = page.locator("main");
  await main.getByRole("button", { name: "ملصق", exact: true }).click();
  await main.getByText("بيانات المنتج (للعناصر اللي بتعرضها)").waitFor();
  await main.getByLabel("ابحث عن صنف من المخزن وعبّي منه").fill("سكر");
  await main.getByRole("button", { name: /سكر 1 كجم/ }).click();
  await expect.poll(() => main.getByLabel("الصنف", { exact: true }).inputValue()).toBe("سكر 1 كجم");

  const element = main.locator(".tx-canvas > i").nth(1);
  await element.scrollIntoViewIfNeeded();
  const leftOf = async () => (await element.boundingBox())!.x;
  const before = await leftOf();
  const { x, y, height } = (await element.boundingBox())!;
  await page.mouse.move(x + 20, y + height / 2);
  await page.mouse.down();
  await page.mouse.move(x + 60, y + height / 2, { steps: 4 });
  await page.mouse.up();
  await expect.poll(leftOf).toBeGreaterThan(before + 20);
  const after = await leftOf();
  await main.getByRole("button", { name: "↶ تراجع" }).first().click();
  await expect.poll(leftOf).toBeCloseTo(before, 0);
  await main.getByRole("button", { name: "↷ إعادة" }).first().click();

  const download = page.waitForEvent("download");
  await main.getByRole("button", { name: "حفظ / مشاركة PDF" }).click();
  expect((await download).suggestedFilename()).toMatch(/^تصميم-.*\.pdf$/);

  await untilStored(page);
  await page.reload();
  await go("prt");
  await main.locator(".tx-shelf-card").first().click();
  await element.scrollIntoViewIfNeeded();
  await expect.poll(leftOf).toBeCloseTo(after, 0);
  // The paper has the screen to itself; the way back leads to the others.
  expect(await main.getByRole("tab").count()).toBe(0);
  await page.goBack();
  await main.getByRole("tab", { name: "كارتات البيانات" }).click();
  await main.getByRole("button", { name: "+ كارتة جديدة" }).click();
  await main.getByAltText("معاينة الكارتة").waitFor();
  await close();
});

test("a logo takes an idea and keeps its words", async () => {
  const { page, go, close } = await openApp({ stored: demoShop() });
  await go("prt");
  const main = page.locator("main");
  await main.getByRole("tab", { name: "مصمم اللوجو" }).click();
  await main.getByRole("button", { name: "+ لوجو جديد" }).click();
  await main.getByLabel("اسم الشركة", { exact: true }).fill("مخبز النور");
  const picture = () => main.getByAltText("معاينة اللوجو").getAttribute("src");
  const first = await picture();
  await main.getByRole("button", { name: "اقترح 12 شكل" }).click();
  await main.getByAltText("فكرة 7").click();
  await expect.poll(picture).not.toBe(first);
  expect(await main.getByLabel("اسم الشركة", { exact: true }).inputValue()).toBe("مخبز النور");
  const download = page.waitForEvent("download");
  await main.getByRole("button", { name: "حفظ / مشاركة PNG" }).click();
  expect((await download).suggestedFilename()).toBe("لوجو-مخبز-النور.png");
  await page.getByText("تم التنزيل.").waitFor();
  await close();
});

test("a representative earns on a sale, is paid and stays while he has records", async () => {
  const { page, go, close } = await openApp({ stored: demoShop() });
  await go("mkc");
  const main = page.locator("main");
  const press = (name: string) => main.getByRole("button", { name, exact: true }).first().click();
  await main.getByRole("tab", { name: "المندوبين" }).click();
  await main.getByLabel("اسم المندوب").fill("منى");
  await main.getByLabel("النسبة %").fill("1O");
  expect(await main.getByRole("button", { name: "إضافة مندوب" }).isDisabled()).toBe(true);
  await main.getByLabel("النسبة %").fill("10");
  await press("إضافة مندوب");

  await main.getByRole("tab", { name: "عمليات وعمولات" }).click();
  await main.getByLabel("منى").first().check();
  await main.getByLabel("قيمة البيع").fill("2500");
  await main.getByLabel("العمولة (المحسوبة 250)").waitFor();
  await press("حفظ العملية");
  await main.getByLabel("منى").last().check();
  await main.getByLabel("المبلغ المدفوع").fill("100");
  await press("حفظ الدفع");

  await main.getByRole("tab", { name: "التقرير" }).click();
  await main.locator(".tx-piece", { hasText: "منى" }).getByText("150").waitFor();
  await main.getByRole("tab", { name: "المندوبين" }).click();
  await main.getByRole("button", { name: "حذف" }).last().click();
  await press("تأكيد الحذف");
  await page.getByText("المندوب ليه عمليات أو مدفوعات مسجلة").waitFor();
  await close();
});

test("an item becomes a brochure and an advertisement", async () => {
  const { page, go, close } = await openApp({ stored: demoShop() });
  await go("mkb");
  const main = page.locator("main");
  await main.getByLabel("دور على الصنف").fill("سكر");
  await main.getByRole("button", { name: "سكر 1 كجم" }).click();
  await main.getByAltText("معاينة البروشور").waitFor();
  await main.getByRole("button", { name: "اكتب النص من البيانات" }).click();
  expect(await main.getByLabel("نص الإعلان").inputValue()).toMatch(/^سكر 1 كجم\nالسعر: /);
  const download = page.waitForEvent("download");
  await main.getByRole("button", { name: "حفظ / مشاركة صورة" }).click();
  expect((await download).suggestedFilename()).toBe("بروشور-سكر-1-كجم.png");
  await close();
});
