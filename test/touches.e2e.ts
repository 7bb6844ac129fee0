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
  await page.getByRole("row", { name: /سكر 1 كجم.*38/ }).waitFor();
  expect(touches).toBe(1);

  await open("cash");
  await touch("الحسابات والتحويلات", "tab");
  await page.getByText("خزينة المحل").first().waitFor();
  expect(touches).toBe(1);
  await close();
});
