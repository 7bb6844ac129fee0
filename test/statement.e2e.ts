import { readFile } from "node:fs/promises";

import { expect, test } from "vitest";

import { cashBox, entry, item, party, stockMove } from "./builders.ts";
import { type App, openApp, type Page, shareBrowser } from "./walk.ts";
import { zipFile } from "./workbookFiles.ts";

shareBrowser();

const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const hero = (page: Page) => page.locator(".tx-hero").innerText();

async function download({ page }: App, name: string): Promise<{ name: string; data: Buffer }> {
  const [file] = await Promise.all([page.waitForEvent("download"), button(page, name).click()]);
  return { name: file.suggestedFilename(), data: await readFile(await file.path()) };
}

/** A line as the ledger writes it: its date has no year. */
const line = (year: number, month: number, day: number, t: string, sums: object) =>
  entry({
    id: `e-seed-${month}-${day}`,
    d: `${day}/${String(month).padStart(2, "0")}`,
    t,
    ts: new Date(year, month - 1, day, 11).getTime(),
    ...sums,
  });

test("a statement from the new year on begins with what the old year left", async () => {
  const customer = party({
    name: "ورشة الأمانة",
    e: [
      line(2024, 11, 5, "خشب زان", { db: 1000 }),
      line(2024, 12, 31, "دفعة", { cr: 250.25 }),
      line(2025, 1, 1, "مسامير", { db: 100.5 }),
      line(2025, 1, 31, "دفعة تانية", { cr: 50 }),
      line(2025, 2, 1, "غرا", { db: 7 }),
    ],
  });
  const app = await openApp({ stored: { "acct.slot1.v1": [customer] } });
  const { page, go } = app;
  await go("home");
  await page.getByRole("button", { name: /ورشة الأمانة/ }).click();
  await page.getByRole("cell", { name: "31/12/2024", exact: true }).waitFor();
  await page.getByRole("button", { name: "كشف حساب جاهز للإرسال أو الطباعة" }).click();
  expect(await hero(page)).toContain("807.25");

  await page.getByLabel("من تاريخ (فاضي = من البداية)").fill("2025-01-01");
  await page.getByLabel("إلى تاريخ (فاضي = اليوم)").fill("2025-01-31");
  await expect.poll(() => hero(page)).toContain("800.25");
  const table = page.getByRole("table", { name: "حركات الكشف" });
  const rows = await table.locator("tr").allTextContents();
  expect(rows.slice(1)).toEqual([
    "رصيد أول الفترة749.75",
    "11/1/2025مسامير100.5----850.25",
    "231/1/2025دفعة تانية-50---800.25",
    "الإجمالي100.550800.25",
  ]);

  const sheet = await download(app, "تصدير إكسل");
  expect(sheet.name).toMatch(/^كشف-ورشة الأمانة-.*\.xls$/);
  const numbers = sheet.data.toString().matchAll(/<Data ss:Type="Number">([^<]*)/g);
  expect(Array.from(numbers, ([, value]) => Number(value))).toEqual(
    [
      [749.75],
      [1, 100.5, 850.25],
      [2, 50, 800.25],
      [100.5, 50, 800.25],
      [0, 0, 807.25], // by age: all of it is old by now
    ].flat(),
  );
  const pdf = await download(app, "مشاركة كشف الحساب PDF (واتساب وغيره)");
  expect(pdf.name).toMatch(/\.pdf$/);
  expect(pdf.data.subarray(0, 5).toString()).toBe("%PDF-");
  expect(pdf.data.length).toBeGreaterThan(10_000);
  await app.close();
});

test("an account that is handed on tells only what its customer may know", async () => {
  const noted = { warn: "بيماطل", wsrc: "جاره", nt: "شيكاته بترجع" };
  const own = [...Object.values(noted), "قائمة حمراء", "(تقديري)", "حذف العميل"];
  const e = [line(new Date().getFullYear(), 1, 1, "خشب زان", { db: 1000 })];
  const app = await openApp({ stored: { "acct.slot1.v1": [party({ ...noted, e })] } });
  const { page, go } = app;
  await go("home");
  await page.getByRole("button", { name: /أحمد/ }).click();
  for (const text of own) await page.getByText(text).first().waitFor();
  await button(page, "تصدير وطباعة الشاشة").click();
  const file = (await download(app, "مشاركة نص")).data.toString();
  await page.emulateMedia({ media: "print" });
  for (const paper of [file, await page.locator("main").innerText()]) {
    expect(paper).toContain("خشب زان");
    expect(own.filter((text) => paper.includes(text))).toEqual([]);
  }
  await app.close();
});

test("a phone file fills only what is missing, and only when told", async () => {
  const app = await openApp({
    stored: {
      "acct.slot1.v1": [
        party({ id: "c-1", name: "ورشة الأمانة" }),
        party({ id: "c-2", name: "سامي", ph: "0111" }),
      ],
    },
  });
  const { page, go, reload } = app;
  const cells = (texts: string[]) =>
    `<row>${texts.map((text) => `<c t="inlineStr"><is><t>${text}</t></is></c>`).join("")}</row>`;
  const file = await zipFile([
    {
      name: "xl/workbook.xml",
      data: '<workbook><sheets><sheet name="أرقام"/></sheets></workbook>',
    },
    {
      name: "xl/worksheets/sheet1.xml",
      data:
        cells(["الاسم", "آخر تعامل", "موبايل"]) +
        cells(["ورشه الامانه", "01-05-2026", "1001234567"]) +
        cells(["سامي", "02-05-2026", "01007654321"]),
    },
  ]);
  await go("dir");
  await page.getByText("بدون رقم (1)").waitFor();
  await page
    .locator("input[type=file]")
    .setInputFiles({ name: "أرقام.xlsx", mimeType: "application/zip", buffer: Buffer.from(file) });
  await page.getByText("اتقرا 2 صف فيه رقم. هيتضاف 1 رقم لحسابات مالهاش رقم").waitFor();
  await page.getByText("بدون رقم (1)").waitFor();
  await button(page, "أضف 1 رقم").click();
  await page.getByText("بدون رقم (0)").waitFor();

  await reload();
  await go("dir");
  const numbers = page.locator(".tx-contact small > bdi");
  expect(await numbers.allTextContents()).toEqual(["0111", "01001234567"]);
  await app.close();
});

test("the sales book agrees with the invoices and the stock", async () => {
  const app = await openApp({
    stored: {
      "acct.slot1.v1": [party({ name: "أحمد" })],
      "acct.cash.v1": [cashBox({ name: "خزينة المحل" })],
      "acct.inv.v1": [item({ name: "سكر", m: [stockMove({ qi: 100 })] })],
    },
  });
  const { page, go } = app;
  const field = (name: string) => page.getByRole("textbox", { name });
  for (const { quantity, paid } of [
    { quantity: "10", paid: "400" },
    { quantity: "5.5", paid: "50" },
  ]) {
    await go("dash");
    await go("docs");
    await page.getByRole("tab", { name: "فاتورة بيع" }).click();
    await page.getByRole("radio", { name: "أحمد" }).check();
    await field("الصنف 1").fill("سكر");
    await field("الكمية 1").fill(quantity);
    await field("السعر 1").fill("40");
    await field("المدفوع").fill(paid);
    await button(page, "حفظ الفاتورة").click();
    await expect.poll(() => page.locator(".tx-paper").textContent()).toContain("ف-000");
  }

  await go("slk");
  const figures = (await hero(page)).match(/[\d,.]+(?= ج)/g);
  expect(figures).toEqual(["170", "400", "220"]);
  const book = (name: string) => page.getByRole("region", { name }).getByRole("listitem");
  expect(await book("دفتر الآجل").allTextContents()).toEqual([
    expect.stringMatching(/ف-0002 · أحمد.*220 ج170 ج/),
  ]);
  expect(await book("دفتر الكاش").allTextContents()).toEqual([
    expect.stringMatching(/ف-0001 · أحمد.*400 جمدفوعة/),
  ]);

  await button(page, "حركة المخزن بعد البيع").click();
  expect(await page.locator(".tx-sale-moves tbody tr").allTextContents()).toEqual([
    "سكر905.584.5 كيلو",
    "سكر1001090 كيلو",
  ]);
  await app.close();
});

test("an outside contact is taken over, completed and written to", async () => {
  const settings = { co: { name: "Nile Trade", phone: "", addr: "", tax: "", note: "" } };
  const app = await openApp({ stored: { "acct.set.v1": settings } });
  const { page, go, reload } = app;
  const row = (name: RegExp) => page.getByRole("button", { name });
  await go("dir");
  await button(page, "دليل عالمي").click();
  await row(/Tereos.*موقع رسمي/).click();
  await button(page, "نسخ لقايمتي وإضافة بيانات التواصل").click();
  await row(/Tereos.*مسجل عندك/).click();
  expect(await button(page, "واتساب").isDisabled()).toBe(true);
  await button(page, "تعديل").click();
  await page.getByLabel("تليفون / واتساب").fill("0033 1 00 00 00 00");
  await button(page, "حفظ").click();

  await reload();
  await go("dir");
  await button(page, "دليل عالمي").click();
  await page.getByRole("radio", { name: "بيع بضاعة" }).check();
  await row(/Tereos.*مسجل عندك/).click();
  const opened = page.evaluate(
    () => new Promise<string>((resolve) => (window.open = (url) => (resolve(String(url)), null))),
  );
  await button(page, "واتساب").click();
  const chat = new URL(await opened);
  expect(chat.pathname).toBe("/33100000000");
  expect(chat.searchParams.get("text")).toMatch(
    /^Hello Tereos,\nWe are Nile Trade\. We would like to offer you our products\./,
  );

  await button(page, "حذف").click();
  await button(page, "تأكيد الحذف").click();
  await row(/Tereos.*موقع رسمي/).waitFor();
  await app.close();
});
