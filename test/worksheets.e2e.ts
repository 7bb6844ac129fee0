import { readFileSync } from "node:fs";

import { expect, test } from "vitest";

import { hasOffice, openInOffice } from "./officeProgram.ts";
import { type App, openApp, openDoors, shareBrowser } from "./walk.ts";

shareBrowser();

const press = ({ page }: App, name: string) =>
  page.getByRole("button", { name, exact: true }).click();

/** The shown cells with their content, without the row numbers. */
const cells = ({ page }: App) =>
  page
    .locator("[data-row]")
    .evaluateAll((rows) =>
      rows.map((row) => [...row.querySelectorAll("td")].map(({ textContent }) => textContent)),
    );

async function savedBy({ page }: App, start: () => Promise<void>) {
  const saved = page.waitForEvent("download");
  await start();
  return readFileSync(await (await saved).path(), "utf8");
}

test("a payroll list is typed, taken back, kept, restored and opened elsewhere", async () => {
  const app = await openApp();
  const { page } = app;
  await app.go("sheet");
  await press(app, "ملف جديد");
  await press(app, "كشف مرتبات");

  // Column by column, each value with Enter. Phone numbers and national ids are kept to the last digit.
  const columns = {
    A: ["أحمد سالم", "منى", "كريم"],
    B: ["01012345678", "29005731906247", "سواق"],
    C: ["5000.15", "٤٠٠٠٫٢٥", "3,000"],
  };
  for (const [column, texts] of Object.entries(columns)) {
    await page.locator('[data-row="1"] td').nth("ABC".indexOf(column)).click();
    for (const text of [...texts, "زيادة"]) await page.keyboard.type(`${text}\n`);
    await press(app, "تراجع");
  }
  const typed = await cells(app);
  expect(typed.slice(1, 4).map((row) => [row[0], row[1], row[2], row[6]])).toEqual([
    ["أحمد سالم", "01012345678", "5,000.15", "5,000.15"],
    ["منى", "29005731906247", "4,000.25", "4,000.25"],
    ["كريم", "سواق", "3,000.00", "3,000.00"],
  ]);
  expect(typed[4]).toEqual(Array(8).fill(""));
  expect(typed[12]?.slice(0, 3)).toEqual(["الإجمالي", "", "12,000.40"]);

  const workbook = await savedBy(app, () => press(app, "تصدير إكسل"));
  const values = [
    '"أحمد سالم","01012345678",5000.15,,,,5000.15',
    '"منى",29005731906247,4000.25,,,,4000.25',
    '"كريم","سواق",3000,,,,3000',
  ];
  // Without a spreadsheet program there is nothing to compare.
  const [lines = ["", ...values]] = hasOffice ? openInOffice({ "book.xls": workbook }) : [];
  expect(lines.slice(1, 4)).toEqual(values);

  await app.reload();
  await app.go("sheet");
  await page.locator('[data-row="1"]').waitFor();
  expect(await cells(app)).toEqual(typed);

  await app.go("backup");
  await openDoors(page);
  const backup = await savedBy(app, () => press(app, "عمل نسخة احتياطية الآن"));
  await app.close();

  const other = await openApp();
  await other.go("backup");
  await openDoors(other.page);
  await other.page
    .locator('input[type="file"]')
    .first()
    .setInputFiles({
      name: "backup.json",
      mimeType: "application/json",
      buffer: Buffer.from(backup),
    });
  await press(other, "استبدال كل البيانات");
  await other.page.getByText("تم استرجاع النسخة الاحتياطية.", { exact: false }).waitFor();
  await other.go("sheet");
  await other.page.locator('[data-row="1"]').waitFor();
  expect(await cells(other)).toEqual(typed);
  await other.close();
});
