import { expect, test } from "vitest";
import { page } from "vitest/browser";

import { cashBox, cashEntry } from "../../../test/builders.ts";
import { todayShort } from "../../core/values/dates.ts";
import { draw } from "../../kit/testPage.tsx";
import { MovementReport } from "./MovementReport.tsx";

test("what a search finds has sums, and no closing balance", async () => {
  const d = todayShort();
  const e = [cashEntry({ d, inn: 1000 }), cashEntry({ id: "ce-1", d, t: "إيجار", out: 300 })];
  draw(<MovementReport boxes={[cashBox({ e })]} />);
  const sums = () => document.querySelector("tbody")?.textContent;
  expect(sums()).toBe("جنيه01,000300700");
  await page.getByRole("searchbox").fill("إيجار");
  await expect.poll(sums).toBe("جنيه00300");
});
