import { expect, test } from "vitest";
import { page } from "vitest/browser";

import { item, stockMove } from "../../../test/builders.ts";
import { inTransitWarehouse, mainWarehouse } from "../../core/records/settings.ts";
import { draw } from "../../kit/testPage.tsx";
import { ManualMoveForm } from "./ManualMoveForm.tsx";

test("what breaks leaves the warehouse where it lies, until another is chosen for it", async () => {
  const shop = { id: "w-1", name: "المحل" };
  const whs = [mainWarehouse, inTransitWarehouse, shop];
  const m = [stockMove({ qi: 2, w: inTransitWarehouse.id }), stockMove({ qi: 9, w: shop.id })];
  const open = (id: string) =>
    draw(<ManualMoveForm item={item({ id, m })} whs={whs} onChange={() => true} />);
  open("i-1");
  const main = page.getByRole("radio", { name: mainWarehouse.name });
  await page.getByRole("radio", { name: "صادر من المخزن" }).click();
  await expect.element(page.getByRole("radio", { name: shop.name })).toBeChecked();
  await main.click();
  await expect.element(main).toBeChecked();
  open("i-2");
  await expect.element(page.getByRole("radio", { name: shop.name })).toBeChecked();
});
