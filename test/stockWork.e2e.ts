import { afterEach, expect, test } from "vitest";

import { defaultSettings } from "../src/core/records/settings.ts";
import { item, party, productionOrder, stockMove } from "./builders.ts";
import { openDevice, signIn, synchronise } from "./syncedDevices.ts";
import { type App, openApp, shareBrowser } from "./walk.ts";

shareBrowser();

const apps: App[] = [];
const keep = (app: App) => {
  apps.push(app);
  return app;
};
afterEach(async () => {
  for (const app of apps.splice(0)) await app.close();
});

const press = ({ page }: App, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true }).click();
const openTab = async ({ page, go }: App, name: string) => {
  await go("inv");
  await page.getByRole("tab", { name, exact: true }).click();
};
const opening = (qi: number, fields = {}) => stockMove({ d: "1/03", qi, ...fields });

test("two warehouses are counted with searches and a visit elsewhere in between", async () => {
  const stored = {
    "acct.inv.v1": [
      item({
        id: "i-1",
        name: "سكر",
        m: [opening(1600, { id: "m-1" }), opening(9, { id: "m-2", w: "w-2" })],
      }),
      item({ id: "i-2", name: "أرز", m: [opening(20, { id: "m-3" })] }),
    ],
    "acct.set.v1": { ...defaultSettings, wh: [{ id: "w-2", name: "الفرع" }] },
  };
  const app = keep(await openApp({ stored }));
  const { page, go } = app;
  page.on("dialog", (dialog) => void dialog.accept());
  const count = (name: string) => page.getByLabel(`عد ${name}`, { exact: true });

  await openTab(app, "جرد واقتراح شراء");
  await count("سكر").fill("1,500");
  await page.getByLabel("بحث في الجرد").fill("ارز");
  await count("أرز").fill("٢٢");
  await go("dash");
  await openTab(app, "جرد واقتراح شراء");
  await page.getByRole("radio", { name: "الفرع" }).click();
  await count("سكر").fill("1O");
  await page.getByText("مش رقم").waitFor();
  expect(await page.getByRole("button", { name: "تسجيل الفروقات" }).isDisabled()).toBe(true);
  await count("سكر").fill("8,5");
  await press(app, "تسجيل 1 فرق");

  await page.getByRole("radio", { name: "المخزن الرئيسي" }).click();
  expect(await count("سكر").inputValue()).toBe("1,500");
  // What the search hides is neither recorded nor forgotten.
  await page.getByLabel("بحث في الجرد").fill("ارز");
  await press(app, "تسجيل 1 فرق");
  await page.getByLabel("بحث في الجرد").fill("");
  expect(await count("أرز").inputValue()).toBe("");
  await press(app, "تسجيل 1 فرق");

  await openTab(app, "الحركات");
  await page.getByPlaceholder("ابحث باسم الصنف أو البيان").fill("تسوية");
  const texts = page.getByText(/^تسوية جرد/);
  await expect
    .poll(async () => (await texts.allInnerTexts()).sort())
    .toEqual([
      "تسوية جرد في الفرع: العد 8.5 والرصيد 9",
      "تسوية جرد في المخزن الرئيسي: العد 1,500 والرصيد 1,600",
      "تسوية جرد في المخزن الرئيسي: العد 22 والرصيد 20",
    ]);
});

test("a product that is made for the first time is added on the way", async () => {
  const stored = { "acct.inv.v1": [item({ name: "سكر", m: [opening(9)] })] };
  const app = keep(await openApp({ stored, width: 360 }));
  const { page, go } = app;
  await go("inv");
  await openTab(app, "التصنيع والأمانات");
  await press(app, "+ أمر تصنيع جديد");
  await press(app, "اختار المنتج التام");
  await press(app, "لسه مش في المخزن؟ ضيفه كصنف جديد");
  await page.getByLabel("اسم الصنف").fill("شربات");
  await press(app, "إضافة الصنف");
  await page.getByText("تمت إضافة الصنف").waitFor();
  await openTab(app, "التصنيع والأمانات");
  await page.getByRole("button", { name: /أمر 1/ }).click();
  await page.getByRole("button", { name: /شربات/ }).click();
  expect(await page.locator(".tx-pick b").first().innerText()).toBe("شربات");
  await page.getByLabel("الكمية الناتجة").fill("3");
  await page.getByRole("button", { name: "ضيف الخامات" }).waitFor();
});

test("goods are made, taken back and made anew, and a second device agrees at each step", async () => {
  const drive = {};
  const almonds = item({ id: "i-1", name: "لوز", m: [opening(50, { id: "m-1" })] });
  const stored = {
    "acct.inv.v1": [almonds, item({ id: "i-2", name: "لوز محمص" })],
    "acct.prod.v1": [
      productionOrder({ fin: "i-2", qty: "10", raws: [{ id: "i-1", q: "12", c: "3" }] }),
    ],
  };
  const factory = keep(await openDevice(drive, stored));
  const shop = keep(await openDevice(drive));
  await signIn(factory);
  await synchronise(factory);
  await signIn(shop);

  const stockIs = async (raw: string, made: string) => {
    for (const app of [shop, factory, shop]) await synchronise(app);
    for (const app of [factory, shop]) {
      await openTab(app, "الأصناف");
      const rows = app.page.getByRole("table", { name: "الأصناف" }).getByRole("row");
      const stockOf = (name: string) =>
        rows
          .filter({ has: app.page.getByRole("button", { name, exact: true }) })
          .locator("[data-l=الرصيد]")
          .innerText();
      await expect.poll(() => stockOf("لوز")).toBe(raw);
      await expect.poll(() => stockOf("لوز محمص")).toBe(made);
    }
  };
  const openOrder = async () => {
    await openTab(factory, "التصنيع والأمانات");
    await factory.page.getByRole("button", { name: /أمر 1/ }).click();
  };
  await openOrder();
  await press(factory, "تنفيذ الأمر (يخصم الخامات ويضيف المنتج)");
  await press(factory, "إلغاء التنفيذ (يرجّع المخزون)");
  await press(factory, "تنفيذ الأمر (يخصم الخامات ويضيف المنتج)");
  await stockIs("38 كيلو", "10 كيلو");

  // The shop changes the same item while the factory makes its goods anew.
  shop.page.on("dialog", (dialog) => void dialog.accept());
  await openTab(shop, "جرد واقتراح شراء");
  await shop.page.getByLabel("عد لوز محمص").fill("9");
  await press(shop, "تسجيل 1 فرق");
  await openOrder();
  await press(factory, "إلغاء التنفيذ (يرجّع المخزون)");
  await factory.page.getByLabel("الكمية الناتجة").fill("30");
  await factory.page.getByLabel("الكمية", { exact: true }).fill("33.5");
  await press(factory, "تنفيذ الأمر (يخصم الخامات ويضيف المنتج)");
  await stockIs("16.5 كيلو", "29 كيلو");

  await openOrder();
  await press(factory, "إلغاء التنفيذ (يرجّع المخزون)");
  await stockIs("50 كيلو", "1 كيلو بالناقص");
});

test("an order is taken, moved on, deleted with a reason, and brought back", async () => {
  const stored = { "acct.slot1.v1": [party({ name: "مخبز السلام" })] };
  const app = keep(await openApp({ stored, width: 360 }));
  const { page } = app;
  const openOrders = () => page.locator('a[href="#ord"]').first().dispatchEvent("click");
  await openOrders();
  await press(app, "طلب جديد");
  await page.getByLabel("العميل", { exact: true }).fill("مخ");
  await press(app, "مخبز السلام");
  await page.getByLabel("الطلب (إيه المطلوب)").fill("15 شيكارة دقيق");
  await page.getByLabel("القيمة (اختياري)").fill("9O0");
  const save = page.getByRole("button", { name: "سجّل الطلب" });
  expect(await save.isDisabled()).toBe(true);
  await page.getByLabel("القيمة (اختياري)").fill("900");
  await save.click();
  await page.getByText("اتسجل الطلب: 15 شيكارة دقيق (مخبز السلام).").waitFor();

  const card = page.getByRole("article").filter({ hasText: "15 شيكارة دقيق" });
  await card.getByRole("button", { name: "اتسلم" }).click();
  await card.waitFor({ state: "detached" });
  await page.getByText("الطلب بقى «اتسلم»: 15 شيكارة دقيق (مخبز السلام).").waitFor();
  await page.getByRole("button", { name: "اتسلم 1" }).click();
  await card.getByRole("button", { name: "المزيد" }).click();
  await card.getByRole("button", { name: "حذف" }).click();
  await card.getByLabel("سبب الحذف (إجباري)").fill("اتسجل مرتين");
  await card.getByRole("button", { name: "تأكيد الحذف" }).click();
  await card.waitFor({ state: "detached" });

  await page.locator('a[href="#bin"]').first().dispatchEvent("click");
  await page.getByText("السبب: اتسجل مرتين").waitFor();
  await press(app, "استرجاع");
  await openOrders();
  await page.getByRole("button", { name: "اتسلم 1" }).click();
  await card.waitFor();
});

test("every printed label is read by the program's own decoder", async () => {
  const codes = ["6221031492419", "BRK-0071/b", "6221000102034"];
  const goods = codes.map((bc, i) => item({ id: `i-${i}`, name: `بن محوج ${i}`, bc, sp: 96.5 }));
  const app = keep(await openApp({ stored: { "acct.inv.v1": goods } }));
  const { page } = app;
  // The print dialog of a real browser would wait for somebody.
  await page.evaluate(() => {
    window.print = () => document.body.classList.add("is-printed");
  });
  await openTab(app, "الأسعار والباركود");
  await press(app, "ملصقات الباركود");
  for (const [i, count] of ["61", "20", "1"].entries())
    await page.getByLabel(`بن محوج ${i}`).fill(count);
  await press(app, "4");
  await press(app, "مع السعر");
  await press(app, "اطبع 82 ملصق");
  await page.locator("body.pay-print.is-printed").waitFor();
  await page.evaluate(() => {
    // The sheet lies ready for a moment; this printer takes its time.
    document.body.classList.remove = () => {};
  });
  const pdf = await page.pdf({ format: "A4" });
  await page.addScriptTag({ url: "ocr/zxing.js" });
  await page.addScriptTag({ type: "module", url: "pdf/pdf.min.mjs" });
  await page.waitForFunction(() => "pdfjsLib" in window);
  const labels = await page.evaluate(readLabels, pdf.toString("base64"));
  expect(labels.filter(({ printed, read }) => printed !== read)).toEqual([]);
  expect(codes.map((code) => labels.filter(({ read }) => read === code).length)).toEqual([
    61, 20, 1,
  ]);
});

type Libraries = Window & {
  pdfjsLib: typeof import("pdfjs-dist");
  ZXingWASM: typeof import("zxing-wasm/reader");
};

/** Draws the pages as a printer of 300 dots an inch does, and reads the bars above each printed code. */
async function readLabels(pdf: string): Promise<{ printed: string; read: string | undefined }[]> {
  const { pdfjsLib: pdfjs, ZXingWASM } = window as unknown as Libraries;
  pdfjs.GlobalWorkerOptions.workerSrc = new URL("pdf/pdf.worker.min.mjs", document.baseURI).href;
  await ZXingWASM.prepareZXingModule({
    overrides: { locateFile: (file: string) => `ocr/${file}` },
    fireImmediately: true,
  });
  const bytes = Uint8Array.from(atob(pdf), (letter) => letter.charCodeAt(0));
  const paper = await pdfjs.getDocument({ data: bytes }).promise;
  const labels = [];
  for (let number = 1; number <= paper.numPages; number++) {
    const sheet = await paper.getPage(number);
    const scale = 300 / 72;
    const viewport = sheet.getViewport({ scale });
    const canvas = document.createElement("canvas");
    Object.assign(canvas, { width: viewport.width, height: viewport.height });
    await sheet.render({ canvas, viewport }).promise;
    const context = canvas.getContext("2d")!;
    const { items } = await sheet.getTextContent();
    for (const text of items) {
      if (!("str" in text) || !/^[\dA-Z][\dA-Z/-]{8,}$/i.test(text.str)) continue;
      const [left, base] = text.transform.slice(4) as [number, number];
      const [x, y] = viewport.convertToViewportPoint(left, base) as [number, number];
      const [middle, width, height] = [x + (text.width / 2) * scale, 132 * scale, 30 * scale];
      const bars = context.getImageData(middle - width / 2, y - height - 10 * scale, width, height);
      const [found] = await ZXingWASM.readBarcodes(bars, { textMode: "Plain" });
      labels.push({ printed: text.str, read: found?.text });
    }
  }
  return labels;
}
