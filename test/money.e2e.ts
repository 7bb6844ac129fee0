import { expect, test } from "vitest";

import { cashBox, cashEntry } from "./builders.ts";
import { type App, openApp, shareBrowser } from "./walk.ts";

shareBrowser();

const owed = { id: "e-0", d: "20/1/2026", t: "رصيد", db: 100, cr: 0, qi: 0, qo: 0, p: 0 };
const customer = { id: "c-1", name: "مطعم البركة", cur: "EGP", e: [owed] };
const flour = {
  id: "i-1",
  name: "دقيق",
  unit: "كيلو",
  m: [{ id: "m-0", d: "1/1/2026", t: "رصيد", qi: 9000, qo: 0 }],
};
const boxes = [
  { id: "k-1", name: "الدرج", cur: "EGP", ty: "cash", e: [] },
  { id: "k-2", name: "البنك", cur: "EGP", ty: "bank", e: [] },
  { id: "k-3", name: "دولارات", cur: "USD", ty: "cash", e: [] },
];
const stored = {
  "acct.slot1.v1": [customer],
  "acct.inv.v1": [flour],
  "acct.cash.v1": boxes,
};

const press = ({ page }: App, name: string) =>
  page.getByRole("button", { name, exact: true }).first().click();
const main = ({ page }: App) => page.locator(".tx-main");

/** It shares its place in the menu with the shipments. */
async function openWeighbridge({ page, go }: App): Promise<void> {
  await go("ship");
  await page.getByRole("tab", { name: "ميزان البسكول" }).click();
}

/** Balances of the boxes, as the treasury tells them. */
async function treasury(app: App): Promise<string[]> {
  await app.go("cash");
  return app.page.locator(".tx-hero .tx-parts dd bdi").allTextContents();
}

test("a lorry comes, leaves two days later, is corrected after a week and cancelled", async () => {
  const app = await openApp({ stored });
  const { page, go } = app;
  const atDay = async (day: number) => {
    await page.clock.setSystemTime(new Date(2026, 2, day, 11));
    await app.reload();
    await openWeighbridge(app);
  };
  /** The flour in stock, then what the customer owes by its age: today, 1 to 30 days, 31 to 60. */
  const books = async () => {
    await go("inv");
    await page.getByRole("tab", { name: "الأصناف", exact: true }).click();
    await main(app).getByText("دقيق").first().waitFor();
    const stock = await main(app).innerText();
    await go("rcv");
    const debts = await page
      .getByRole("row", { name: /مطعم البركة/ })
      .locator("td")
      .allTextContents();
    return [/([\d,.]+) كيلو/.exec(stock)?.[1], ...debts.slice(1, 4)];
  };
  const before = ["9,000", "-", "-", "100"];

  await atDay(1);
  await page.getByLabel("رقم السيارة").fill("ن ك أ 1234");
  await page.getByRole("radio", { name: "مطعم البركة" }).check();
  await page.getByLabel(/سعر الطن/).fill("2,000");
  await page.getByLabel("الصنف", { exact: true }).fill("دقيق");
  await main(app).getByRole("button", { name: /دقيق/ }).click();
  await expect
    .poll(() => page.getByRole("button", { name: "كيلو" }).getAttribute("aria-pressed"))
    .toBe("true");
  await page.getByLabel("الوزنة الأولى (كجم)").fill("1234O");
  // A price for a ton is none for a kilo.
  expect(await page.getByLabel(/سعر الكيلو/).inputValue()).toBe("");
  await page.getByLabel(/سعر الكيلو/).fill("2");
  expect(await page.getByRole("button", { name: "حفظ الوزنة الأولى" }).isDisabled()).toBe(true);
  await page.getByLabel("الوزنة الأولى (كجم)").fill("12,340");
  await press(app, "حفظ الوزنة الأولى");
  await page.getByText("مستنية الوزنة التانية").waitFor();
  expect(await main(app).innerText()).toContain("السعر 2 ج للكيلو");
  expect(await main(app).innerText()).not.toContain("01/03");
  expect(await books()).toEqual(before);

  await atDay(3);
  await page.getByText(/^01\/03 /).waitFor();
  await page.getByLabel("الوزنة الثانية (كجم)").fill("12340");
  await press(app, "تسجيل الوزنة الثانية وتحديث المخزن");
  await page.getByText("الوزنتين متساويتين").waitFor();
  await page.getByLabel("الوزنة الثانية (كجم)").fill("4110");
  expect(await main(app).innerText()).toContain("الصافي 8,230 كجم");
  await press(app, "تسجيل الوزنة الثانية وتحديث المخزن");
  await page.getByText("8,230").first().waitFor();
  expect(await books()).toEqual(["770", "16,460", "-", "100"]);

  await atDay(10);
  expect(await books()).toEqual(["770", "-", "16,460", "100"]);
  await openWeighbridge(app);
  await press(app, "تصحيح الأوزان");
  await page.getByLabel("الوزنة الثانية (كجم)").fill("4340");
  await press(app, "حفظ التصحيح");
  await page.getByText("8,000").first().waitFor();
  expect(await books()).toEqual(["1,000", "16,000", "-", "100"]);

  await openWeighbridge(app);
  await press(app, "إلغاء الوزنة");
  await press(app, "أيوه ألغيها");
  await page.getByText("لسه مفيش وزنات مكتملة").waitFor();
  expect(await books()).toEqual(before);
  await app.close();
});

test("a cheque goes into a box of its currency, once; one that bounced is deleted with a reason", async () => {
  const app = await openApp({ stored });
  const { page, go } = app;
  await go("chq");
  await page.getByRole("radio", { name: "مطعم البركة" }).check();
  await page.getByLabel("رقم الشيك").fill("100234");
  await page.getByLabel(/^المبلغ/).fill("1,000");
  await press(app, "تسجيل الشيك");
  await page.getByRole("button", { name: /وارد من مطعم البركة/ }).click();
  const choice = page.getByRole("group", { name: /تم تحصيله في حساب/ });
  expect(await choice.getByRole("radio").count()).toBe(3);
  expect(await choice.textContent()).not.toContain("دولارات");
  await choice.getByRole("radio", { name: "البنك" }).check();
  await press(app, "تم التحصيل (يُسجَّل في حساب العميل)");
  await page.getByText("تم تسجيل الشيك في الحساب").waitFor();
  expect(await treasury(app)).toEqual(["0", "1,000", "0"]);

  await go("chq");
  await page.getByRole("button", { name: "الكل", exact: true }).click();
  await page.getByRole("button", { name: /وارد من مطعم البركة/ }).click();
  expect(await page.getByRole("button", { name: /تم التحصيل \(/ }).count()).toBe(0);
  await press(app, "حذف الشيك");
  await page.getByText("الشيك اتسجل في الحساب").waitFor();
  expect(await page.getByRole("button", { name: /وارد من مطعم البركة/ }).count()).toBe(1);

  await page.getByRole("radio", { name: "مطعم البركة" }).check();
  await page.getByLabel("رقم الشيك").fill("555");
  await page.getByLabel(/^المبلغ/).fill("12,000");
  await press(app, "تسجيل الشيك");
  const pending = page.getByRole("button", { name: /شيك 555/ });
  await pending.click();
  page.once("dialog", (dialog) => void dialog.dismiss());
  await press(app, "شيك مرتجع");
  page.once("dialog", (dialog) => void dialog.accept());
  await press(app, "شيك مرتجع");
  await page.getByText("الشيك رجع: 12,000 ج.").waitFor();
  await expect.poll(() => pending.textContent()).toContain("مرتجع");
  await pending.click();
  await press(app, "حذف الشيك");
  await page.getByLabel("سبب الحذف (إجباري)").fill("اتسجل مرتين");
  await press(app, "تأكيد الحذف");
  await pending.waitFor({ state: "detached" });
  await go("bin");
  await page.getByRole("button", { name: "استرجاع", exact: true }).click();
  await go("chq");
  await page.getByRole("button", { name: "الكل", exact: true }).click();
  await pending.waitFor();
  await app.close();
});

test("expenses of two boxes come to one sum everywhere", async () => {
  const app = await openApp({ stored, width: 360 });
  const { page } = app;
  const go = (section: string) =>
    page.locator(`.tx-side a[href="#${section}"]`).first().dispatchEvent("click");
  await go("exp");
  await press(app, "سجّل مصروف");
  for (const [box, amount, category] of [
    ["الدرج", "250.5", "إيجار"],
    ["البنك", "٧٥٠", "تسويق"],
  ] as const) {
    await page.getByRole("radio", { name: box }).check();
    await page.getByLabel("المبلغ").fill(amount);
    await page.getByLabel("التصنيف").selectOption(category);
    await press(app, "سجّل المصروف");
    await page.getByText(`(${category}) من ${box}.`).waitFor();
  }
  await press(app, "إغلاق");
  await expect.poll(() => page.locator(".tx-hero-fig").textContent()).toBe("1,000.5 ج");
  expect(await main(app).textContent()).toMatch(/تسويق750 ج.*إيجار250\.5 ج/);
  await go("cash");
  await expect.poll(() => page.locator(".tx-hero").textContent()).toContain("1,000.5");

  // A year later this month still counts them, and says of which year they are.
  const today = new Date();
  await page.clock.setSystemTime(new Date(today.getFullYear() + 1, today.getMonth(), 28));
  await app.reload();
  await go("exp");
  await page.getByLabel("الشهر").selectOption(String(today.getMonth() + 1));
  const year = String(today.getFullYear());
  const label = new RegExp(`^إجمالي المصروفات · \\S+ ${year}1,000\\.5 ج$`);
  await expect.poll(() => page.locator(".tx-hero").textContent()).toMatch(label);
  expect(await main(app).getByText("إجمالي المصروفات").count()).toBe(1);
  await app.close();
});

test("large sums of three currencies stay in their row", async () => {
  const cash = ["EGP", "USD", "KWD"].map((cur) =>
    cashBox({ id: cur, cur, e: [cashEntry({ cat: "إيجار", out: 12_345_678.25 })] }),
  );
  const app = await openApp({ stored: { "acct.cash.v1": cash }, width: 360 });
  await app.go("exp");
  const row = main(app).locator(".tx-row", { hasText: "إيجار" }).first();
  expect(await row.evaluate((e) => e.scrollWidth - e.clientWidth)).toBe(0);
  await app.close();
});
