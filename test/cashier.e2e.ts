/*
 * Walks the cashier's screen in a browser as a shopkeeper would, from the first scan to the
 * figures of the day. Each test opens its own app with stored records and puts it in the shared
 * variable, which the helpers read when called, so none of them may run before openApp has
 * resolved. Figures are read off the screen as text, and the first test carries its sums from one
 * sale to the next, so its steps cannot be reordered.
 */
import { afterEach, expect, test } from "vitest";

import { cashBox, cashEntry, item, party, stockMove } from "./builders.ts";
import { type App, openApp, shareBrowser } from "./walk.ts";

shareBrowser();

let app: App;
// Runs after a failed test too, so no page is left open for the next one.
afterEach(() => app.close());

/**
 * The same code is stored on the sugar and sent as key strokes, so both must come from here.
 */
const sugarCode = "6221000000017";
const stock = (qi: number) => [stockMove({ qi })];
/**
 * The two corn oils share the code 6229999 on purpose: a scan alone cannot tell them apart. The
 * sunflower oil has no code and is found by its name.
 */
const shop = {
  "acct.inv.v1": [
    item({ id: "i-sugar", name: "سكر", unit: "كيس", sp: 34, bc: sugarCode, m: stock(10) }),
    item({ id: "i-oil", name: "زيت عباد", unit: "زجاجة", sp: 72.5, sec: "زيوت", m: stock(5) }),
    item({ id: "i-corn", name: "زيت ذرة", unit: "زجاجة", sp: 80, bc: "6229999", m: stock(5) }),
    item({ id: "i-corn2", name: "زيت ذرة كبير", unit: "زجاجة", sp: 150, bc: "6229999" }),
  ],
  "acct.slot1.v1": [party({ id: "c-cafe", name: "كافيه ركن الشاي" })],
  "acct.cash.v1": [cashBox({ id: "k-shop", e: [cashEntry({ inn: 1000 })] })],
};

const text = (selector: string) => app.page.locator(selector).allInnerTexts();
/**
 * Exact, because labels here begin alike: "المدفوع" would otherwise also match the longer label of
 * a sale on account.
 */
const field = (name: string) => app.page.getByLabel(name, { exact: true });
const press = (name: string) => app.page.getByRole("button", { name, exact: true }).click();
/** As fast as the device does it: keys sent one by one from here may come too slowly for a code. */
const scan = (code: string) =>
  app.page.evaluate(
    (keys) => {
      // The focused element is looked up anew for each key, so the burst follows the focus if it
      // moves. Events made by script put no characters into a field; what happens to the code is
      // up to the app's own key handlers, which bubbling lets listen higher up.
      for (const key of keys)
        (document.activeElement ?? document.body).dispatchEvent(
          new KeyboardEvent("keydown", { key, bubbles: true, cancelable: true }),
        );
    },
    [...code, "Enter"],
  );
/**
 * The text carries the currency after the number, hence the patterns that match only its start.
 */
const total = () => app.page.locator(".tx-till-sum b").innerText();
/**
 * Gives the figure as text, a minus included, or undefined when the tile shows none. The name
 * matches as a part of the tile's text, so the first tile is taken if several contain it.
 */
const available = async (name: string) =>
  /المتاح\s*(-?[\d.]+)/.exec(
    await app.page.locator(".tx-tile", { hasText: name }).first().innerText(),
  )?.[1];

/**
 * The choice is made in a dialog, so the radio is looked for there and not in the page behind it.
 */
const sellTo = async (customer: string) => {
  await app.page.locator(".is-who").click();
  await app.page.getByRole("dialog").getByRole("radio", { name: customer }).click();
};

/** What customers owe and what lies in the boxes, as the first screen tells it. */
async function netPosition() {
  // Leaves the cashier for the first screen and comes back at the end; callers go on with tiles
  // and cart without navigating themselves.
  await app.go("dash");
  const sum = (row: string) =>
    app.page.locator(".tx-row", { hasText: row }).locator(".tx-sum").textContent();
  const position = { owed: await sum("لنا عند العملاء"), cash: await sum("الخزينة والبنوك") };
  await app.go("pos");
  return position;
}

test("a morning at the counter: scan, discount and VAT, a customer on account, a held cart", async () => {
  app = await openApp({ stored: shop });
  const { page, go, reload } = app;
  await go("pos");

  // No mouse: the first code is typed into the search field, the second scanned while a quantity is being typed.
  await page.locator("main input:focus").waitFor();
  // The delay spaces the keys like a person's typing, in contrast to the burst that scan sends.
  await page.keyboard.type(sugarCode, { delay: 60 });
  await page.keyboard.press("Enter");
  // Puts the focus where a stray code would do harm: its digits must not end up in the quantity.
  await field("الكمية 1").focus();
  await scan(sugarCode);
  // Polled, since the cart may be redrawn after the keys are sent. "2" shows that the second scan
  // raised the same line instead of opening another.
  await expect.poll(() => field("الكمية 1").inputValue()).toBe("2");
  // The focus is still in the quantity field; F2 has to bring the typing back to the search.
  await page.keyboard.press("F2");
  await page.keyboard.type("عباد", { delay: 60 });
  await page.keyboard.press("Enter");
  await expect.poll(() => field("الكمية 2").inputValue()).toBe("1");
  // The search must be empty after a pick, or the next code would be appended to the old word.
  expect(await field("القسم أو الصنف أو الباركود").inputValue()).toBe("");
  await field("خصم (اختياري)").fill("10.5");
  expect(await total()).toMatch(/^148\.2\s/); // 68 + 72.5 − 10.5, and 14 % of it
  // Likewise F4 has to lead to the paid amount, as 200 is typed without choosing a field.
  await page.keyboard.press("F4");
  await page.keyboard.type("200", { delay: 60 });
  // Climbs from the label to its parent, so that the amount is looked for in that row alone: 200 −
  // 148.2 = 51.8.
  await page.getByText("الباقي للعميل").locator("..").getByText("51.8").waitFor();
  await page.keyboard.press("Enter");
  await page.getByText("فاتورة البيع", { exact: true }).waitFor();
  expect(await text(".tx-sheet .tx-sums dd")).toEqual([
    expect.stringMatching(/^140\.5/),
    expect.stringMatching(/^-10\.5/),
    expect.stringMatching(/^18\.2/),
    expect.stringMatching(/^148\.2/),
    expect.stringMatching(/^148\.2/),
  ]);
  expect(await available("سكر")).toBe("8");
  // The box gains 148.2 and not the 200 handed over, because the change goes back. Nothing is owed
  // yet, which shows as a dash.
  expect(await netPosition()).toEqual({ owed: "-", cash: "1,148.2 ج" });

  // On account, with a part paid at once; a cart waits meanwhile.
  await scan("6229999");
  // The shared code leaves a choice open, and the large bottle at 150 is picked by name.
  await press("زيت ذرة كبير");
  await press("تعليق");
  await page.getByRole("button", { name: "سلات معلقة (1)" }).waitFor();
  await scan(sugarCode);
  // An Arabic-Indic five: it has to be read as the number 5, or the 100 left on account below
  // would not come out.
  await field("الكمية 1").fill("٥");
  await sellTo("كافيه ركن الشاي");
  await press("بدون ضريبة");

  await field("المدفوع الآن (الباقي على حساب العميل)").fill("70");
  // Money that enters no box shows: it is told, and the choice of none turns amber.
  await page.getByText("الفلوس دي مش هتتسجل في أي خزينة.").waitFor();
  await page.locator(".tx-till-boxes .is-wait").getByText("بدون").waitFor();
  // Without a box chosen the 70 would be missing from the cash figure checked further down.
  await page.locator(".tx-till-boxes label", { hasText: "الخزينة" }).click();
  await press("معاينة");
  await press("تأكيد وإتمام البيع");
  await page.getByText("المتبقي على الحساب").locator("..").getByText("100").waitFor();

  // Compared before and after the reload: the first proves the posting, the second that it was
  // stored.
  const afterSales = { owed: "100 ج", cash: "1,218.2 ج" };
  expect(await available("سكر")).toBe("3");
  expect(await netPosition()).toEqual(afterSales);
  await reload();
  expect(await netPosition()).toEqual(afterSales);
  // Depends on the call above having returned to the cashier.
  expect(await available("سكر")).toBe("3");
  await press("سلات معلقة (1)");
  await press("استكمال");
  // The held cart outlived the reload and kept its VAT, although the sale in between was made
  // without: 150 and 14 % of it is 171.
  expect(await total()).toMatch(/^171\s/);

  await page.getByText("مبيعات اليوم").click();
  await page.getByText("2 فاتورة").waitFor();
  const sums = await page.locator("section", { hasText: "محصّل" }).locator("dd").allInnerTexts();
  // Cuts each text at its first space; the s flag lets the dot pass line breaks. In order: 148.2 +
  // 170 sold, 148.2 + 70 collected, 100 on account, then the discount and the VAT of the first
  // sale.
  expect(sums.map((sum) => sum.replace(/\s.*/s, ""))).toEqual([
    "318.2",
    "218.2",
    "100",
    "10.5",
    "18.2",
  ]);
});

// The item starts without a price and the shop without a cash box, so the grey button has several
// things to ask for, one after another. Each message is itself a button that leads to the place
// where the lack is mended.
test("a first sale: what it still lacks is said above the grey button, and leads there", async () => {
  app = await openApp({ stored: { "acct.inv.v1": [item({ name: "دقيق سايب" })] }, width: 360 });
  const { page, go } = app;
  await go("pos");
  await page.locator(".tx-tile").click();
  await press("اكتب سعر «دقيق سايب»");
  await page.keyboard.type("12.5");
  await press("مفيش حساب خزينة بعملة جنيه. أنشئه من الخزينة والبنوك.");
  await press("إنشاء الحساب");
  await press("تأكيد وإنشاء الحساب");
  // Back from the treasury to the cashier; the cart and the price just typed must still be there
  // for the next step.
  await page.goBack();
  await field("المدفوع").fill("10");
  // 12.5 with 14 % VAT is 14.25, so a payment of 10 falls 4.25 short.
  await press("ناقص 4.25 ج، أو اختار عميل للبيع على الحساب");
  // Pressing the message has to put the focus into the paid field itself, not just show it.
  expect(await field("المدفوع").evaluate((paid) => paid === document.activeElement)).toBe(true);
  await field("المدفوع").fill("20");
  await press("إتمام البيع");
  await page.getByText("تم البيع").waitFor();
});

test("a code that no item has is linked once; a blocked customer needs the owner's word", async () => {
  const blocked = party({ id: "c-bad", name: "مطعم البركة", blk: true });
  // The customers of the common shop are replaced by the blocked one; goods and box stay.
  app = await openApp({ stored: { ...shop, "acct.slot1.v1": [blocked] }, width: 360 });
  const { page } = app;
  await page.locator(".tx-tabbar").getByText("الكاشير").click();
  await page.locator(".tx-tile").first().waitFor();
  await scan("6225555555555");
  await field("الصنف").selectOption("زيت عباد");
  // Links the code and puts one bottle in the cart in the same step, so the scan that follows
  // makes it two without asking again.
  await press("ربط وإضافة للسلة");
  await scan("6225555555555");
  await expect.poll(() => field("الكمية 1").inputValue()).toBe("2");
  await sellTo("مطعم البركة");
  // A locator finds its button anew at each use, so this one serves both before and after the
  // block is lifted.
  const sell = page.getByRole("button", { name: "إتمام البيع", exact: true });
  // Choosing the customer is allowed; it is completing the sale that stays shut until the owner
  // overrides the block.
  expect(await sell.isDisabled()).toBe(true);
  await press("تجاوز الحظر للبيعة دي");
  await sell.click();
  await page.getByText("تم البيع").waitFor();
});
