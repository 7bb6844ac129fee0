import type { Locator } from "playwright";
import { expect, test } from "vitest";

import { demoShop } from "./demoShop.ts";
import { openApp, shareBrowser } from "./walk.ts";

shareBrowser();

test("each daily task on a phone takes a touch or two", async () => {
  const { page, close } = await openApp({ stored: demoShop(), width: 360 });
  let touches = 0;
  const touch = async (name: string | RegExp, role: "button" | "tab" = "button") => {
    const target = page.getByRole(role, { name }).first();
    await target.waitFor();
    const { y, height } = (await target.boundingBox())!;
    // What is far below needs more than a touch.
    expect(y + height, `${String(name)} in the first sight`).toBeLessThan(800);
    await target.click();
    touches++;
  };
  const type = (label: string, text: string) => page.getByLabel(label).first().fill(text);
  const open = async (section: string) => {
    await page.locator(`.tx-side a[href="#${section}"]`).first().dispatchEvent("click");
    touches = 0;
  };

  await open("home");
  await touch("عميل جديد");
  await type("اسم العميل", "ورشة النيل");
  await touch("إضافة العميل");
  await page.getByText("ورشة النيل").first().waitFor();
  expect(touches).toBe(2);

  await open("inv");
  await touch("الأصناف", "tab");
  // A row is touched anywhere, and leads back to where it stood in the list.
  const row = page.getByRole("row", { name: /سكر 1 كجم.*38/ });
  await row.scrollIntoViewIfNeeded();
  const place = () => page.evaluate(() => Math.round(scrollY));
  const before = await place();
  await row.click();
  await page.getByRole("region", { name: "الرصيد الحالي" }).waitFor();
  await expect.poll(place).not.toBe(before);
  await page.getByRole("button", { name: "إغلاق", exact: true }).first().click();
  await expect.poll(place).toBe(before);
  expect(touches).toBe(1);

  await open("dash");
  await open("inv");
  await touch("صنف جديد");
  await type("اسم الصنف", "عدس أصفر");
  await touch("إضافة الصنف");
  await page.getByText("تمت إضافة الصنف").waitFor();
  expect(touches).toBe(2);

  await open("cash");
  await touch("الحسابات والتحويلات", "tab");
  await page.getByText("خزينة المحل").first().waitFor();
  expect(touches).toBe(1);

  await open("due");
  await touch(/ج لينا$/);
  await touch("تم التحصيل");
  await touch("تأكيد التحصيل");
  await page.getByText("تم تسجيله وترحيله لحساب العميل.").waitFor();
  expect(touches).toBe(3);

  await open("chq");
  await touch(/وارد من/);
  await touch(/^تم التحصيل/);
  await page.getByText("تم تسجيل الشيك في الحساب").waitFor();
  expect(touches).toBe(2);
  await close();
});

test("what comes next is begun at the same place of every section", async () => {
  const { page, go, close } = await openApp({ stored: demoShop(), width: 360 });
  const placeOf = async (section: string, name: string, tabs: string[] = []) => {
    await go(section);
    for (const tab of tabs) await page.getByText(tab, { exact: true }).last().click();
    const button = page.getByRole("button", { name, exact: true });
    await button.waitFor();
    return Math.round((await button.boundingBox())!.y);
  };
  const thumb = await placeOf("home", "عميل جديد");
  for (const [section, name, ...tabs] of [
    ["supp", "مورد جديد"],
    ["chq", "شيك جديد"],
    ["deals", "صفقة جديدة"],
    ["ship", "شحنة جديدة"],
    ["xin", "+ شحنة جديدة"],
    ["wgh", "وزنة جديدة"],
    ["lgs", "عربية جديدة", "العربيات"],
    ["asg", "تكليف جديد"],
    ["prj", "مشروع جديد"],
    ["mkc", "مندوب جديد", "المندوبين"],
    ["cash", "حركة جديدة", "كشف الخزينة"],
    ["inv", "+ صنف جديد"],
    ["due", "+ موعد جديد"],
    ["lost", "سجّل مبيعة ضايعة"],
    ["note", "+ ملاحظة جديدة"],
    ["hr", "موظف جديد", "الموظفين والحضور"],
    ["dir", "+ إضافة مورد / جهة", "دليل عالمي"],
    ["inv", "+ أمر تصنيع جديد", "التصنيع والأمانات"],
  ] as const)
    expect({ name, y: await placeOf(section, name, [...tabs]) }).toEqual({ name, y: thumb });
  await close();
});

test("a deal half typed waits while another is looked up", async () => {
  const { page, go, close } = await openApp({ stored: demoShop(), width: 360 });
  const press = (name: string | RegExp) => page.getByRole("button", { name }).first().click();
  const title = page.getByLabel("اسم الصفقة");
  await go("deals");
  await press("صفقة جديدة");
  await title.fill("عدس أصفر");
  await page.goBack();
  await press(/سكر برازيلي/);
  await page.getByText("هامش الربح من البيع").waitFor();
  await page.goBack();
  await press("صفقة جديدة");
  expect(await title.inputValue()).toBe("عدس أصفر");
  await press("إنشاء الصفقة");
  await page.getByText("أضف أول بند.").waitFor();
  await page.goBack();
  await page.getByRole("button", { name: /عدس أصفر/ }).waitFor();
  expect(await title.isVisible()).toBe(false);
  await close();
});

test("an account opens with its last four entries, and the next one is written above a keyboard", async () => {
  const { page, go, close } = await openApp({ stored: demoShop(), width: 360 });
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  const field = (label: string) => page.getByLabel(label, { exact: true });
  const edges = async (target: Locator) => {
    const { y, height } = (await target.boundingBox())!;
    return { top: y, bottom: y + height };
  };
  await page.locator('.tx-side a[href="#home"]').dispatchEvent("click");
  await page.getByRole("button", { name: /مطعم البركة/ }).click();

  // This customer has a cheque that waits and an appointment as well.
  await page.getByText("شيكات في الانتظار (1)").waitFor();
  const lines = page.getByRole("table", { name: "كشف الحساب" }).locator("tbody tr:visible");
  expect(await lines.count()).toBe(4);
  const bar = await edges(button("+ حركة جديدة"));
  expect((await edges(lines.last())).bottom).toBeLessThanOrEqual(bar.top);

  await button("+ حركة جديدة").click();
  await page.setViewportSize({ width: 360, height: 430 });
  await field("البيان").pressSequentially("شا");
  const tea = page.getByRole("button", { name: /شاي العروسة 250 جم/ });
  await tea.waitFor();
  const add = await edges(button("إضافة الحركة"));
  expect(add.bottom).toBeLessThanOrEqual(430);
  expect((await edges(tea)).bottom).toBeLessThan(add.top);
  await tea.click();
  await field("الكمية").fill("2");
  await field("السعر").fill("68");
  await button("إضافة الحركة").click();
  await page.getByText(/اتسجلت الحركة/).waitFor();

  await go("docs");
  await field("الصنف 1").pressSequentially("شا");
  await tea.waitFor();
  const invoiceBar = await edges(page.locator(".tx-paybar"));
  await expect.poll(async () => (await edges(tea)).bottom).toBeLessThan(invoiceBar.top);
  await close();
});

test("the back button closes a form, keeps what was typed and stays in the section", async () => {
  const { page, go, close } = await openApp({ stored: demoShop(), width: 360 });
  for (const [section, name, label] of [
    ["ord", "طلب جديد", "الطلب (إيه المطلوب)"],
    ["due", "+ موعد جديد", "ملاحظة (اختياري)"],
    ["inv", "+ صنف جديد", /^اسم الصنف/],
    ["wh", "+ مخزن جديد", "مخزن جديد"],
  ] as const) {
    const open = () => page.getByRole("button", { name, exact: true }).click();
    const field = page.getByRole("textbox", { name: label });
    if (section === "wh") await page.getByRole("tab", { name: "المخازن والأقسام" }).click();
    else await go(section);
    await open();
    await field.fill("20 كيس أرز");
    await page.goBack();
    await open();
    expect(await field.inputValue()).toBe("20 كيس أرز");
  }
  await close();
});

test("above a phone's keyboard the field, what is found and the button share the room", async () => {
  const { page, go, close } = await openApp({ stored: demoShop(), width: 360 });
  const button = (name: string | RegExp) => page.getByRole("button", { name }).first();
  const isInSight = async (target: Locator) => {
    const { y, height } = (await target.boundingBox())!;
    const atItsMiddle = await target.evaluate(
      (element, middle) => {
        const { x, width } = element.getBoundingClientRect();
        return element.contains(document.elementFromPoint(x + width / 2, middle));
      },
      y + height / 2,
    );
    return y >= 0 && y + height <= 330 && atItsMiddle;
  };
  /** As a phone does it: the touch opens the keyboard, and the page shows the field in what is left. */
  const touch = async (field: Locator) => {
    await page.setViewportSize({ width: 360, height: 640 });
    await field.click();
    await page.setViewportSize({ width: 360, height: 330 });
    await field.scrollIntoViewIfNeeded();
  };

  await go("pos");
  const search = page.getByLabel("القسم أو الصنف أو الباركود");
  await touch(search);
  await search.pressSequentially("أرز");
  const rice = button(/أرز مصري/);
  await expect.poll(() => isInSight(rice)).toBe(true);
  await rice.click();

  // Its dialog stands in the bar that gives way.
  await touch(button(/البيع لمين/));
  await page.getByLabel(/العملاء/).pressSequentially("مطعم");
  await button(/مطعم البركة/).click();
  const wallet = page.locator(".tx-till-boxes label", { hasText: "فودافون كاش" });
  await wallet.click();
  const paid = page.getByLabel("المدفوع");
  await touch(paid);
  await paid.fill("100");
  expect(await isInSight(paid)).toBe(true);
  expect(await isInSight(button("إتمام البيع"))).toBe(true);
  // The box that takes it is still in sight when the keyboard goes.
  await page.setViewportSize({ width: 360, height: 640 });
  expect((await wallet.boundingBox())!.x).toBeGreaterThan(0);
  await button("إتمام البيع").click();
  await page.getByText("فاتورة بيع").first().waitFor();

  await go("docs");
  const line = page.getByPlaceholder("اكتب أول حرف من الصنف").first();
  await touch(line);
  await page.evaluate(() => scrollTo(0, 0));
  await line.pressSequentially("سكر");
  const sugar = button(/سكر 1 كجم/);
  await sugar.waitFor();
  // The good news of the sale lies over the top for a moment.
  await expect.poll(() => isInSight(line), { timeout: 5000 }).toBe(true);
  expect(await isInSight(sugar)).toBe(true);
  expect(await isInSight(button("حفظ الفاتورة"))).toBe(true);
  await close();
});

test("one touch right after the other hits what it was aimed at", async () => {
  const { page, go, close } = await openApp({ stored: demoShop(), width: 360 });
  const placesOf = (targets: Locator[]) =>
    Promise.all(targets.map(async (target) => (await target.boundingBox())!));
  const touch = async (places: Awaited<ReturnType<typeof placesOf>>) => {
    for (const { x, y, width, height } of places)
      await page.mouse.click(x + width / 2, y + height / 2);
  };
  const touchAll = async (targets: Locator[]) => touch(await placesOf(targets));

  // The first raises the pay bar over both, beside a held cart too.
  await go("pos");
  const goods = page.locator(".tx-tile", { hasText: /شاي العروسة|شنطة رمضان/ });
  const hold = page.getByRole("button", { name: "تعليق", exact: true });
  for (let held = 0; held < 2; held++) {
    await touchAll(await goods.all());
    await page.getByText("الإجمالي (2 صنف)").waitFor();
    const bar = (await page.locator(".tx-paybar").boundingBox())!;
    const { y, height } = (await goods.last().boundingBox())!;
    expect(y + height / 2).toBeGreaterThan(bar.y);
    if (held === 0) await hold.click();
  }

  // A cashier touches its button before it is there. Shut, it adds no good either.
  const sell = page.getByRole("button", { name: "إتمام البيع" });
  const [item, wait, end] = await placesOf([page.locator(".tx-tile").first(), hold, sell]);
  await hold.click();
  await touch([item!, end!]);
  await page.getByText("الإجمالي (1 صنف)").waitFor();
  // The note that asks for a box goes with the first touch, and the line stays where it was moved.
  const near = page.locator(".tx-till-boxes label", { hasText: /خزينة المحل|بنك مصر/ });
  await near.first().click({ trial: true });
  await page.locator(".tx-till-boxes").evaluate((line) => line.scrollTo(-40, 0));
  await touchAll(await near.all());
  expect(await page.getByRole("radio", { name: "بنك مصر" }).isChecked()).toBe(true);
  // The chosen box lies over another one until a quick hand has passed, on a phone without motion too.
  await page.emulateMedia({ reducedMotion: "reduce" });
  const boxes = page.locator(".tx-till-boxes label", { hasText: /خزينة المحل|فودافون كاش/ });
  await boxes.last().click();
  await page.locator(".tx-till-boxes").evaluate((line) => line.scrollTo(0, 0));
  await expect.poll(async () => (await boxes.last().boundingBox())!.x).toBeGreaterThan(0);
  await touchAll(await boxes.all());
  expect(await page.getByRole("radio", { name: "فودافون كاش" }).isChecked()).toBe(true);
  await sell.click();

  // Where the receipt stood, he finds the rest of the bar too.
  await touch([item!, wait!]);
  await page.getByRole("button", { name: "سلات معلقة (3)" }).waitFor();
  await touch([item!, end!]);
  await page.locator(".is-sold").waitFor();

  // A cart that waited brings its box into sight at once.
  await page.locator(".tx-tile").first().click();
  await near.first().click();
  await sell.click();
  await page.locator(".is-sold").getByRole("button", { name: "إغلاق" }).click();
  await page.getByRole("button", { name: /^سلات معلقة/ }).click();
  await page.getByRole("button", { name: "استكمال" }).first().click();
  expect((await boxes.last().boundingBox())!.x).toBeGreaterThan(0);

  // A box chosen for a cheque takes a note away: "returned" must not come under the finger.
  await go("chq");
  await page.getByText("وارد من").first().click();
  const box = page.locator(".tx-cheque-panel label", { hasText: "خزينة المحل" });
  await touchAll([box, page.getByRole("button", { name: /^تم التحصيل/ })]);
  await page.getByText("تم تسجيل الشيك في الحساب").waitFor();

  // Touched twice, a due is neither collected unread nor left out of the account.
  await go("due");
  await page.locator(".tx-due-row > button").first().click();
  const collect = page.getByRole("button", { name: "تم التحصيل", exact: true });
  await collect.evaluate((button) => scrollBy(0, button.getBoundingClientRect().bottom - 715));
  await touchAll([collect, collect]);
  await page.getByRole("button", { name: "تأكيد التحصيل" }).click({ trial: true });
  expect(await page.getByRole("switch").isChecked()).toBe(true);

  await page.setViewportSize({ width: 1280, height: 940 });
  await go("impb");
  const files = [1, 2, 3, 4].map((no) => ({
    name: `${no}.csv`,
    mimeType: "text/csv",
    buffer: Buffer.from(`التاريخ,البيان,مدين,دائن\n${no}/3/2026,بضاعة,${no}00,\n`),
  }));
  await page.locator(".tx-drop input").setInputFiles(files);
  const accounts = page.locator(".tx-offer-name b");
  const placeOfLast = async () => (await accounts.last().boundingBox())?.y;
  // The preview comes into sight by itself; the names below lie near the edge.
  await expect.poll(placeOfLast, { timeout: 10_000 }).toBeLessThan(800);
  await touchAll(await accounts.all());
  await page.getByText("متعلّم على 0 من 4").waitFor();
  await close();
});
