/*
 * Follows a trade's ready-made sections from the settings to the place where a sale is written,
 * and back to the general ones. One long test does it in a single app, opened afresh beforehand:
 * the section is taken over, changed, reloaded, used for a suggestion and finally removed, each
 * step resting on the one before.
 */
import { afterEach, beforeEach, expect, test } from "vitest";

import { type App, openApp, openDoors, shareBrowser } from "./walk.ts";

shareBrowser();

let app: App;
beforeEach(async () => {
  app = await openApp({ stored: { "acct.drugs.v1": 1 } });
});
afterEach(() => app.close());

test("a trade's sections are taken over, shaped, and offered where a sale is written", async () => {
  const { page, go, reload } = app;
  const button = (name: string | RegExp) => page.getByRole("button", { name });
  const field = (label: string) => page.getByLabel(label, { exact: true });

  await go("set");
  await openDoors(page);
  // Nothing has been taken over yet, so there must be no way back on offer.
  expect(await button("رجوع للأقسام العامة").count()).toBe(0);
  await field("اختيار نشاط").selectOption({ label: "فواكه وخضروات" });
  await button("إضافة الأقسام").click();
  await page
    .getByText("اتضافت أقسام: فواكه وخضروات. أقسامك الحالية فضلت زي ما هي.")
    .first()
    .waitFor();

  // The heading carries the count and the unit, so 12 with "حزمة" here and 13 with "ربطة" below
  // prove both edits at once.
  await button(/^ورقيات \(12 صنف، حزمة\)/).click();
  // Moves the caret to the very end; the line break typed next then starts a new item instead of
  // splitting an old one.
  await field("أصناف القسم").press("Control+End");
  await field("أصناف القسم").pressSequentially("\nجعضيض");
  await field("وحدة القسم").fill("ربطة");
  await button(/^ورقيات \(13 صنف، ربطة\)/).waitFor();

  await reload();
  await go("set");
  await openDoors(page);
  // The changed heading after a reload shows that the edit was stored and not merely displayed.
  await button(/^ورقيات \(13 صنف، ربطة\)/).waitFor();
  await page.setViewportSize({ width: 1280, height: 800 });
  await go("home");
  await button("عميل جديد").click();
  await field("اسم العميل").fill("مطعم النيل");
  await button("إضافة العميل").click();
  // Only the beginning of the new item is typed: the suggestion has to come from the section
  // edited above.
  await field("البيان").fill("جعض");
  await button(/جعضيض/).click();
  expect(await field("البيان").inputValue()).toBe("جعضيض");

  // Browsed by section: the long lists of the trades are there without being taken over.
  await button("اختار من الأقسام").click();
  await field("القسم").selectOption({ label: "الفول السوداني (110)" });
  await button("فول سوداني بالقشر أمريكي").click();
  expect(await field("البيان").inputValue()).toBe("فول سوداني بالقشر أمريكي");
  await field("البيان").fill("paracet");
  await button(/Paracetamol/i)
    .first()
    .waitFor();

  await go("set");
  await openDoors(page);
  await button("رجوع للأقسام العامة").click();
  await button("تأكيد الحذف").click();
  await page.getByText("رجعت الأقسام العامة").first().waitFor();
  // Polled down to zero, because the section may leave the page a moment after the notice appears.
  await expect.poll(() => button(/^ورقيات/).count()).toBe(0);
});
