import { afterEach, expect, test } from "vitest";

import { makeUser } from "../src/core/access/users.ts";
import { cashBox, item, party, stockMove } from "./builders.ts";
import { type App, openApp, shareBrowser } from "./walk.ts";

shareBrowser();

const stored = {
  "acct.slot1.v1": [
    party({ id: "c-1", name: "مطعم البركة" }),
    party({ id: "c-2", name: "Gulf Foods", cur: "USD" }),
  ],
  "acct.inv.v1": [item({ id: "i-1", name: "سكر", sp: 38, m: [stockMove({ qi: 10 })] })],
  "acct.cash.v1": [cashBox({ id: "k-1", name: "الخزينة" })],
};

let app: App;
afterEach(() => app.close());

const button = (name: string) => app.page.getByRole("button", { name, exact: true }).first();

test("an amount half typed is gone when its section opens again", async () => {
  app = await openApp({ stored, width: 360 });
  const { page, go } = app;
  const forms = [
    { section: "ledger", way: "+ حركة جديدة", label: /^السعر/ },
    { section: "exp", way: "سجّل مصروف", label: /^المبلغ/ },
    { section: "chq", way: "شيك جديد", label: /^المبلغ/ },
    { section: "due", way: "+ موعد جديد", label: /^المبلغ/ },
    { section: "wgh", way: "وزنة جديدة", label: /^الوزنة الأولى/ },
  ];
  await go("home");
  await page.getByRole("button", { name: /مطعم البركة/ }).click();
  const found = [];
  for (const typed of ["700", "250"])
    for (const { section, way, label } of forms) {
      await go(section);
      await button(way).click();
      const amount = page.getByRole("textbox", { name: label }).filter({ visible: true }).first();
      found.push(await amount.inputValue());
      await amount.fill(typed);
    }
  expect(found.join("")).toBe("");
});

test("a receipt half typed is offered after the phone closed the page", async () => {
  app = await openApp({ stored, width: 360 });
  const { page, go, reload } = app;
  const amount = page.getByLabel("المبلغ المستلم");
  const open = async () => {
    await go("docs");
    await page.getByRole("tab", { name: "سند قبض" }).click();
  };
  await open();
  await amount.fill("250");
  await reload();
  await open();
  await button("كمّل").click();
  expect(await amount.inputValue()).toBe("250");
});

test("a stock count outlasts a phone that locks or closes the page, for a day or two, and is nobody else's", async () => {
  const users = ["hany", "mona"].map((name) =>
    makeUser({ name, userName: name, password: "1234", role: "admin", perms: [] }),
  );
  app = await openApp({ stored: { ...stored, "acct.users.v1": users }, width: 360 });
  const { page, go } = app;
  const counted = async (name: string) => {
    await page.getByLabel("اليوزر").fill(name);
    await page.getByLabel("الباسورد").fill("1234");
    await button("دخول").click();
    await go("inv");
    await page.getByRole("tab", { name: "جرد واقتراح شراء" }).click();
    return page.getByLabel("عد سكر").inputValue();
  };
  const hide = (isHidden: boolean) =>
    page.evaluate((value) => {
      Object.defineProperty(document, "hidden", { value, configurable: true });
      document.dispatchEvent(new Event("visibilitychange"));
    }, isHidden);
  expect(await counted("hany")).toBe("");
  await page.getByLabel("عد سكر").fill("7");
  await hide(true);
  await page.clock.setSystemTime(Date.now() + 301_000);
  await hide(false);
  expect(await counted("mona")).toBe("");
  await app.reload();
  expect(await counted("hany")).toBe("7");
  // A computer in the shop keeps the page open for weeks.
  await hide(true);
  await page.clock.setSystemTime(Date.now() + 49 * 60 * 60_000);
  await hide(false);
  expect(await counted("hany")).toBe("");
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
  await go("exp");
  for (const typed of ["250", "10"]) {
    await button("سجّل مصروف").dblclick();
    await amount.and(page.locator(":focus")).waitFor();
    await page.keyboard.type(typed);
    expect(await amount.inputValue()).toBe(typed);
    await button("إغلاق").click();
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
