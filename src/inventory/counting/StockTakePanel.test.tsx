import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";

import { item } from "../../../test/builders.ts";
import { mainWarehouse } from "../../core/records/settings.ts";
import { draw } from "../../kit/testPage.tsx";
import { StockTakePanel } from "./StockTakePanel.tsx";

test("Tab and Enter behind the last count record it and wipe nothing", async () => {
  const onCount = vi.fn<() => boolean>(() => true);
  vi.spyOn(window, "confirm").mockReturnValue(true);
  const sugar = item({ m: [{ id: "m", d: "1/1", t: "", qi: 5, qo: 0 }] });
  draw(<StockTakePanel items={[sugar]} whs={[mainWarehouse]} onCount={onCount} onMsg={onCount} />);
  await page.getByLabelText(`عد ${sugar.name}`).click();
  await userEvent.keyboard("7{Tab}{Enter}");
  expect(onCount).toHaveBeenCalledOnce();
});
