import { expect, test } from "vitest";

import { demoShop } from "./demoShop.ts";
import { openApp, openDoors, type Page, shareBrowser } from "./walk.ts";

shareBrowser();

const group = (page: Page, title: string) =>
  page.locator("section.tx-group").filter({ has: page.getByRole("heading", { name: title }) });

test("an owner sets up his business, and finds everything as he left it", async () => {
  const { page, go, reload, close } = await openApp({ stored: demoShop() });
  await go("set");
  await openDoors(page);

  // The company saves itself; a currency of his own becomes a choice at once.
  const company = group(page, "بيانات الشركة");
  await company.getByLabel("اسم الشركة").fill("مخازن الدلتا");
  const currencies = group(page, "إدارة العملات");
  await currencies.getByLabel("كود العملة").fill("sar");
  await currencies.getByLabel("الاسم (مثال").fill("ريال سعودي");
  await currencies.getByRole("button", { name: "إضافة عملة" }).click();
  await currencies.getByLabel("اسم USD").fill("دولار أمريكي");

  const general = group(page, "خيارات عامة");
  await general.getByText("ريال سعودي").click();
  await general.getByLabel("ضريبة القيمة المضافة").fill("101");
  await general.getByRole("button", { name: "حفظ نسبة الضريبة" }).click();
  await page.getByText("اكتب نسبة من 0 إلى 100").waitFor();
  await general.getByLabel("ضريبة القيمة المضافة").fill("٥");
  await general.getByRole("button", { name: "حفظ نسبة الضريبة" }).click();

  await group(page, "خيارات التشغيل").getByText("كل 5 دقايق").first().click();
  const look = group(page, "مركز التحكم بالمظهر");
  await look.getByRole("button", { name: "كريمي ونيفي" }).click();
  await look.getByRole("button", { name: "داكن" }).click();
  await group(page, "تفعيل وإلغاء الميزات").getByLabel("سجل النشاط").click();
  expect(await page.locator('.tx-side a[href="#act"]').count()).toBe(0);

  await reload();
  await go("set");
  await openDoors(page);
  expect(await company.getByLabel("اسم الشركة").inputValue()).toBe("مخازن الدلتا");
  expect(await company.getByLabel("التليفون").inputValue()).toBe("01012345678");
  expect(await general.getByLabel("ريال سعودي").isChecked()).toBe(true);
  expect(await general.getByText("دولار أمريكي").count()).toBe(1);
  expect(await general.getByLabel("ضريبة القيمة المضافة").inputValue()).toBe("5");
  expect(await group(page, "خيارات التشغيل").getByLabel("كل 5 دقايق").first().isChecked()).toBe(
    true,
  );
  const root = page.locator("html");
  expect([await root.getAttribute("data-look"), await root.getAttribute("data-dark")]).toEqual([
    "cream",
    "1",
  ]);
  // The base currency of the totals is in use: it can no longer go.
  expect(await currencies.getByRole("button", { name: "حذف" }).count()).toBe(0);

  // To English and back; the name of the business stays as he wrote it.
  await group(page, "اللغة").getByText("English").first().click();
  await page.locator("html[dir=ltr]").waitFor();
  await go("set");
  await openDoors(page);
  await page.getByRole("heading", { name: "Company details" }).waitFor();
  expect(await page.getByLabel("Company name").inputValue()).toBe("مخازن الدلتا");
  // What he reads in English he finds in English.
  await go("fsb");
  await page.getByLabel("Search (e.g. bakery").fill("bakery");
  await page.getByRole("button", { name: "Bakery" }).waitFor();
  await go("set");
  await openDoors(page);
  await page.getByRole("radio", { name: "العربية" }).first().click();
  await page.locator("html[dir=rtl]").waitFor();
  await close();
});

test("the health check mends empty entries and takes the repair back", async () => {
  const stored = demoShop();
  const [first, ...others] = stored["acct.slot1.v1"] as { name: string; e: object[] }[];
  const empty = { id: "e-empty", d: "1/03", t: "سطر فاضي", db: 0, cr: 0, qi: 0, qo: 0, p: 0 };
  stored["acct.slot1.v1"] = [{ ...first, e: [...first!.e, empty] }, ...others];
  const { page, go, reload, close } = await openApp({ stored, width: 1280 });
  await go("hc");
  await page.getByRole("button", { name: "افحص كل البيانات" }).click();
  const finding = page.locator(".tx-finding").filter({ hasText: "حركات فاضية في كشوف الحساب" });
  await finding.getByText(first!.name).waitFor();
  await finding.getByRole("button", { name: "احذف الحركات الفاضية" }).click();
  await finding.waitFor({ state: "detached" });
  await page.getByRole("button", { name: "رجّعهم" }).click();
  await finding.getByText(first!.name).waitFor();
  expect(await page.getByRole("button", { name: "رجّعهم" }).count()).toBe(0);

  // What the notice on the first screen counts is still there to be read after a start.
  await reload();
  await page.getByRole("button", { name: /فحص الصحة لقى/ }).click();
  await finding.getByText(first!.name).waitFor();
  await close();
});

test("while a restore is under way nothing is told as saved, and the refusal stays in sight", async () => {
  const { page, go, close } = await openApp({ stored: demoShop() });
  const told = (text: string) => page.locator(".tx-message", { hasText: text }).waitFor();
  const press = (name: string) => page.getByRole("button", { name, exact: true }).click();
  const refusal = "البيانات لسه بتتحمّل";
  await go("backup");
  const file = { name: "backup.json", mimeType: "application/json", buffer: Buffer.from("[]") };
  await page.locator('input[type="file"]').first().setInputFiles(file);
  const replace = page.getByRole("button", { name: "استبدال كل البيانات" });
  await replace.waitFor();
  // From here on the device takes its time to store anything.
  await page.evaluate(`
    window.isSlow = true;
    const { commit } = IDBTransaction.prototype;
    IDBTransaction.prototype.commit = function () {
      if (window.isSlow) this.objectStore("r").get("").onsuccess = () => this.commit();
      else commit.call(this);
    };
  `);
  await replace.click();
  await go("set");
  await openDoors(page);
  await page.getByLabel("ضريبة القيمة المضافة").fill("7");
  await press("حفظ نسبة الضريبة");
  await told(refusal);
  await page.getByLabel("كود العملة").fill("sar");
  await page.getByLabel("الاسم (مثال").fill("ريال سعودي");
  await press("إضافة عملة");
  expect(await page.getByLabel("الاسم (مثال").inputValue()).toBe("ريال سعودي");
  await go("dash");
  await told(refusal);

  await page.evaluate("window.isSlow = false");
  await told("تم استرجاع النسخة الاحتياطية.");
  await go("set");
  await openDoors(page);
  await page.getByLabel("ضريبة القيمة المضافة").fill("7");
  await press("حفظ نسبة الضريبة");
  await told("تم حفظ نسبة الضريبة");
  await close();
});
