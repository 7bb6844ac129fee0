import { readFile } from "node:fs/promises";

import { expect, test } from "vitest";

import { cashBox, cashEntry, party } from "./builders.ts";
import { openApp, shareBrowser } from "./walk.ts";

shareBrowser();

const stored = {
  "acct.slot1.v1": [
    party({ id: "c-1", name: "مطعم البركة" }),
    party({ id: "s-1", name: "شركة النور", k: "s" }),
  ],
  "acct.cash.v1": [
    cashBox({ id: "k-shop", name: "خزينة المحل", e: [cashEntry({ inn: 2000 })] }),
    cashBox({ id: "k-bank", name: "بنك مصر", ty: "bank" }),
  ],
  "acct.rates.v1": [{ d: "1/3/2026", EGP: 50, KWD: 0.3 }],
};

test("a trading day from the first delivery to the counted drawer: every screen says the same", async () => {
  const app = await openApp({ stored });
  const { page, go } = app;
  const main = page.locator(".tx-main");
  const press = (name: string) => page.getByRole("button", { name, exact: true }).click();
  const tab = (name: string) => page.getByRole("tab", { name, exact: true }).click();
  const field = (name: string) => page.getByRole("textbox", { name });
  const paper = () => page.locator(".tx-paper").textContent();
  const group = (name: string) => page.getByRole("region", { name, exact: true });
  const figures = async (selector: string) =>
    (await main.locator(selector).allTextContents()).map((text) => text.replace(/[^\d.-]/g, ""));

  // Bought on credit: 50 × 30 + 20 × 80 = 3,100.
  await go("docs");
  await tab("فاتورة شراء");
  await page.getByRole("radio", { name: "شركة النور" }).check();
  for (const [place, [name, quantity, price]] of [
    ["سكر", "٥٠", "30"],
    ["زيت", "20", "٨٠٫٠"],
  ].entries()) {
    if (place > 0) await press("إضافة صنف");
    await field(`الصنف ${place + 1}`).fill(name!);
    await field(`الكمية ${place + 1}`).fill(quantity!);
    await field(`السعر ${place + 1}`).fill(price!);
  }
  await press("حفظ الفاتورة");
  await expect.poll(paper).toContain("ش-0001");

  // Sold over the counter: 3 × 40 + 2 × 100 = 320, a tenth off, and 14 % of 288.
  await go("pos");
  for (const [name, quantity, price] of [
    ["سكر", "3", "40"],
    ["زيت", "2", "100"],
  ] as const) {
    await page.locator(".tx-tile", { hasText: name }).click();
    const place = name === "سكر" ? 1 : 2;
    await field(`الكمية ${place}`).fill(quantity);
    await field(`السعر ${place}`).fill(price);
  }
  await press("%");
  await field("خصم (اختياري)").fill("10");
  await page.locator(".tx-till-boxes label", { hasText: "خزينة المحل" }).click();
  await press("إتمام البيع");
  await expect.poll(() => page.locator(".tx-sheet .is-total").textContent()).toContain("328.32");

  // Invoiced: 10 × 40 and VAT = 456, of which 100 are paid; then two of them come back: 80 and VAT = 91.2.
  await go("docs");
  await tab("فاتورة بيع");
  await page.getByRole("radio", { name: "مطعم البركة" }).check();
  await field("الصنف 1").fill("سك");
  await page.keyboard.press("Enter");
  expect(await field("السعر 1").inputValue()).toBe("40");
  await field("الكمية 1").fill("10");
  await page.getByRole("switch", { name: "ضريبة القيمة المضافة" }).check();
  await field("المدفوع").fill("100");
  await page.getByLabel("الدفعة تدخل خزينة").selectOption("خزينة المحل");
  await press("حفظ الفاتورة");
  await expect.poll(paper).toContain("الرصيد بعد الفاتورة356 ج عليه");
  await press("عمل مرتجع مبيعات على الفاتورة دي");
  await field("الكمية 1").fill("2");
  await press("حفظ المرتجع");
  await expect.poll(paper).toContain("الرصيد بعد المرتجع264.8 ج عليه");

  // The supplier gets 1,000 out of the drawer, the bank 500.
  await go("cash");
  await page.getByRole("button", { name: "+ سند صرف" }).click();
  await page.getByRole("radio", { name: "شركة النور" }).check();
  await field("المبلغ المصروف").fill("1,000");
  await page.getByLabel("الدفعة تطلع من خزينة").selectOption("خزينة المحل");
  await press("حفظ السند");
  await expect.poll(paper).toContain("الرصيد بعد السند2,100 ج له");
  await tab("الحسابات والتحويلات");
  const transfer = group("تحويل بين الحسابات");
  const choose = (side: string, name: string) =>
    transfer.getByRole("group", { name: side }).getByRole("radio", { name }).check();
  await choose("من حساب", "خزينة المحل");
  await choose("إلى حساب", "بنك مصر");
  await transfer.getByLabel("المبلغ المحوّل").fill("500");
  await press("تنفيذ التحويل");
  await expect.poll(() => transfer.getByLabel("المبلغ المحوّل").inputValue()).toBe("");

  await app.reload();

  // Owed to us 264.8; in the boxes 2,000 + 328.32 + 100 − 1,000; owed by us 3,100 − 1,000.
  await go("dash");
  await expect
    .poll(() => figures(".tx-hero .tx-parts dd bdi"))
    .toEqual(["264.8", "1428.32", "2100"]);
  const month = await main.locator(".tx-kpis").first().textContent();
  for (const figure of [
    "مبيعات الفترة456",
    "مشتريات الفترة3,100",
    "مقبوضات الفترة100",
    "مدفوعات الفترة1,000",
  ])
    expect(month).toContain(figure);

  await go("cash");
  await expect.poll(() => figures(".tx-hero .tx-parts dd bdi")).toEqual(["928.32", "500"]);
  await page.getByLabel("خزينة المحل").fill("928.32");
  await group("جرد الخزينة (عدّ النقدية)").getByText("مطابق").waitFor();
  await tab("كشف الخزينة");
  await expect.poll(() => page.locator(".tx-hero-fig").textContent()).toContain("928.32");
  await tab("مطابقة");
  await group("مطابقة المستندات مع الحسابات والخزينة والمخزن")
    .getByText("كل المستندات مطابقة")
    .waitFor();

  await go("supp");
  const supplier = page.getByRole("button", { name: /شركة النور/ });
  await expect.poll(() => supplier.textContent()).toContain("2,100 ج");
  await go("home");
  await page.getByRole("button", { name: /مطعم البركة/ }).click();
  await expect.poll(() => group("الرصيد الحالي").textContent()).toContain("264.8 ج");
  await press("كشف حساب جاهز للإرسال أو الطباعة");
  await expect.poll(() => page.locator(".tx-hero").textContent()).toContain("264.8");

  // Sugar 50 − 3 − 10 + 2 = 39 at 30, oil 20 − 2 = 18 at 80.
  await go("inv");
  await page.getByText("2,610").waitFor();
  await tab("الأصناف");
  const stock = page.getByRole("table", { name: "الأصناف" });
  await expect.poll(() => stock.getByRole("row", { name: /سكر/ }).textContent()).toContain("39");
  await expect.poll(() => stock.getByRole("row", { name: /زيت/ }).textContent()).toContain("18");
  await go("pos");
  await expect
    .poll(() => page.locator(".tx-tile", { hasText: "سكر" }).textContent())
    .toContain("المتاح 39");

  // The day is closed with the same figures, and the accountant gets them with a note.
  await go("rep");
  await press("إقفال اليوم (تقرير النهاردة)");
  const lineOf = async (table: string, name: RegExp) =>
    (await page.getByRole("table", { name: table }).getByRole("row", { name }).textContent()) ?? "";
  await expect.poll(() => lineOf("جنيه (ج): الفواتير والسندات", /فواتير بيع/)).toContain("456");
  expect(await lineOf("جنيه (ج): حسابات العملاء والموردين", /العملاء/)).toContain("264.8");
  expect(await lineOf("جنيه (ج): حسابات العملاء والموردين", /الموردين/)).toContain("-2,100");
  expect(await lineOf("جنيه (ج): الخزينة والبنوك", /خزينة المحل/)).toContain("928.32");
  await page.getByText("بيع الكاشير مش داخل في «فواتير بيع»").waitFor();
  await press("المخزون والنقص");
  await expect.poll(() => lineOf("المخزون", /الإجمالي/)).toContain("2,610");
  await press("ربح الأصناف من الفواتير");
  await page.getByText("بيع الكاشير مش داخل في الأرقام دي.").waitFor();

  await go("acc");
  await press("ميزان المراجعة");
  await expect.poll(() => lineOf("ميزان المراجعة · EGP", /مطعم البركة/)).toContain("264.8");
  await press("ملاحظات (0)");
  await field("اكتب ملاحظة أو سؤال").fill("راجع المرتجع");
  await press("إضافة");
  const download = page.waitForEvent("download");
  await press("حزمة Excel");
  const sheet = await readFile(await (await download).path(), "utf8");
  expect(sheet).toContain(">راجع المرتجع<");
  expect(sheet).toContain(">264.8<");
  await app.close();
});
