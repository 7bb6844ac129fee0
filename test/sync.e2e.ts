import { expect, test } from "vitest";

import { demoShop } from "./demoShop.ts";
import { button, type Drive, openDevice, signIn, synchronise } from "./syncedDevices.ts";
import { type App, shareBrowser } from "./walk.ts";

shareBrowser();

const account = ({ page }: App, name: string) =>
  page.getByRole("button", { name: new RegExp(name) });

/** The account as the list shows it, without its number in the list. */
const shown = async (app: App, name: string) =>
  (await account(app, name).innerText()).replace(/^\d+\s+/, "");

test("a new phone gets the books, and a deletion and its return reach the other device", async () => {
  const drive: Drive = {};
  const desktop = await openDevice(drive, demoShop());
  const phone = await openDevice(drive);
  await signIn(desktop);
  await synchronise(desktop);
  expect(drive.text).toContain("مخبز السلام");
  // What opens the account stays in the device's protected store.
  expect(await desktop.page.evaluate(() => JSON.stringify(localStorage))).not.toContain("invented");
  expect(drive.text).not.toContain("invented");

  await signIn(phone);
  await synchronise(phone);
  await phone.go("home");
  const row = await shown(phone, "مخبز السلام");
  await desktop.go("home");
  expect(await shown(desktop, "مخبز السلام")).toBe(row);

  // The sample account of the new phone went, and did not reach the other books.
  for (const app of [phone, desktop]) expect(await account(app, "عميل تجريبي").count()).toBe(0);

  // What the cashier of the other device sold is in the boxes of this one, and not in its log.
  await phone.go("dash");
  await phone.page.getByText(/^بيع الكاشير/).waitFor();
  await phone.go("pos");
  await button(phone, /^مبيعات اليوم من الجهاز ده/).waitFor();

  await phone.go("home");
  await account(phone, "مخبز السلام").click();
  await button(phone, "حذف هذا العميل").click();
  await phone.page.getByLabel("سبب حذف الحساب وكل حركاته (إجباري)").fill("قفل المحل");
  await button(phone, "تأكيد الحذف").click();
  await synchronise(phone);
  await synchronise(desktop);
  await desktop.go("home");
  await account(desktop, "أم كريم").waitFor();
  expect(await account(desktop, "مخبز السلام").count()).toBe(0);

  // The reason stands beside the account in the bin, also after a restart.
  await phone.reload();
  await phone.go("bin");
  await phone.page.getByText("السبب: قفل المحل").waitFor();
  await button(phone, "استرجاع").click();
  await phone.page.getByText("السلة فاضية", { exact: false }).waitFor();
  await synchronise(phone);
  await synchronise(desktop);
  for (const app of [phone, desktop]) {
    await app.go("home");
    expect(await shown(app, "مخبز السلام")).toBe(row);
  }

  // Who was signed out must not take it for a setting, also after a restart.
  const signedOut = button(phone, "المزامنة وقفت · لازم تسجل الدخول بجوجل تاني");
  drive.hasNewPassword = true;
  await phone.go("sync");
  await button(phone, "زامن الآن").click();
  await signedOut.waitFor();
  await phone.reload();
  await signedOut.waitFor();
  drive.hasNewPassword = false;
  await signedOut.click();
  await button(phone, "إيقاف المزامنة وتسجيل الخروج").click();
  await button(phone, "تسجيل الدخول بجوجل وتفعيل المزامنة").waitFor();
  await phone.close();
  await desktop.close();
});
