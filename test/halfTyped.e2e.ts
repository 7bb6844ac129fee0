import { afterEach, expect, test } from "vitest";

import { cashBox, item, party } from "./builders.ts";
import { type App, openApp, shareBrowser } from "./walk.ts";

shareBrowser();

const stored = {
  "acct.slot1.v1": [
    party({ id: "c-1", name: "مطعم البركة" }),
    party({ id: "c-2", name: "Gulf Foods", cur: "USD" }),
  ],
  "acct.inv.v1": [item({ id: "i-1", name: "سكر", sp: 38 })],
  "acct.cash.v1": [cashBox({ id: "k-1", name: "الخزينة" })],
};

let app: App;
afterEach(() => app.close());

const button = (name: string) => app.page.getByRole("button", { name, exact: true }).first();

test("what a shop half typed is there after the phone closed the page", async () => {
  app = await openApp({ stored, width: 360 });
  const { page, go, reload } = app;
  const forms = [
    { section: "inv", ways: ["+ صنف جديد"], label: /^اسم الصنف/ },
    { section: "home", ways: ["عميل جديد"], label: "اسم العميل" },
    { section: "ledger", ways: ["مطعم البركة", "+ حركة جديدة"], label: "البيان" },
    { section: "exp", ways: ["سجّل مصروف"], label: /^بيان/ },
    { section: "chq", ways: ["شيك جديد"], label: "البنك" },
    { section: "ord", ways: ["طلب جديد"], label: /^الطلب/ },
    { section: "due", ways: ["+ موعد جديد"], label: /^ملاحظة/ },
    { section: "lgs", ways: ["رحلة جديدة"], label: "الحمولة" },
    { section: "wgh", ways: ["وزنة جديدة"], label: "رقم السيارة" },
  ];
  const openForm = async ({ section, ways, label }: (typeof forms)[number]) => {
    await go(section);
    for (const way of ways)
      await (section === "ledger" && way === ways[0]
        ? page.getByRole("radio", { name: way }).check()
        : button(way).click());
    return page.getByRole("textbox", { name: label }).filter({ visible: true }).first();
  };
  for (const form of forms) await (await openForm(form)).fill(`نص ${form.section}`);
  const amount = page.getByLabel("المبلغ المستلم");
  await go("docs");
  await page.getByRole("tab", { name: "سند قبض" }).click();
  await amount.fill("250");
  await reload();
  for (const form of forms)
    expect(await (await openForm(form)).inputValue()).toBe(`نص ${form.section}`);
  await go("docs");
  await page.getByRole("tab", { name: "سند قبض" }).click();
  await button("كمّل").click();
  expect(await amount.inputValue()).toBe("250");
});

test("a saved customer is not typed again in the next form, only the currency stays", async () => {
  app = await openApp({ stored, width: 360 });
  const { page, go } = app;
  const name = page.getByRole("textbox", { name: "اسم العميل" });
  const dollars = page.getByRole("radio", { name: "دولار" });
  await go("home");
  await button("عميل جديد").click();
  await name.fill("منى");
  await dollars.check();
  await button("إضافة العميل").click();
  await page.getByRole("heading", { name: "كشف الحساب", level: 2 }).waitFor();
  await go("home");
  await button("عميل جديد").click();
  expect(await name.inputValue()).toBe("");
  expect(await dollars.isChecked()).toBe(true);
});

test("the next amount takes the place of one that was half typed", async () => {
  app = await openApp({ stored, width: 360 });
  const { page, go } = app;
  const amount = page.getByRole("textbox", { name: "المبلغ" });
  for (const typed of ["250", "10"]) {
    await go("exp");
    await button("سجّل مصروف").click();
    await amount.and(page.locator(":focus")).waitFor();
    await page.keyboard.type(typed);
    expect(await amount.inputValue()).toBe(typed);
    await go("dash");
  }
});

test("a cart comes back to the same customer, in the same currency", async () => {
  app = await openApp({ stored });
  const { page, go, reload } = app;
  const bar = page.locator(".tx-paybar");
  await go("pos");
  await page.locator(".tx-tile").click();
  await page.locator(".is-who").click();
  await page.getByRole("dialog").getByRole("radio", { name: "Gulf Foods" }).click();
  await page.getByRole("textbox", { name: "السعر 1" }).fill("2");
  await button("بدون ضريبة").click();
  const sale = await bar.innerText();
  expect(sale).toMatch(/Gulf Foods[^]*2 \$/);
  await go("dash");
  await go("pos");
  expect(await bar.innerText()).toBe(sale);
  await reload();
  await go("pos");
  expect(await bar.innerText()).toBe(sale);
});

test("a screen that lay open overnight is of the new day, and so is what is written on it", async () => {
  app = await openApp({ stored });
  const { page, go } = app;
  await page.clock.install({ time: new Date(2026, 11, 31, 22) });
  await page.reload();
  const main = page.locator(".tx-main");
  await go("dash");
  await main.getByText("الخميس، 31 ديسمبر", { exact: true }).waitFor();
  await page.clock.runFor("10:00:00");
  await main.getByText("الجمعة، 1 يناير", { exact: true }).waitFor();

  await page.clock.setSystemTime(new Date(2027, 0, 1, 22));
  await go("docs");
  const day = page.locator('input[type="date"]').first();
  const item = page.getByRole("textbox", { name: "الصنف 1" });
  await item.fill("سكر");
  expect(await day.inputValue()).toBe("2027-01-01");
  await page.clock.runFor("10:00:00");
  expect(await day.inputValue()).toBe("2027-01-02");
  expect(await item.inputValue()).toBe("سكر");
});
