import { readFile } from "node:fs/promises";

import { afterEach, beforeEach, expect, test } from "vitest";

import { item, stockMove } from "./builders.ts";
import { type App, openApp, shareBrowser } from "./walk.ts";

shareBrowser();

const sugar = item({
  id: "i-sugar",
  name: "سكر",
  unit: "كيس",
  sp: 38,
  bc: "6221",
  sec: "بقالة",
  m: [stockMove({ id: "m-sugar", d: "1/03", qi: 40, c: 30, cc: "EGP" })],
});

let app: App;
const button = (name: string) => app.page.getByRole("button", { name, exact: true });
const field = (label: string) => app.page.getByLabel(label, { exact: true });
const tab = (name: string) => app.page.getByRole("tab", { name, exact: true }).click();
const group = (title: string) =>
  app.page
    .locator("section.tx-group")
    .filter({ has: app.page.getByRole("heading", { name: title, exact: true }) });
/** The stock of the item that stands open. */
const balance = () => app.page.getByRole("region", { name: "الرصيد الحالي" }).innerText();
const openItem = async (name: string) => {
  await app.go("inv");
  await tab("الأصناف");
  await app.page.getByRole("table", { name: "الأصناف" }).getByRole("button", { name }).click();
};

beforeEach(async () => {
  app = await openApp({ stored: { "acct.inv.v1": [sugar] } });
});
afterEach(() => app.close());

test("an item comes in, moves, changes its warehouse, and all is right after a reload", async () => {
  const { page, go, reload } = app;
  await go("inv");
  await tab("المخازن والأقسام");
  await button("+ مخزن جديد").click();
  await field("مخزن جديد").fill("مخزن بلبيس");
  await button("إضافة المخزن").click();
  await page.getByRole("button", { name: /مخزن بلبيس/ }).waitFor();

  await tab("الأصناف");
  await button("+ صنف جديد").click();
  const form = group("صنف جديد");
  await form.getByLabel("اسم الصنف (اكتب أول حرف وهتظهر الاقتراحات)").fill("سُكَّر");
  await form.getByRole("alert").getByText("الصنف ده موجود بالفعل").waitFor();
  expect(await form.getByRole("button", { name: "إضافة الصنف" }).isDisabled()).toBe(true);

  await form.getByLabel("اسم الصنف (اكتب أول حرف وهتظهر الاقتراحات)").fill("جبنة رومي");
  await form.getByLabel("وحدة القياس").fill("كيلو");
  await form.getByLabel("سعر البيع (يظهر في الكاشير)").fill("٢٤٠");
  await form.getByLabel("الكمية الموجودة دلوقتي").fill("12.5");
  await form.getByLabel("الباركود (اختياري)").fill("6221");
  await form.getByRole("button", { name: "إضافة الصنف" }).click();
  await page.getByText("الباركود ده مستخدم في صنف تاني.").first().waitFor();
  await form.getByLabel("الباركود (اختياري)").fill("6222");
  await form.getByRole("button", { name: "إضافة الصنف" }).click();
  await page.getByText("تمت إضافة الصنف. تقدر تسجل حركته من تحت.").waitFor();
  await expect.poll(balance).toMatch(/12\.5 كيلو/);

  // 12.5 + 7.25 at 190 = 19.75, of which 5.5 go to the other warehouse.
  const newMove = group("حركة جديدة");
  await newMove.getByLabel("البيان").fill("وارد من المصنع");
  await newMove.getByLabel("الكمية (كيلو)").fill("7.25");
  await newMove.getByLabel("سعر الوحدة (اختياري، لتقييم المخزون)").fill("190");
  await newMove.getByRole("button", { name: "إضافة الحركة" }).click();
  await expect.poll(balance).toMatch(/19\.75 كيلو/);
  expect(await newMove.getByLabel("البيان").inputValue()).toBe("");

  const transfer = group("نقل بين المخازن");
  await transfer.getByLabel("الكمية (كيلو)").fill("5.5");
  await transfer.getByRole("button", { name: "نقل", exact: true }).click();
  await page.getByText("تم نقل 5.5 كيلو من جبنة رومي: المخزن الرئيسي إلى مخزن بلبيس.").waitFor();

  await reload();
  await openItem("جبنة رومي");
  expect(await balance()).toMatch(/19\.75 كيلو/);
  await page.getByText("مخزن بلبيس: 5.5 كيلو").waitFor();
  await page.getByText("المخزن الرئيسي: 14.25 كيلو").waitFor();

  // More than there is: only after a question.
  const questions: string[] = [];
  page.on("dialog", (dialog) => {
    questions.push(dialog.message());
    void dialog.dismiss();
  });
  await transfer.getByLabel("الكمية (كيلو)").fill("15");
  await transfer.getByRole("button", { name: "نقل", exact: true }).click();
  expect(questions).toEqual(["الكمية أكبر من رصيد المخزن المصدر. تكمل؟"]);
  expect(await transfer.getByLabel("الكمية (كيلو)").inputValue()).toBe("15");

  // 19.75 × 190 = 3,752.50 and the sugar 40 × 30 = 1,200.
  await tab("نظرة عامة");
  await page.getByText("4,952.5").waitFor();
});

test("price, barcode, level and a price list are changed, and a movement goes with its reason", async () => {
  const { page, go, reload } = app;
  // As a search elsewhere in the program opens it.
  await go("inv");
  await page.evaluate(() =>
    window.dispatchEvent(new CustomEvent("tx-open", { detail: { t: "item", id: "i-sugar" } })),
  );
  await field("سعر البيع في الكاشير (الحالي: 38)").fill("40");
  await field("الباركود (الحالي: 6221)").fill("6229");
  await button("حفظ السعر والباركود").click();
  await field("الباركود (الحالي: 6229)").waitFor();

  // The form beside it must not bring the old barcode back.
  await field("ملاحظات").fill("يتخزن بعيد عن الرطوبة");
  await field("حد أدنى للتنبيه").fill("50");
  await button("حفظ تعديل الصنف").click();
  await page.getByText("تم حفظ تعديل الصنف.").waitFor();

  await tab("الأسعار والباركود");
  await button("قائمة أسعار جديدة").click();
  await field("اسم قائمة جديدة").fill("جملة");
  await button("أضف القائمة").click();
  await field("حساب سريع من سعر الكاشير بنسبة % (سالب = خصم)").fill("-12.5");
  await button("احسب لكل الأصناف").click();
  await page.getByText("اتحسبت أسعار 1 صنف من سعر الكاشير بخصم 12.5%.").waitFor();

  await reload();
  await go("inv");
  const low = group("تحت الحد الأدنى");
  expect(await low.innerText()).toMatch(/سكر[\s\S]*الحد الأدنى 50[\s\S]*40 كيس/);
  await tab("الأسعار والباركود");
  const price = page.getByRole("textbox", { name: /سكر.*سعر الكاشير: 40/ });
  expect(await price.inputValue()).toBe("35");
  await button("تصدير وطباعة الشاشة").click();
  const sent = page.waitForEvent("download");
  await button("مشاركة نص").click();
  expect(await readFile(await (await sent).path(), "utf8")).toContain("سكر السعر 35 ج");
  await price.fill("34.");
  expect(await price.inputValue()).toBe("34.");

  await openItem("سكر");
  await field("الباركود (الحالي: 6229)").waitFor();
  expect(await field("ملاحظات").inputValue()).toBe("يتخزن بعيد عن الرطوبة");
  await page.getByRole("button", { name: /رصيد أول/ }).click();
  await button("حذف").click();
  await field("سبب الحذف (إجباري)").fill("اتسجلت مرتين");
  await button("تأكيد الحذف").click();
  await expect.poll(balance).toMatch(/^\D*0 كيس/);

  await reload();
  await go("bin");
  await page.getByText("اتسجلت مرتين").waitFor();
  await openItem("سكر");
  expect(await balance()).toMatch(/^\D*0 كيس/);
});
