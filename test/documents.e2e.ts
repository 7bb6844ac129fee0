/*
 * Walks through the trading documents in a real browser: purchase, sale, return, receipt and the
 * deletion of the return. After each step it reads three totals from the first screen and compares
 * them with figures worked out by hand. Each step builds on the balance left by the one before, so
 * steps cannot be moved or dropped without recalculating the rest. Most saves are followed by a
 * wait for the document number on the printed page, so that the totals are not read too early.
 */
import { expect, test } from "vitest";

import { cashBox, cashEntry, party } from "./builders.ts";
import { type App, openApp, type Page, shareBrowser } from "./walk.ts";

shareBrowser();

/**
 * The opening position: a customer and a supplier without balances, and 1,000 in the box.
 */
const stored = {
  "acct.slot1.v1": [
    party({ ph: "010 1234-5678" }),
    party({ id: "s-1", name: "شركة النور", k: "s" }),
  ],
  "acct.cash.v1": [cashBox({ name: "خزينة المحل", e: [cashEntry({ inn: 1000 })] })],
  "acct.rates.v1": [{ d: "1/3/2026", EGP: 50, KWD: 0.3 }],
};

/** What the first screen says: owed to us, in the boxes, owed by us. */
async function position({ page, go }: App) {
  // Goes to the first screen itself, so a caller has to open its own screen again afterwards.
  // Thousands commas are removed first, because Number("1,000") is NaN.
  await go("dash");
  const figures = page.locator(".tx-hero .tx-parts dd bdi");
  return (await figures.allTextContents()).map((text) => Number(text.replaceAll(",", "")));
}

async function openEditor({ page, go }: App, tab: string) {
  await go("docs");
  await page.getByRole("tab", { name: tab }).click();
}

/** Walks on with the Tab key until a control of this name has the focus. */
async function tabTo(page: Page, name: string) {
  // Collects everything that may name the focused control: its ARIA label, its own text and its
  // labels. Missing parts join as empty text.
  const focused = () =>
    page.evaluate(() => {
      const element = document.activeElement as HTMLInputElement | null;
      const labels = [...(element?.labels ?? [])].map(({ textContent }) => textContent);
      return [element?.ariaLabel, element?.textContent, ...labels].join(" ");
    });
  // The key is pressed before the first look, so a control that already has the focus is not found
  // at once. The search only goes forward, which means that callers must ask for controls in the
  // order of the page. Thirty presses are the limit, so a control out of reach fails with its name
  // instead of looping on.
  for (let presses = 0; presses < 30; presses++) {
    await page.keyboard.press("Tab");
    if ((await focused()).includes(name)) return;
  }
  throw new Error(`no way to "${name}" with the Tab key`);
}

test("goods come in, are sold, come back and are paid for, and every figure follows", async () => {
  const app = await openApp({ stored });
  const { page } = app;
  const field = (name: string) => page.getByRole("textbox", { name });
  const type = (text: string) => page.keyboard.type(text);
  const enter = () => page.keyboard.press("Enter");
  // Reads the quantity the form shows as available for the item, as text.
  const available = () => page.getByText("المتاح").first().locator("bdi").textContent();
  const paper = page.locator(".tx-paper");

  // Bought on credit: 100 at 30. The name makes a new item.
  await openEditor(app, "فاتورة شراء");
  await page.getByRole("radio", { name: "شركة النور" }).check();
  await field("الصنف 1").fill("سكر");
  // Typed in Arabic digits on purpose: the 3,000 owed to the supplier below comes out only if they
  // are read as 100.
  await field("الكمية 1").fill("١٠٠");
  await field("السعر 1").fill("30");
  await page.getByRole("button", { name: "حفظ الفاتورة" }).click();
  await expect.poll(() => paper.textContent()).toContain("ش-0001");
  expect(await position(app)).toEqual([0, 1000, 3000]);

  // Sold without a mouse: 20 at 40, 50 off, VAT of 14 % on 750, 300 paid into the box.
  await openEditor(app, "فاتورة بيع");
  // Gives the Tab key a known starting point; from here on the sale is entered with the keyboard
  // alone.
  await page.getByRole("tab", { name: "فاتورة بيع" }).focus();
  await tabTo(page, "أحمد");
  await page.keyboard.press("Space");
  await tabTo(page, "الصنف 1");
  await type("سك");
  // Takes the item suggested for the two letters typed. The focus moves on to the quantity, so the
  // next text lands there.
  await enter();
  await type("20");
  await enter();
  // Selects what the price field holds, so that 40 replaces it instead of being added to it.
  await page.keyboard.press("Control+A");
  await type("40");
  await enter(); // a second line, which stays empty
  await enter(); // on to the discount
  await type("50");
  await tabTo(page, "المدفوع");
  await type("300");
  await tabTo(page, "ضريبة القيمة المضافة");
  await page.keyboard.press("Space");
  await tabTo(page, "الدفعة تدخل خزينة");
  // Moves the list from its first choice to the cash box, without which the 300 would not raise
  // the box to 1,300.
  await page.keyboard.press("ArrowDown");
  await tabTo(page, "حفظ الفاتورة");
  await enter();
  await expect.poll(() => paper.textContent()).toContain("ف-0001");
  const printed = await paper.locator("dl").first().locator("dd bdi").allTextContents();
  // 20 × 40 = 800, less 50 is 750, plus 105 VAT is 855, less the 300 paid leaves 555.
  expect(printed).toEqual(["800", "- 50", "105", "855", "300", "555"]);
  expect(await position(app)).toEqual([555, 1300, 3000]);

  // Five of them come back, on account: 200 and its VAT.
  await openEditor(app, "كل المستندات");
  await page.getByRole("button", { name: "ف-0001" }).click();
  await page.getByRole("button", { name: "عمل مرتجع مبيعات على الفاتورة دي" }).click();
  // 100 bought less 20 sold; the return itself is not saved yet.
  expect(await available()).toBe("80");
  await field("الكمية 1").fill("5");
  // Clears the discount so that the return counts at full price: 5 × 40 = 200 plus 28 VAT is 228,
  // and 555 - 228 = 327.
  await field("الخصم").fill("");
  await page.getByRole("button", { name: "حفظ المرتجع" }).click();
  await expect.poll(() => paper.textContent()).toContain("مب-0001");
  expect(await position(app)).toEqual([327, 1300, 3000]);

  // The customer pays 127.
  await openEditor(app, "سند قبض");
  await page.getByRole("radio", { name: "أحمد" }).check();
  await field("المبلغ المستلم").fill("127");
  await page.getByLabel("الدفعة تدخل خزينة").selectOption("خزينة المحل");
  await page.getByRole("button", { name: "حفظ السند" }).click();
  await expect.poll(() => paper.textContent()).toContain("س-0001");
  // The payment moves 127 from the customer's debt to the box: 327 becomes 200 and 1,300 becomes
  // 1,427.
  expect(await position(app)).toEqual([200, 1427, 3000]);

  // The return was a mistake.
  await openEditor(app, "كل المستندات");
  await page.getByRole("button", { name: "مب-0001" }).click();
  await page.getByRole("button", { name: "حذف مرتجع مبيعات" }).click();
  await page.getByLabel("سبب الحذف").fill("اتسجل غلط");
  await page.getByRole("button", { name: "تأكيد الحذف" }).click();
  // There is no new paper to wait for here, so the test waits until the return is gone from the
  // list.
  await expect.poll(() => page.getByRole("button", { name: "مب-0001" }).count()).toBe(0);
  // Deleting the return puts its 228 back on the customer's account: 200 + 228 = 428. The box
  // stays the same, as the return had paid nothing out.
  expect(await position(app)).toEqual([428, 1427, 3000]);

  // The deleted document must turn up in the bin together with the reason given for it.
  await app.go("bin");
  await page.getByText("اتسجل غلط").waitFor();

  // After a reload the figures can come only from what was stored, so this shows that each step
  // was saved and not just displayed.
  await app.reload();
  expect(await position(app)).toEqual([428, 1427, 3000]);
  await openEditor(app, "فاتورة بيع");
  await page.getByRole("radio", { name: "أحمد" }).check();
  await expect.poll(() => page.getByText("رصيده دلوقتي").textContent()).toContain("428 ج عليه");
  await field("الصنف 1").fill("سكر");
  // The five returned pieces left the stock again with the deletion, so it is 80 and not 85.
  expect(await available()).toBe("80");
  await app.close();
});
