import { expect, test } from "vitest";

import { isoDate } from "../src/core/values/dates.ts";
import { monthLabel } from "../src/team/staff/staff.ts";
import { cashBox, cashEntry } from "./builders.ts";
import { type App, openApp, shareBrowser } from "./walk.ts";

shareBrowser();

const month = isoDate(new Date()).slice(0, 7);
const employee = (id: string, name: string, salary: number, dept = "المحل") => ({
  id,
  name,
  salary,
  dept,
  cur: "EGP",
});
const stored = {
  "acct.hr.v1": {
    emps: [
      employee("em-1", "أحمد", 5000),
      employee("em-2", "أحمد", 3000, "المخزن"),
      employee("em-3", "منى", 4000),
      employee("em-4", "كريم", 1000),
    ],
    att: { [`${month}-01`]: { "em-1": "غ" }, [`${month}-02`]: { "em-1": "غ" } },
  },
  "acct.cash.v1": [
    cashBox({ name: "الدرج", e: [cashEntry({ inn: 20_000 })] }),
    cashBox({ id: "k-2", name: "البنك" }),
  ],
};

const press = ({ page }: App, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true }).click();
const tab = async (app: App, name: string) => {
  await app.go("hr");
  await app.page.getByRole("tab", { name, exact: true }).click();
};
const payroll = (app: App) => tab(app, "كشف المرتبات");
const keyFigure = ({ page }: App) => page.locator(".tx-hero-fig bdi").first().textContent();

/** Opens an employee's card by its place and types into it. */
async function type({ page }: App, place: number, fields: Record<string, string>) {
  const card = page.locator(".tx-pay").nth(place);
  if ((await card.getByLabel("بدلات").count()) === 0) await card.getByRole("button").first().click();
  for (const [label, text] of Object.entries(fields))
    await card.getByLabel(label, { exact: true }).fill(text);
  return card;
}

/** What all boxes hold, and what they spent on salaries. */
async function money(app: App) {
  const figureOf = async (section: string) => {
    await app.go(section);
    return (await keyFigure(app))?.replace(" ج", "");
  };
  return [await figureOf("cash"), await figureOf("exp")];
}

test("a month of salaries: box, expenses and sheet agree after every step", async () => {
  const app = await openApp({ stored });
  const { page } = app;
  await payroll(app);

  // 5,000 + 255 overtime - 333.33 for two days of absence; a deduction above the salary; an O for a zero.
  const first = await type(app, 0, { "ساعات إضافي": "10", "سعر الساعة": "25.5" });
  await first.getByRole("button", { name: /اقترح خصم الغياب \(2 يوم/ }).click();
  await expect.poll(() => first.locator(".tx-pay-net bdi").textContent()).toBe("4,921.67");
  const third = await type(app, 2, { بدلات: "1O0" });
  await third.getByText("اكتب رقم بس", { exact: false }).waitFor();
  await type(app, 3, { خصومات: "1500" });
  // 4,921.67 + 3,000 + 4,000 - 500
  await expect.poll(() => keyFigure(app)).toBe("11,421.67");

  await press(app, "سجّل 2 مرتب في الخزينة");
  await page.getByText("هيتسجل صرف 7,921.67 ج من", { exact: false }).waitFor();
  await page.getByText(`كشف مرتبات ${monthLabel(month)}: أحمد، أحمد`).waitFor();
  await page.getByRole("button", { name: "أيوه سجّل" }).dblclick();
  await page.getByRole("button", { name: "كل المرتبات اتسجلت أو مفيش صافي" }).waitFor();
  expect(await money(app)).toEqual(["12,078.33", "7,921.67"]);

  // The mended figure is paid alone.
  await payroll(app);
  await type(app, 2, { بدلات: "100" });
  await press(app, "سجّل 1 مرتب في الخزينة");
  await press(app, "أيوه سجّل");
  await page.getByRole("button", { name: "كل المرتبات اتسجلت أو مفيش صافي" }).waitFor();
  expect(await money(app)).toEqual(["7,978.33", "12,021.67"]);

  // A changed net is told; undone and paid again the box follows.
  await payroll(app);
  const second = await type(app, 1, { الأساسي: "3500" });
  await second.getByText("اتدفع 3,000 ج من الخزينة", { exact: false }).waitFor();
  await second.getByText("اتسجل في الخزينة: 3,000 ج").waitFor();
  await second.getByRole("button", { name: "إلغاء التسجيل من الخزينة" }).click();
  await press(app, "سجّل 1 مرتب في الخزينة");
  await press(app, "أيوه سجّل");
  await second.getByText("اتسجل في الخزينة").waitFor();
  expect(await money(app)).toEqual(["7,478.33", "12,521.67"]);

  // A raise leaves the paid month as it was, and so does a device that lost its marks.
  await tab(app, "ملف الموظف");
  await page.getByRole("combobox", { name: "الموظف" }).selectOption("em-1");
  await page.getByLabel("المرتب الشهري (بالجنيه)").fill("9000");
  await page.getByLabel("المرتب الشهري (بالجنيه)").blur();
  await payroll(app);
  await expect.poll(() => keyFigure(app)).toBe("12,021.67");
  await app.reload();
  await page.evaluate(() => localStorage.removeItem("acct.pay.v1"));
  await page.reload();
  await payroll(app);
  await expect.poll(() => page.getByText("اتسجل في الخزينة").count()).toBe(3);
  const unmarked = await type(app, 0, {});
  expect(await unmarked.getByText("والصافي اتغير").count()).toBe(0);
  await press(app, "سجّل 1 مرتب في الخزينة"); // the one whose deductions are lost

  // The deleted box comes back without what was undone meanwhile.
  await app.go("cash");
  await page.getByRole("tab", { name: "الحسابات والتحويلات" }).click();
  await page.locator(".tx-rows button", { hasText: "الدرج" }).first().click();
  await press(app, "حذف هذا الحساب");
  await page.getByText("مصاريفه هتختفي من كل التقارير", { exact: false }).waitFor();
  await page.getByLabel("سبب حذف الحساب", { exact: false }).fill("اتعمل غلط");
  await press(app, "تأكيد الحذف");
  await payroll(app);
  const undone = await type(app, 1, {});
  await undone.getByRole("button", { name: "إلغاء التسجيل من الخزينة" }).click();
  await expect.poll(() => page.getByText("اتسجل في الخزينة").count()).toBe(2);
  await app.go("bin");
  await press(app, "استرجاع");
  await expect.poll(() => money(app)).toEqual(["10,978.33", "9,021.67"]);
  await app.close();
});

test("the sheet prints from the editing view of a phone with all its columns", async () => {
  const app = await openApp({ stored });
  const { page } = app;
  await payroll(app);
  await page.setViewportSize({ width: 360, height: 780 });
  await page.evaluate(() => {
    window.print = () => {};
    // The sheet lies ready for a moment; this printer takes its time.
    document.body.classList.remove = () => {};
  });
  await press(app, "طباعة / PDF");
  await page.locator("body.pay-print").waitFor();
  // Paper is narrower than the width below which tables turn into cards.
  await page.emulateMedia({ media: "print" });
  await page.setViewportSize({ width: 700, height: 1000 });
  const heads = page.locator(".pay-sheet").getByRole("columnheader");
  await expect.poll(() => heads.count()).toBe(11);
  const pen = await heads.last().boundingBox();
  const line = await page.getByRole("row", { name: /كريم/ }).boundingBox();
  expect([pen!.width > 80, pen!.x >= 0, line!.height > 30]).toEqual([true, true, true]);
  expect(await page.getByText("التصدير والتسجيل").isVisible()).toBe(false);
  await app.close();
});

/** Cells of the printed sheet whose text runs into the next one's. Runs in the page. */
function overlappingCells(): string[] {
  const range = document.createRange();
  const textOf = (cell: Element) => {
    range.selectNodeContents(cell);
    return { text: cell.textContent, place: range.getBoundingClientRect() };
  };
  return Array.from(document.querySelectorAll(".tx-payroll tr"), ({ children }) =>
    Array.from(children, textOf).filter(({ text }) => text),
  ).flatMap((cells) =>
    cells
      .filter(({ place }, i) => {
        const next = cells[i + 1]?.place;
        return next && next.right > place.left + 1;
      })
      .map(({ text }) => text),
  );
}

test("on paper no long name or large salary runs into the next column", async () => {
  const long = "عبد الرحمن محمد عبد العزيز المنياوي";
  const emps = [
    {
      ...employee("em-1", long, 12_345_678.75, "إدارة المبيعات الخارجية"),
      job: "مدير عام التسويق",
    },
  ];
  const app = await openApp({ stored: { "acct.hr.v1": { emps, att: {} } } });
  await payroll(app);
  await app.page.emulateMedia({ media: "print" });
  await app.page.setViewportSize({ width: 703, height: 1000 }); // A4 within its margins
  expect(await app.page.evaluate(() => document.querySelectorAll(".tx-payroll tr").length)).toBe(4);
  expect(await app.page.evaluate(overlappingCells)).toEqual([]);
  await app.close();
});
