import { readFile } from "node:fs/promises";

import { expect, test } from "vitest";

import { demoShop } from "./demoShop.ts";
import { type App, openApp, type Page, shareBrowser, untilStored } from "./walk.ts";
import { compoundFile } from "./workbookFiles.ts";

shareBrowser();

const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name });
const file = (name: string, data: string | Buffer) => ({
  name,
  mimeType: "application/octet-stream",
  buffer: Buffer.from(data),
});

/** The statement of an account as its screen exports it. */
async function exportStatement({ page, go }: App, name: string, format: string, from = "") {
  await go("home");
  await button(page, new RegExp(name)).first().click();
  await button(page, "كشف حساب جاهز للإرسال أو الطباعة").click();
  if (from) await page.getByLabel("من تاريخ (فاضي = من البداية)").fill(from);
  const [saved] = await Promise.all([
    page.waitForEvent("download"),
    page.getByRole("button", { name: format, exact: true }).click(),
  ]);
  return { name: saved.suggestedFilename(), data: await readFile(await saved.path()) };
}

/**
 * Its cells from the headings to the total: what stands above and below tells of the shop and the day. Imported lines
 * say their year, typed ones don't.
 */
function lines(workbook: Buffer): string[] {
  const rows = workbook.toString().match(/<Row>.*?<\/Row>/g) ?? [];
  const texts = rows.map((row) =>
    Array.from(row.matchAll(/<Data[^>]*>([^<]*)/g), ([, text]) => text)
      .join("|")
      .replace(/(\d\/\d+)\/\d{4}/, "$1"),
  );
  const first = texts.findIndex((text) => text.startsWith("م|"));
  return texts.slice(first, texts.findIndex((text) => text.includes("الإجمالي")) + 1);
}

const readStatement = async ({ page, go }: App, chosen: { name: string; data: Buffer }) => {
  await go("import");
  await page.locator("input[type=file]").setInputFiles(file(chosen.name, chosen.data));
  await page.getByText("المراجعة قبل التسجيل").waitFor();
};

test.each(["تصدير إكسل", "تصدير CSV"])(
  "a statement that goes out by «%s» comes back the same",
  async (format) => {
    const shop = await openApp({ stored: demoShop() });
    const whole = await exportStatement(shop, "مطعم البركة", "تصدير إكسل");
    const sent = await exportStatement(shop, "مطعم البركة", format);
    await shop.close();

    const app = await openApp();
    await readStatement(app, sent);
    await button(app.page, /إنشاء حساب جديد/).click();
    await app.page.getByText(/تم إضافة \d+ حركة على حساب جديد/).waitFor();

    await readStatement(app, sent);
    expect(await button(app.page, /إضافة 0 حركة على حساب/).isDisabled()).toBe(true);
    const again = await exportStatement(app, "مطعم البركة", "تصدير إكسل");
    expect(lines(again.data)).toEqual(lines(whole.data));
    await app.close();
  },
);

test("a statement from the middle of the year brings the balance before it", async () => {
  const shop = await openApp({ stored: demoShop() });
  const from = new Date(Date.now() - 20 * 86_400_000).toISOString().slice(0, 10);
  const sent = await exportStatement(shop, "مطعم البركة", "تصدير إكسل", from);
  await shop.close();

  const app = await openApp();
  await readStatement(app, sent);
  await app.page.getByText("الأرصدة المقروءة مطابقة للحساب التراكمي.").waitFor();
  await button(app.page, /إنشاء حساب جديد/).click();
  const again = await exportStatement(app, "مطعم البركة", "تصدير إكسل");
  const balance = (workbook: Buffer) => lines(workbook).at(-1)?.split("|").at(-1);
  expect(balance(again.data)).toBe(balance(sent.data));
  expect(lines(again.data)).toHaveLength(lines(sent.data).length);
  await app.close();
});

test("rows without a year, pasted on the last day of the year, stand once in every balance", async () => {
  const app = await openApp();
  const { page, go } = app;
  await page.clock.setFixedTime(new Date("2026-12-31T18:00:00+02:00"));
  await page.reload();
  const paste = async () => {
    await go("import");
    await page.getByText("لصق من إكسل").click();
    await page
      .getByLabel("الصق صفوف الشيت هنا")
      .fill("التاريخ\tالبيان\tمدين\tدائن\n1/1\tبضاعة\t1000\t\n5/3\tبضاعة\t200\t");
    await button(page, "قراءة الصفوف").click();
  };
  await paste();
  await button(page, "اكتب اسم العميل").waitFor();
  await page.getByLabel("اسم العميل").fill("محلات النور");
  await button(page, /إنشاء حساب جديد/).click();
  await page.getByText(/تم إضافة 2 حركة على حساب جديد/).waitFor();

  await paste();
  expect(await button(page, /إضافة 0 حركة على حساب/).isDisabled()).toBe(true);
  await go("home");
  expect(await button(page, /محلات النور/).innerText()).toContain("1,200");
  await go("rcv");
  expect(await page.getByRole("row", { name: /محلات النور/ }).innerText()).toContain("1,200");
  await app.close();
});

const htmlTable = `<table><tr><th>التاريخ</th><th>البيان</th><th>مدين</th><th>دائن</th></tr>
  <tr><td>1/2/2026</td><td>بضاعة</td><td>(70)</td><td></td></tr></table>`;
const semicolons = "الصنف;الكمية;سعر الشراء\nقهوة;1,250.00;90\nملح;0;2";

/** A statement of two pages as a browser prints it, with its headings on the first only. */
async function printedStatement({ context }: App): Promise<Buffer> {
  const page = await context.newPage();
  const row = (cells: string[]) => `<tr>${cells.map((cell) => `<td>${cell}</td>`).join("")}</tr>`;
  const rows = Array.from({ length: 60 }, (_, index) =>
    row([`${(index % 28) + 1}/3/2026`, "سداد الفاتورة", "", "10"]),
  );
  await page.setContent(
    `<html dir="rtl"><style>td { padding: 4px 20px; white-space: nowrap }</style><table>${row(["التاريخ", "البيان", "مدين", "دائن"])}
    ${row(["1/3/2026", "شحن و نقل", "٣ ٥٠٠", ""])}${rows.join("")}</table></html>`,
  );
  const pdf = await page.pdf();
  await page.close();
  return pdf;
}

/** A PDF whose page is only a picture. */
async function scannedPage({ context }: App): Promise<Buffer> {
  const page = await context.newPage();
  await page.setContent('<canvas width="400" height="500"></canvas>');
  await page.evaluate(() => {
    const canvas = document.querySelector("canvas")!;
    canvas.getContext("2d")!.fillRect(50, 50, 300, 5);
    const image = new Image();
    image.src = canvas.toDataURL("image/png");
    canvas.replaceWith(image);
    return image.decode();
  });
  const pdf = await page.pdf();
  await page.close();
  return pdf;
}

/** Answers every question to the AI; counts them, and every request that goes anywhere else. */
async function fakeAi({ page }: App, answer: object) {
  const asked = { ai: 0, others: [] as string[] };
  const own = new URL(page.url()).host;
  page.on("request", (request) => {
    const { host, protocol } = new URL(request.url());
    if (protocol.startsWith("http") && host !== own && !host.includes("googleapis"))
      asked.others.push(request.url());
  });
  await page.route("**/generativelanguage.googleapis.com/**", (route) => {
    asked.ai++;
    const text = JSON.stringify(answer);
    return route.fulfill({
      headers: { "access-control-allow-origin": "*" },
      json: { candidates: [{ content: { parts: [{ text }] } }] },
    });
  });
  return asked;
}

/** As the screen of the photographed invoices takes it. */
async function enterKey({ page, go }: App): Promise<void> {
  await go("cap");
  await page.getByText("إعداد القراءة الذكية (مرة واحدة)").click();
  await page.getByLabel("مفتاح جوجل (API key)").fill("AIza-key-of-a-walk-123456");
  await page.getByRole("button", { name: "حفظ", exact: true }).click();
}

/** Accounts, stock and cash boxes as they lie on the device. */
async function storedBooks({ page }: App): Promise<unknown> {
  await untilStored(page);
  return page.evaluate(() => {
    type Load = (key: string) => Promise<{ found: boolean; value?: unknown }>;
    const { idbLoad } = (window as unknown as { __txTest: { idbLoad: Load } }).__txTest;
    const read = async (name: string) => {
      const { found, value } = await idbLoad(`acct.${name}.v1`);
      const text = localStorage.getItem(`acct.${name}.v1`) ?? "[]"; // where a walk puts them
      return found ? value : (JSON.parse(text) as unknown);
    };
    return Promise.all(["slot1", "slot2", "slot3", "inv", "cash"].map(read));
  });
}

test("a batch of mixed files is read, saved and taken back", async () => {
  const app = await openApp({ stored: demoShop() });
  const { page, go } = app;
  const before = await storedBooks(app);
  const asked = await fakeAi(app, {
    currency: "USD",
    rows: [null, "x", { date: "5/3/2026", description: "من الصورة", debit: "1,000" }],
  });
  await enterKey(app);
  const files = [
    file("جديد أول.xlsx", await readFile("src/import/readers/fixtures/ledger.xlsx")),
    file("جديد تاني.xls", await readFile("src/import/readers/fixtures/ledger.xls")),
    file("جرد.csv", semicolons),
    file("مدرسة النور الخاصة.html", htmlTable),
    file("مطبوع.pdf", await printedStatement(app)),
    file("مصوّر.pdf", await scannedPage(app)),
    file("تالف.xlsx", "PK\u0003\u0004 and nothing more"),
    file("مقفول.xlsx", Buffer.from(compoundFile(new Uint8Array(5000), "EncryptedPackage"))),
  ];

  await go("impb");
  const zone = page.locator(".tx-drop input");
  await zone.setInputFiles(Array.from({ length: 400 }, (_, i) => file(`${i}.csv`, semicolons)));
  await button(page, "وقّف").click();
  await page.getByText(/^خلص قراءة/).waitFor();

  await zone.setInputFiles(files);
  await page.getByText("المعاينة: 6 حساب").waitFor({ timeout: 30_000 });
  await page.getByText("الملف ده عليه كلمة سر. احفظه من غيرها وجرّب تاني.").waitFor();
  expect(asked).toEqual({ ai: 1, others: [] });
  const card = (name: string) => page.locator(".tx-offer", { hasText: name });
  expect(await card("مطبوع.pdf").locator(".tx-offer-figures").innerText()).toMatch(
    /61 حركة\s+الصافي 2,900/,
  );
  expect(await card("جرد.csv").locator(".tx-offer-figures").innerText()).toMatch(/^1 صنف/);
  const twins = card("نفس الحركات موجودة في");
  expect(await twins.count()).toBeGreaterThan(0);
  expect(await twins.getByRole("checkbox", { checked: true }).count()).toBe(0);
  await button(page, /^احفظ \d+ صف على \d+ حساب$/).click();
  await page.getByText("اتأكدت: كل حسابات العملاء/الموردين ظاهرة في القوائم.").waitFor();
  expect(await storedBooks(app)).not.toEqual(before);

  await go("impf");
  const line = page.locator(".tx-import-file", { hasText: "مدرسة النور الخاصة.html" });
  await line.getByRole("button", { name: "تراجع عن الملف ده" }).click();
  await line.getByText("اتراجع").waitFor();
  await go("impb");
  await button(page, "تراجع عن الدفعة دي").click();
  await page.getByText("اتراجع عن الدفعة.").waitFor();
  expect(await storedBooks(app)).toEqual(before);
  await app.close();
});

/** An invoice as a printer writes it, as a photo. */
const drawInvoice = ({ page }: App, shade = 0) =>
  page.evaluate(async (darkness) => {
    await document.fonts.load('700 40px "Tabrixo Sans"', "ا");
    await document.fonts.load('700 40px "Tabrixo Sans"', "1");
    const canvas = document.createElement("canvas");
    [canvas.width, canvas.height] = [1000, 900];
    const pen = canvas.getContext("2d")!;
    pen.fillStyle = "#fff";
    pen.fillRect(0, 0, 1000, 900);
    pen.fillStyle = "#000";
    pen.direction = "rtl";
    pen.font = '700 40px "Tabrixo Sans"';
    const lines = ["مطعم البركة", "فاتورة رقم 471", "22/12/2026", "سكر 12 38 456", "الإجمالي 1500"];
    lines.forEach((line, index) => pen.fillText(line, 940, 120 + index * 130));
    const light = pen.createLinearGradient(1000, 0, 0, 0);
    light.addColorStop(0, `rgb(0 0 0 / ${darkness})`);
    light.addColorStop(1, "transparent");
    pen.fillStyle = light;
    pen.fillRect(0, 0, 1000, 900);
    return canvas.toDataURL("image/png").split(",")[1]!;
  }, shade);

test.each([0, 0.5])(
  "a printed invoice in a shade of %d is read on the device and posted",
  async (shade) => {
    const app = await openApp({ stored: demoShop() });
    const { page, go } = app;
    const asked = await fakeAi(app, {});
    await go("cap");
    const photo = file("paper.png", Buffer.from(await drawInvoice(app, shade), "base64"));
    await page
      .locator("input[type=file]")
      .last()
      .setInputFiles({ ...photo, mimeType: "image/png" });
    await page.getByText("راجع البيانات قبل التسجيل").waitFor({ timeout: 50_000 });
    const field = (name: string) => page.getByRole("textbox", { name, exact: true });
    expect(await field("رقم الورقة").inputValue()).toBe("471");
    expect(await field("الإجمالي 1").inputValue()).toBe("456");
    expect(await field("إجمالي الورقة (للمراجعة)").inputValue()).toBe("1500");
    await page.getByText("الإجماليات مش متطابقة").waitFor();

    await field("الكمية 1").fill("1O");
    expect(await button(page, "تسجيل في الحساب").isDisabled()).toBe(true);
    await field("الكمية 1").fill("12");
    await field("الصنف 1").fill("سكر 1 كجم");
    await button(page, "تسجيل في الحساب").click();
    await page.getByText("تم تسجيل 1 حركة في حساب مطعم البركة").waitFor();
    expect(asked).toEqual({ ai: 0, others: [] });
    await app.close();
  },
);

test("a clear invoice is posted at once, never twice, and can be taken back", async () => {
  const app = await openApp({ stored: demoShop() });
  const { page } = app;
  const before = await storedBooks(app);
  const items = [{ name: "سكر", qty: 10, price: 38, total: 380 }];
  const about = { type: "invoice", party: "مطعم البركة", number: 471, currency: "EGP" };
  const asked = await fakeAi(app, { ...about, payment: "credit", items, total: 380, date: null });
  await enterKey(app);
  const photo = file("paper.png", Buffer.from(await drawInvoice(app), "base64"));
  const shoot = () =>
    page
      .locator("input[type=file]")
      .last()
      .setInputFiles({ ...photo, mimeType: "image/png" });
  await shoot();
  await page.getByText("اتسجلت تلقائي ✓").waitFor();
  await shoot();
  await page.getByText("الفاتورة دي اتسجلت قبل كده (رقم 471)").waitFor();
  await button(page, "إلغاء").click();
  await button(page, "تراجع").first().click();
  await page.getByText("تم التراجع عن التسجيل").waitFor();
  expect(await storedBooks(app)).toEqual(before);
  expect(asked).toEqual({ ai: 2, others: [] });
  await app.close();
});
