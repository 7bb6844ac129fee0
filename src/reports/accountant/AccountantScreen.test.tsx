import { expect, test } from "vitest";
import { page } from "vitest/browser";

import { defaultSettings } from "../../core/records/settings.ts";
import { draw } from "../../kit/testPage.tsx";
import { AccountantScreen } from "./AccountantScreen.tsx";

test("only figures of invoices are said to leave out the cashier's sales", async () => {
  const { co } = defaultSettings;
  const books = { parties: [], docs: [], cash: [], inv: [], chqs: [], co, acts: [] };
  draw(<AccountantScreen {...books} otherSales="cashier" isIncomplete={false} onMsg={() => {}} />);
  const note = page.getByText("بيع الكاشير مش داخل");

  await page.getByRole("button", { name: "القوائم المالية" }).click();
  await expect.element(page.getByText("صافي المركز")).toBeVisible();
  expect(note.elements()).toEqual([]);
  await page.getByRole("button", { name: "الضريبة" }).click();
  await expect.element(note).toBeVisible();
});
