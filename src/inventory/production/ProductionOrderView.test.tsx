import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { item, productionOrder } from "../../../test/builders.ts";
import { todayShort } from "../../core/values/dates.ts";
import { draw } from "../../kit/testPage.tsx";
import { ProductionOrderView } from "./ProductionOrderView.tsx";

test.each([
  { day: "1/1/2020", undone: 0 },
  { day: todayShort(), undone: 1 },
])("goods made on $day leave the stock without a question: $undone", async ({ day, undone }) => {
  const confirm = vi.spyOn(window, "confirm").mockReturnValue(false);
  const onUndo = vi.fn<() => void>();
  const order = productionOrder({ fin: "i-1", qty: "20", done: true, dd: day });
  const unused = () => true;
  const others = { onChange: unused, onExecute: unused, onDelete: unused, onClose: unused };
  draw(<ProductionOrderView order={order} inv={[item()]} onUndo={onUndo} {...others} />);
  await page.getByRole("button", { name: "إلغاء التنفيذ" }).click();
  expect([onUndo.mock.calls.length, confirm.mock.calls.length]).toEqual([undone, 1 - undone]);
  confirm.mockRestore();
});
