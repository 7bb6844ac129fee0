/*
 * Checks in a real browser how payment dates work together with the accounts: reminders,
 * instalment plans, collection, debt ages and deletion. Every test opens its own app with the same
 * three parties, so no test depends on another. The first one is a long walk whose amounts build
 * on each other, and it reloads in between to prove that the data was stored. All dates are
 * relative to today, because lateness and age are measured against the current day.
 */
import { afterEach, beforeEach, expect, test } from "vitest";

import { storeList } from "../src/books/storeList.ts";
import { addDays, formatDayMonthYear } from "../src/core/values/dates.ts";
import { entry, party } from "./builders.ts";
import { type App, openApp, shareBrowser } from "./walk.ts";

shareBrowser();

const day = (days: number) => formatDayMonthYear(addDays(new Date(), days));
/**
 * Date inputs accept only year-month-day with two digits each, so 1/3/2026 becomes 2026-03-01.
 */
const isoDay = (days: number) => {
  const [date = "", month = "", year = ""] = day(days).split("/");
  return `${year}-${month.padStart(2, "0")}-${date.padStart(2, "0")}`;
};
/**
 * One customer who has owed 1,000 for 40 days, one supplier to whom 300 has been owed for 5 days,
 * and one customer who paid 100 in advance today. The expected balances and ages below all start
 * from these.
 */
const parties = [
  party({
    id: "c-w1",
    name: "ورشة الأمانة",
    e: [entry({ id: "e-w1", d: day(-40), t: "خشب", db: 1000, ts: Date.now() })],
  }),
  party({
    id: "c-w2",
    name: "مصنع الشرق",
    k: "s",
    e: [entry({ id: "e-w2", d: day(-5), t: "غراء", cr: 300, ts: Date.now() })],
  }),
  party({ id: "c-w3", name: "منى", e: [entry({ id: "e-w3", d: day(0), t: "عربون", cr: 100 })] }),
];

let app: App;
// Stored under the key from storeList, so that the test follows if the key changes.
beforeEach(async () => {
  app = await openApp({ stored: { [storeList.slot1.key]: parties } });
});
afterEach(() => app.close());

test("dues, a reminder, instalments and the age of a debt, right after reloading", async () => {
  const { page, go, reload } = app;
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  const field = (label: string) => page.getByLabel(label, { exact: true });
  const choose = (name: string) => page.getByRole("radio", { name }).check();
  // Finds a due by any text in its row, such as its note or its instalment number.
  const row = (name: RegExp) => page.locator(".tx-due-row").filter({ hasText: name });
  const opened: string[] = [];
  // Links the page tries to open are collected here instead of opening a window. The exposed
  // function stays available after a reload.
  await page.exposeFunction("noteLink", (url: string) => opened.push(url));
  // An init script runs only when a page loads, so it has no effect on the page already open. The
  // reload below is what puts the replacement in place.
  await page.addInitScript("window.open = (url) => { noteLink(String(url)); return null; }");

  await reload();
  await go("due");
  await button("+ موعد جديد").click();
  await choose("ورشة الأمانة");
  await field("رقم تليفون العميل (للاتصال والواتساب)").fill("0100 123 4567");
  await field("المبلغ (ج)").fill("250.5");
  // Party, phone and amount alone are not enough: without a date the button has to stay disabled.
  expect(await button("إضافة الموعد").isDisabled()).toBe(true);
  await field("تاريخ الموعد").fill(isoDay(-8));
  await field("ملاحظة (اختياري)").fill("باقي الخشب");
  await button("إضافة الموعد").click();
  await page.getByText("تمت إضافة الموعد.").waitFor();

  // Eight days late: the message opens in the strict tone and goes to the number just stored.
  await reload();
  await go("due");
  await row(/باقي الخشب/)
    .getByRole("button")
    .click();
  // The amount and the date in the message must be those just entered, in the app's day/month/year
  // form and not that of the date input.
  expect(await field("نص الرسالة").inputValue()).toBe(
    `السلام عليكم ورشة الأمانة،\nالمبلغ 250.5 ج مستحق السداد بتاريخ ${day(-8)} وقد تأخر. برجاء السداد اليوم أو إبلاغنا بموعد محدد للسداد.\nشكراً.`,
  );
  await button("واتساب").click();
  // The local number 0100 123 4567 loses its spaces and its leading zero and gets the country code
  // 20. The %D8 is the first byte of an Arabic letter in UTF-8, which shows that the message was
  // encoded.
  await expect.poll(() => opened[0]).toMatch(/^https:\/\/wa\.me\/201001234567\?text=%D8/);
  await row(/باقي الخشب/)
    .getByText("آخر تواصل")
    .waitFor();

  // 1000 less 100 in 7 weeks: six times 128.57, then 128.58.
  await button("+ موعد جديد").click();
  await choose("ورشة الأمانة");
  await choose("بيع بالتقسيط");
  await field("إجمالي البيع (ج)").fill("1000");
  await field("المقدم (اختياري)").fill("100");
  await field("عدد الأقساط").fill("7");
  await choose("أسبوعيًا");
  await field("تاريخ أول قسط").fill(isoDay(1));
  await page.getByText("7 قسط × 128.57 ج").waitFor();
  await button("إنشاء جدول التقسيط").click();
  const plan = page.getByRole("region", { name: "خطط التقسيط (1)" });
  expect(await plan.innerText()).toMatch(/900 ج/);
  // 900 / 7 is 128.571…, so six parts of 128.57 make 771.42 and the last one takes the remaining
  // 128.58. Rounding every part alike would lose a piastre.
  expect(await row(/قسط 7 من 7/).innerText()).toContain("128.58");
  // The first instalment is tomorrow and six more weeks follow: 1 + 6 × 7 = 43 days from today.
  expect(await row(/قسط 7 من 7/).innerText()).toContain(day(43));

  // Collected, with the entry in the account: 1000 - 128.57.
  await row(/قسط 1 من 7/)
    .getByRole("button")
    .click();
  await button("تم التحصيل").click();
  // No cash box was chosen, so the page has to say that the money will not be entered in one
  // before the user confirms.
  await page.getByText("الفلوس دي مش هتتسجل في أي خزينة.").waitFor();
  await button("تأكيد التحصيل").click();
  await page.getByText("تم تسجيله وترحيله لحساب العميل.").waitFor();
  // 900 less the first 128.57 leaves 771.43 in the plan. The pattern spans lines because innerText
  // puts the parts on separate ones.
  expect(await plan.innerText()).toMatch(/1 من 7 اتسددت[\s\S]*771\.43 ج/);

  await reload();
  await go("due");
  // A collected instalment has left the open list, so the list of finished ones must be opened
  // first.
  await button("اللي تمت").click();
  await row(/قسط 1 من 7/)
    .getByText("اتسجل في الحساب")
    .waitFor();
  await go("rcv");
  const debt = page.getByRole("region", { name: "إجمالي المستحق لنا بالجنيه" });
  // The account shows 1,000 - 128.57 = 871.43: only the collected instalment lowered it, while the
  // deposit and the dues not yet collected changed nothing there. The debt is 40 days old, so all
  // of it falls between 31 and 60 days. The customer who paid in advance does not count as owing.
  expect(await debt.innerText()).toMatch(/871\.43 ج[\s\S]*31 - 60 يوم\s*871\.43 100%/);
  await page
    .getByRole("row", { name: /ورشة الأمانة/ })
    .getByText("40 يوم")
    .waitFor();
  // The same screen seen from the other side, where the supplier's entry must show its 5 days.
  await button("علينا للموردين").click();
  await page
    .getByRole("row", { name: /مصنع الشرق/ })
    .getByText("5 يوم")
    .waitFor();

  await go("dst");
  const balances = page.getByRole("table", { name: "العملة: EGP" });
  // The customer's balance after the collection and the supplier's 300 have to appear in the same
  // table, in this order.
  expect(await balances.innerText()).toMatch(
    /ورشة الأمانة[\s\S]*871\.43[\s\S]*مصنع الشرق[\s\S]*300/,
  );
});

test("after a deposit a due asks for the rest, and its closing settles the account", async () => {
  const { page, go } = app;
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  await go("docs");
  await page.getByRole("tab", { name: "فاتورة بيع" }).click();
  await page.getByRole("radio", { name: "منى" }).check();
  await page.getByRole("textbox", { name: "الصنف 1" }).fill("ستارة");
  await page.getByRole("textbox", { name: "الكمية 1" }).fill("1");
  await page.getByRole("textbox", { name: "السعر 1" }).fill("340");
  // The due is created together with the invoice, so it can take the customer's earlier deposit
  // into account.
  await page.getByRole("button", { name: "+ ميعاد تحصيل" }).click();
  await page.getByLabel("تاريخ التحصيل", { exact: true }).fill(isoDay(0));
  await button("حفظ الفاتورة").click();
  await page.locator(".tx-paper").getByText("ف-0001").waitFor();

  await go("dash");
  // 340 for the invoice less the 100 already paid leaves 240. The screen has to ask for this rest
  // and not for the invoice total.
  expect(await page.getByRole("alert").innerText()).toContain("لينا 240 ج (منى");
  await go("due");
  // This needs exactly one due on the screen, since Playwright refuses to click when a locator
  // matches several elements. The fresh app of each test provides for that.
  await page.locator(".tx-due-row").getByRole("button").click();
  expect(await page.getByLabel("نص الرسالة").inputValue()).toContain("بمبلغ 240 ج.");
  await button("تم التحصيل").click();
  await button("تأكيد التحصيل").click();
  await page.getByText("تم تسجيله وترحيله لحساب العميل.").waitFor();
  await button("اللي تمت").click();
  // Collecting 240 brings the account to 340 - 100 - 240 = 0, which shows that closing the due
  // also posted the payment.
  await page.locator(".tx-due-row").getByText("رصيد الحساب دلوقتي: 0 ج").waitFor();
});

test("a deleted due leaves its reason behind", async () => {
  const { page, go } = app;
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  await go("due");
  await button("+ موعد جديد").click();
  await page.getByRole("radio", { name: "مصنع الشرق" }).check();
  await page.getByLabel("المبلغ (ج)", { exact: true }).fill("300");
  await page.getByLabel("تاريخ الموعد", { exact: true }).fill(isoDay(0));
  await button("إضافة الموعد").click();
  await page.locator(".tx-due-row").getByRole("button").click();
  // This party is a supplier, so the message speaks for the one who pays and promises the payment
  // instead of asking for it.
  expect(await page.getByLabel("نص الرسالة").inputValue()).toContain("هنرتب السداد في معاده");
  await button("حذف").click();
  // The field is marked as compulsory, so it is filled before the deletion is confirmed.
  await page.getByLabel("سبب الحذف (إجباري)").fill("اتسجل مرتين");
  await button("تأكيد الحذف").click();
  // The only due is gone, so the text for an empty list shows that the deletion has gone through
  // before the log is opened.
  await page.getByText("مفيش مواعيد بالشكل ده.").waitFor();
  await go("aud");
  // The log entry must still tell whose due it was and its amount, because the due itself can no
  // longer be looked up in the list.
  await page.getByText("حذف ميعاد مصنع الشرق 300 ج").waitFor();
});
