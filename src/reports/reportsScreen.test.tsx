import { expect, test } from "vitest";
import { page } from "vitest/browser";

import { entry, party } from "../../test/builders.ts";
import { draw, loadStyles } from "../kit/testPage.tsx";
import { ReportsScreen } from "./ReportsScreen.tsx";

test.each([3, 1500])("%d accounts: each report shows its own figures", async (count) => {
  const parties = Array.from({ length: count }, (_, i) =>
    party({ id: `c-${i}`, name: `عميل ${i}`, e: [entry({ id: `e-${i}`, db: 10 })] }),
  );
  const data = { parties, inv: [], cash: [], deals: [], ships: [], rate: null };
  await loadStyles(); // without them a browser lays out every row at each turn of the screen
  draw(<ReportsScreen data={data} hasMargin onMsg={() => {}} onCt={() => true} />);
  for (const [choice, heading] of [
    ["أعمار الديون", "ديون العملاء (لنا)"],
    ["التزام العملاء بالسداد", "العملاء"],
    ["حسابات مجمعة (لكل عملة)", "العملاء — جنيه"],
    ["أعمار الديون", "ديون العملاء (لنا)"],
  ] as const) {
    await page.getByText(choice, { exact: true }).first().click();
    await expect.element(page.getByRole("heading", { name: heading, exact: true })).toBeVisible();
    await expect.element(page.getByText("عميل 2", { exact: true })).toBeVisible();
  }
});
