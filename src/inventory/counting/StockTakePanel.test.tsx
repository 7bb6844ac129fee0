import { afterEach, expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";

import { item, stockMove } from "../../../test/builders.ts";
import { mainWarehouse } from "../../core/records/settings.ts";
import { openStore } from "../../core/storage/storedState.ts";
import { draw } from "../../kit/testPage.tsx";
import { StockTakePanel } from "./StockTakePanel.tsx";

afterEach(() => {
  openStore("acct.counts.v1", {}).set({});
  vi.useRealTimers();
});

test("Tab and Enter behind the last count record it and wipe nothing", async () => {
  const onCount = vi.fn<() => boolean>(() => true);
  vi.spyOn(window, "confirm").mockReturnValue(true);
  const sugar = item({ m: [{ id: "m", d: "1/1", t: "", qi: 5, qo: 0 }] });
  draw(<StockTakePanel items={[sugar]} whs={[mainWarehouse]} onCount={onCount} onMsg={onCount} />);
  await page.getByLabelText(`عد ${sugar.name}`).click();
  await userEvent.keyboard("7{Tab}{Enter}");
  expect(onCount).toHaveBeenCalledOnce();
});

test("the same number typed anew is a new count, also after a sale by a clock that is ahead", async () => {
  const onCount = vi.fn<() => boolean>();
  const sale = stockMove({ t: "كاشير", ts: Date.now() + 3_600_000, qo: 1 });
  const drawStock = (qi: number) => {
    const rice = item({ name: "أرز", m: [{ id: "m", d: "1/1", t: "", qi, qo: 0 }, sale] });
    draw(<StockTakePanel items={[rice]} whs={[mainWarehouse]} onCount={onCount} onMsg={onCount} />);
  };
  drawStock(9);
  await page.getByLabelText("عد أرز").fill("5");
  drawStock(8);
  await userEvent.keyboard("{Control>}a{/Control}5");
  await expect.element(page.getByRole("button", { name: "تسجيل 1 فرق" })).toBeEnabled();
});

test("a count that was left for a customer goes on in its warehouse", async () => {
  const shop = { id: "w-1", name: "المحل" };
  const sugar = item({ m: [{ id: "m", d: "1/1", t: "", qi: 5, qo: 0, w: shop.id }] });
  const visit = (key: string) => {
    const unused = () => true;
    const props = { items: [sugar], whs: [mainWarehouse, shop], onCount: unused, onMsg: unused };
    draw(<StockTakePanel key={key} {...props} />);
  };
  visit("before");
  await page.getByRole("radio", { name: shop.name }).click();
  await page.getByLabelText(`عد ${sugar.name}`).fill("4");
  visit("after");
  await expect.element(page.getByLabelText(`عد ${sugar.name}`)).toHaveValue("4");
});

const bakery = (names: string[], qi: number) =>
  names.map((name) => item({ id: name, name, m: [{ id: "m", d: "1/1", t: "", qi, qo: 0 }] }));
const open = (key: string, items: ReturnType<typeof bakery>) => {
  const done = () => true;
  draw(
    <StockTakePanel key={key} items={items} whs={[mainWarehouse]} onCount={done} onMsg={done} />,
  );
};

test("what must be counted again leads, and neither it nor an unclear number goes with the recorded", async () => {
  vi.spyOn(window, "confirm").mockReturnValue(true);
  const names = ["أرز", "سكر", "شاي"];
  const [rice, sugar, tea] = bakery(names, 9);
  open("before", [rice!, sugar!, tea!]);
  for (const [at, text] of ["8", "1O", "7"].entries())
    await page.getByLabelText(`عد ${names[at]}`).fill(text);
  open("after an invoice", [rice!, sugar!, ...bakery(["شاي"], 7)]);
  await page.getByRole("button", { name: "تسجيل 1 فرق" }).click();
  await expect.element(page.getByText("الرصيد اتغيّر بعد العد، عدّه تاني").nth(1)).toBeVisible();
  const fields = page.getByLabelText(/^عد /).elements() as HTMLInputElement[];
  expect(fields.map(({ value }) => value)).toEqual(["7", "", "1O"]);
});

test.each([
  { counted: "7", since: [], next: "7" },
  { counted: "7", since: [{ qo: 7 }, { qi: 7 }], next: "" },
  { counted: "6", since: [{ qo: 7 }], next: "6" },
])("of 7 $counted were counted: next morning, after $since, «$next» stands there", async (row) => {
  vi.useFakeTimers({ toFake: ["Date"] });
  const [bread] = bakery(["عيش"], 7);
  open("today", [bread!]);
  await page.getByLabelText("عد عيش").fill(row.counted);
  vi.setSystemTime(Date.now() + 24 * 60 * 60_000);
  const since = row.since.map((goods) => stockMove({ ts: Date.now(), ...goods }));
  open("tomorrow", [{ ...bread!, m: [...bread!.m, ...since] }]);
  await expect.element(page.getByLabelText("عد عيش")).toHaveValue(row.next);
});
