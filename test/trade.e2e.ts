import { readFile } from "node:fs/promises";

import { afterEach, expect, test } from "vitest";

import { defaultSettings } from "../src/core/records/settings.ts";
import type { Deal } from "../src/core/records/trade.ts";
import { cashBox, cashEntry, entry, party } from "./builders.ts";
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
const group = ({ page }: App, name: string) => page.getByRole("region", { name, exact: true });
const keyFigure = ({ page }: App) => page.locator(".tx-hero-fig bdi").first().textContent();

const deal = (no: string, t: string, buy: number, sell: number): Deal => ({
  id: `p-${no}`,
  no,
  d: "1/3/2026",
  t,
  cur: "USD",
  cust: "c-1",
  sup: "s-1",
  ship: "sh-1",
  lines: [{ item: t, qty: 100, buy, sell }],
  costs: [],
});

test("two deals share a container's costs, and every screen tells the same profit", async () => {
  const stored = {
    "acct.rates.v1": [{ d: "1/3/2026", EGP: 50, KWD: 0 }],
    "acct.ship.v1": [
      { id: "sh-1", no: "MSKU 1", d: "", eta: "", st: "transit", costs: [], note: "" },
    ],
    "acct.deals.v1": [deal("1", "سمسم", 6, 10), deal("2", "كركديه", 4, 5)],
  };
  const app = keep(await openApp({ stored }));
  const { page, go, reload } = app;
  const openShipment = async () => {
    await go("ship");
    await press(app, /MSKU 1/);
  };
  const addCost = async (type: string, amount: string, currency: string) => {
    await page.getByRole("radio", { name: type, exact: true }).check();
    await page.getByLabel("المبلغ", { exact: true }).fill(amount);
    await page.getByRole("radio", { name: currency, exact: true }).check();
    await press(app, "إضافة تكلفة");
  };
  const margin = () => group(app, "التكلفة الحقيقية والهامش").locator(".is-total").innerText();
  const profits = async () => {
    await go("deals");
    const rows = group(app, "الصفقات").locator(".tx-sum bdi");
    return [await keyFigure(app), ...(await rows.allTextContents())];
  };
  const dashboard = async () => {
    await go("dash");
    return page.locator("span", { hasText: "ربح الصفقات" }).last().innerText();
  };

  // Freight of 5,000 pounds is 100 $, shared 60 to 40. Nobody knows yet what 30 dinars are.
  await openShipment();
  await addCost("شحن", "5000", "جنيه");
  await page.getByText("تكلفة جديدة").click();
  await addCost("جمارك", "30", "دينار كويتي");
  await expect.poll(() => keyFigure(app)).toBe("1,100");
  await page.getByText("فيه عملة ما ليها سعر صرف مسجل فاتحسبت صفر", { exact: false }).waitFor();
  expect(await profits()).toEqual(["20,000", "340", "60"]);
  await page.getByText("فيه صفقات أو تكاليف بعملة ما ليهاش سعر", { exact: false }).waitFor();
  expect(await dashboard()).toMatch(/20,000 ج[\s\S]*سعر صرف ناقص/);

  // At 0.3 to the dollar they are 100 $ more.
  await go("rates");
  await page.getByLabel("دينار مقابل 1 دولار").fill("0.3");
  await press(app, "حفظ السعر");
  for (const again of [false, true]) {
    if (again) await reload();
    await openShipment();
    await expect.poll(() => keyFigure(app)).toBe("1,200");
    expect(await margin()).toMatch(/\(20%\)\s*300 \$/);
    expect(await profits()).toEqual(["15,000", "280", "20"]);
    expect(await dashboard()).toMatch(/15,000 ج/);
    expect(await dashboard()).not.toContain("ناقص");
  }
});

test("a deal's goods and costs go at the second press alone", async () => {
  const cost = { id: "x-1", t: "شحن", amt: 40, cur: "USD" };
  const posted = { ...deal("1", "سمسم", 6, 10), ship: "", costs: [cost], postS: true };
  const stored = { "acct.deals.v1": [posted] };
  const app = keep(await openApp({ stored }));
  await app.go("deals");
  await press(app, /سمسم/);
  const remove = async (place: string, name: string) =>
    group(app, place).getByRole("button", { name, exact: true }).click();
  await remove("بنود الأصناف", "حذف");
  // Another question takes the first one back.
  await remove("تكاليف الصفقة", "حذف");
  expect(await keyFigure(app)).toBe("360");
  await remove("تكاليف الصفقة", "تأكيد الحذف");
  await expect.poll(() => keyFigure(app)).toBe("400");
  await remove("بنود الأصناف", "حذف");
  await remove("بنود الأصناف", "تأكيد الحذف");
  await expect.poll(() => keyFigure(app)).toBe("0");
  // The customer's account still holds them, and holds them whoever buys now.
  const told = app.page.getByText("راجع كمان اللي اترحّل منها", { exact: false });
  await told.waitFor();
  await press(app, "إخفاء");
  await told.waitFor({ state: "detached" });
  await app.page.getByRole("group", { name: "العميل" }).getByLabel("بدون").check();
  await told.waitFor();
});

test("a deal that two devices post before they meet stands once in accounts and stock", async () => {
  const drive: { text?: string } = {};
  const trader = party({ id: "c-1", name: "تاجر الجملة", cur: "USD" });
  const supplier = party({ id: "s-1", name: "مصدّر السمسم", cur: "USD", k: "s" });
  const desktop = keep(
    await openDevice(drive, {
      "acct.slot1.v1": [trader, supplier],
      "acct.deals.v1": [{ ...deal("1", "سمسم", 6, 10), ship: "" }],
    }),
  );
  const phone = keep(await openDevice(drive));
  for (const device of [desktop, phone]) {
    await signIn(device);
    await synchronise(device);
  }
  const postings = [
    ["ترحيل البيع لحساب العميل", "تم ترحيل البيع لحساب العميل"],
    ["ترحيل الشراء لحساب المورد", "تم ترحيل الشراء لحساب المورد"],
    ["تسجيل الوارد في المخزون", "تم تسجيل الوارد في المخزون"],
  ] as const;
  for (const device of [desktop, phone]) {
    await device.go("deals");
    await press(device, /سمسم/);
    for (const [label, done] of postings) {
      await press(device, label);
      const again = device.page.getByRole("button", { name: done, exact: true });
      await again.waitFor();
      expect(await again.isDisabled()).toBe(true);
    }
  }
  for (const device of [desktop, phone, desktop]) await synchronise(device);
  for (const device of [desktop, phone]) {
    const row = (name: RegExp) => device.page.getByRole("button", { name }).first().innerText();
    await device.go("home");
    expect(await row(/تاجر الجملة/)).toMatch(/1 حركة[\s\S]*1,000 \$/);
    await device.go("supp");
    expect(await row(/مصدّر السمسم/)).toMatch(/1 حركة[\s\S]*600 \$/);
    await device.go("inv");
    await device.page.getByRole("tab", { name: "الأصناف", exact: true }).click();
    const items = device.page.getByRole("table", { name: "الأصناف" });
    expect(await items.locator("tr", { hasText: "سمسم" }).innerText()).toMatch(/(^|\D)100(\D|$)/);
  }
});

test("a project and an assignment leave box and accounts as their undoing promises", async () => {
  const item = { id: "pi-1", n: "خامات", b: 1000, l: [] };
  const project = { id: "pj-1", name: "تجديد المحل", cur: "EGP", budget: 1000, d: "1/3/2026" };
  const stored = {
    "acct.slot1.v1": [
      party({ id: "c-1", name: "فندق النيل" }),
      party({
        id: "s-1",
        name: "مورد الخشب",
        k: "s",
        e: [entry({ id: "e-1", t: "خشب", cr: 300 })],
      }),
    ],
    "acct.cash.v1": [cashBox({ id: "k-1", name: "درج المحل", e: [cashEntry({ inn: 1000 })] })],
    "acct.set.v1": { ...defaultSettings, prj: [{ ...project, items: [item] }] },
  };
  const app = keep(await openApp({ stored }));
  const { page, go } = app;
  const left = async () => {
    await go("prj");
    await press(app, /تجديد المحل/);
    return keyFigure(app);
  };
  const inBox = async () => {
    await go("cash");
    return keyFigure(app);
  };

  await left();
  const expense = group(app, "تسجيل مصروف جديد (بيتسجل في الخزينة)");
  await expense.getByLabel("البند").selectOption("خامات");
  await expense.getByLabel("من خزينة").selectOption("درج المحل");
  await expense.getByLabel("المبلغ").fill("2OO");
  expect(await page.getByRole("button", { name: "تسجيل المصروف" }).isDisabled()).toBe(true);
  await expense.getByLabel("المبلغ").fill("200");
  await press(app, "تسجيل المصروف");
  await expect.poll(() => keyFigure(app)).toBe("800");

  await page.getByText("ربط قيد موجود بالفعل على بند").click();
  await page.locator("select", { hasText: "اختار البند الأول." }).selectOption("خامات");
  await press(app, /خشب/);
  await expect.poll(() => keyFigure(app)).toBe("500");

  // With the box the project would lose what it spent from it.
  await go("cash");
  await page.getByRole("tab", { name: "الحسابات والتحويلات" }).click();
  await page.locator(".tx-rows button", { hasText: "درج المحل" }).first().click();
  await press(app, "حذف هذا الحساب");
  await page.getByText("مصاريفه هتختفي من كل التقارير", { exact: false }).waitFor();

  await go("supp");
  await press(app, /مورد الخشب/);
  await press(app, "خشب");
  await press(app, "حذف");
  await page.getByLabel("سبب الحذف (إجباري)").fill("اتسجلت غلط");
  await press(app, "تأكيد الحذف");
  await expect.poll(left).toBe("800");
  await press(app, /خامات.*فيه قيد مش محسوب/s);
  await go("bin");
  await press(app, "استرجاع");
  await page.getByText("السلة فاضية", { exact: false }).waitFor();
  expect(await left()).toBe("500");
  await press(app, /خامات/);
  await page.getByRole("button", { name: "فك الربط" }).first().click();
  await page.getByText(/القيد لسه في الخزينة/).waitFor();
  expect(await inBox()).toBe("800");

  await go("asg");
  await page.getByLabel("اسم المصنع").fill("أسرّة الفندق");
  await page.getByRole("radio", { name: /فندق النيل/ }).check();
  await page.getByLabel("قيمة التكليف").fill("500");
  await press(app, "حفظ التكليف");
  await press(app, /أسرّة الفندق/);
  for (const [amount, rest] of [
    ["200", "300"],
    ["320", "-20"],
  ] as const) {
    await page.getByLabel("تدخل في خزينة").selectOption("درج المحل");
    await page.getByLabel(/^المبلغ/).fill(amount);
    await press(app, "تسجيل الدفعة");
    await expect.poll(() => keyFigure(app)).toBe(rest);
  }
  const payment = group(app, "دفعة جديدة (تحصيل)");
  expect(await payment.innerText()).toMatch(/رصيده دلوقتي: 20 ج له/);
  const customer = async () => {
    await go("home");
    return page.getByRole("button", { name: /فندق النيل/ }).innerText();
  };
  expect(await customer()).toMatch(/3 حركة[\s\S]*20 ج/);
  expect(await inBox()).toBe("1,320");

  await go("asg");
  await press(app, /أسرّة الفندق/);
  await press(app, "حذف التكليف");
  await press(app, "أيوه احذف");
  await page.getByText("لسه ما فيش تكليفات", { exact: false }).waitFor();
  expect(await inBox()).toBe("800");
  expect(await customer()).not.toContain("20 ج");
});

test("trips, a plan and a study are kept as they were typed", async () => {
  const app = keep(await openApp());
  const { page, go, reload } = app;
  const tab = (name: string) => page.getByRole("tab", { name, exact: true }).click();
  const field = (name: string | RegExp) => page.getByLabel(name).first();

  // The vehicle is missing when the trip is half typed.
  await go("lgs");
  await press(app, "رحلة جديدة");
  await field("من (التحميل)").fill("العبور");
  await tab("العربيات");
  await field("اسم العربية").fill("نقل 1");
  await press(app, "إضافة عربية");
  await tab("الرحلات");
  await field("العربية").selectOption("نقل 1");
  await field(/^أجرة النقل/).fill("1,500");
  await field("وقود").fill("1,6OO");
  expect(await page.getByRole("button", { name: "إضافة الرحلة" }).isDisabled()).toBe(true);
  await field("وقود").fill("1,600");
  await press(app, "إضافة الرحلة");

  await go("asg");
  await press(app, "تخطيط رأس المال");
  await page.getByPlaceholder("مثال: 5000000").fill("1200");
  await press(app, "وزّع تلقائياً");
  const [percent, amount] = [field("النسبة"), field("المبلغ")];
  await amount.pressSequentially("250");
  await amount.fill("250");
  expect(await amount.inputValue()).toBe("250");
  expect(await percent.inputValue()).toBe("20.8");
  await press(app, "حفظ الخطة");
  await page.getByText("الخطط المحفوظة (1)").waitFor();

  await go("fsb");
  await press(app, /تجارة وتجزئة/);
  await press(app, /سوبر ماركت/);
  await page.getByRole("textbox", { name: "رأس المال" }).fill("100000");
  for (const [label, text] of [
    ["مبيعات الشهر", "100000"],
    ["هامش الربح من البيع", "25"],
    ["مصاريف ثابتة", "8000"],
    ["عدد العمال", "1"],
    ["معدات وتجهيز", "40000"],
    ["تأسيس وتراخيص", "5000"],
    ["بضاعة وخامات أول مدة", "15000"],
  ] as const)
    await page.getByRole("textbox", { name: label }).fill(text);
  const summary = () => group(app, "ملخص: سوبر ماركت").innerText();
  await expect.poll(summary).toMatch(/10,000 ج[\s\S]*120,000 ج[\s\S]*6 شهر/);
  await field("اسم الدراسة (مثال: مخبز بالتجمع)").fill("محل الناصية");
  await press(app, "حفظ الدراسة الحالية");

  await reload();
  await go("lgs");
  await page.getByText("العبور ← -").waitFor();
  await tab("الملخص");
  expect(await group(app, "حسب العربية").innerText()).toMatch(/نقل 1[\s\S]*-100 ج/);
  await go("asg");
  await press(app, "تخطيط رأس المال");
  await press(app, "فتح");
  expect(await percent.inputValue()).toBe("20.8");
  await go("fsb");
  await expect.poll(summary).toContain("6 شهر");
  await page.getByText("محل الناصية").waitFor();
});

test("an invoice for abroad keeps its logo through copy and restart, and leaves as the buyer reads it", async () => {
  const app = keep(await openApp());
  const { page, go, reload } = app;
  const field = (name: string) => page.getByLabel(name, { exact: true }).first();
  const paper = page.locator(".tx-export-paper");
  await go("xin");
  await field("Default Port of Loading").fill("Alexandria");
  await press(app, "+ شحنة جديدة");
  expect(await field("Port of Loading").inputValue()).toBe("Alexandria");
  await field("Invoice ref (e.g. KSA)").fill("KSA-17");
  await group(app, "Consignee (المستلم)").getByLabel("Name").fill("Al Noor Foods");
  await field("Item Description").fill("Sesame seeds");
  await field("Bags (عدد الشكاير)").fill("40");
  await field("Kg per bag (كجم للشيكارة)").fill("25 kg");
  await field("Price (USD)").fill("42O");
  await expect.poll(() => page.getByRole("button", { name: "مشاركة PDF" }).isDisabled()).toBe(true);
  await field("Price (USD)").fill("1,420.5");
  const picture = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement("canvas"), { width: 900, height: 300 });
    canvas.getContext("2d")!.fillRect(0, 0, 900, 300);
    return canvas.toDataURL().split(",")[1]!;
  });
  await page.locator('input[type="file"]').setInputFiles({
    name: "logo.png",
    mimeType: "image/png",
    buffer: Buffer.from(picture, "base64"),
  });
  await paper.locator("img").waitFor();
  // 40 bags of 25 kg are a ton.
  expect(await paper.innerText()).toMatch(
    /40 Bags \(1,000 Kg\)[\s\S]*\$1,420\.5\/ton[\s\S]*\$1,420\.5/,
  );
  const [file] = await Promise.all([page.waitForEvent("download"), press(app, "مشاركة PDF")]);
  expect(file.suggestedFilename()).toMatch(/^Invoice-KSA-17-Al-Noor-Foods-.*\.pdf$/);
  const pdf = await readFile(await file.path());
  expect(pdf.subarray(0, 5).toString()).toBe("%PDF-");

  await press(app, "نسخ كشحنة جديدة");
  await expect.poll(() => field("Invoice ref (e.g. KSA)").inputValue()).toBe("");
  await reload();
  await go("xin");
  const kept = group(app, "الشحنات المحفوظة").getByRole("button", { name: /Al Noor Foods/ });
  await expect
    .poll(() => kept.allInnerTexts())
    .toEqual([expect.stringContaining("No ref"), expect.stringContaining("KSA-17")]);
  for (const place of [0, 1]) {
    await go("xin");
    await kept.nth(place).click();
    const { width } = (await paper.locator("img").evaluate((image: HTMLImageElement) => ({
      width: image.naturalWidth,
    }))) as { width: number };
    expect(width).toBe(500);
    await press(app, "رجوع للشحنات");
  }
});
