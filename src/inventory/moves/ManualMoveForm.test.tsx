import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { item, stockMove } from "../../../test/builders.ts";
import { mainWarehouse } from "../../core/records/settings.ts";
import { draw } from "../../kit/testPage.tsx";
import { ManualMoveForm } from "./ManualMoveForm.tsx";

test("spoiled goods that came in by mistake show in the stock that is told", async () => {
  const onChange = vi.fn<() => boolean>(() => true);
  draw(<ManualMoveForm item={item({ m: [stockMove({ qi: 9 })] })} whs={[]} onChange={onChange} />);
  await page.getByLabelText("البيان").fill("تالف");
  await page.getByLabelText("الكمية").fill("5");
  await page.getByRole("button", { name: "إضافة الحركة" }).click();
  const told = { done: "اتسجلت الحركة. الرصيد الحالي 14 كيلو." };
  expect(onChange).toHaveBeenCalledWith(expect.any(Function), told);
});

test("what breaks leaves the warehouse where it lies, until another is chosen", async () => {
  const shop = { id: "w-1", name: "المحل" };
  const oil = item({ m: [stockMove({ qi: 9, w: shop.id })] });
  draw(<ManualMoveForm item={oil} whs={[mainWarehouse, shop]} onChange={() => true} />);
  const main = page.getByRole("radio", { name: mainWarehouse.name });
  await page.getByRole("radio", { name: "صادر من المخزن" }).click();
  await expect.element(page.getByRole("radio", { name: shop.name })).toBeChecked();
  await main.click();
  await expect.element(main).toBeChecked();
});
