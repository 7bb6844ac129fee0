import { readFile } from "node:fs/promises";

import { expect, test } from "vitest";

import { entry, party } from "./builders.ts";
import { openApp, shareBrowser } from "./walk.ts";

shareBrowser();

const count = 600;
const accounts = Array.from({ length: count }, (_, i) =>
  party({
    id: `c-${i}`,
    name: `عميل ${i + 1}`,
    e: [entry({ id: `e-${i}`, d: "1/3/2026", db: i + 1 })],
  }),
);

test("a long list leaves the screen whole, though only its blocks in sight were drawn", async () => {
  const app = await openApp({ stored: { "acct.slot1.v1": accounts } });
  const { page, go } = app;
  await go("dst");
  await page.getByRole("table").getByText("عميل 600", { exact: true }).waitFor();
  expect(await page.locator("tbody tr").count()).toBeLessThan(count);
  await page.getByRole("button", { name: "تصدير وطباعة الشاشة" }).click();
  const download = page.waitForEvent("download");
  await page.getByRole("button", { name: "Excel", exact: true }).click();
  const file = await download;
  expect(file.suggestedFilename()).toMatch(/^شاشة-كشف-المستحقات-\d\d-\d\d-\d{4}\.xls$/);
  const sheet = await readFile(await file.path(), "utf8");
  expect(sheet.match(/>عميل \d+</g)).toHaveLength(count);
  // The total stands under its own column.
  const total = /<Row>(?:(?!<\/Row>).)*الإجمالي(?:(?!<\/Row>).)*<\/Row>/.exec(sheet)?.[0] ?? "";
  expect(total.split("<Cell>").findIndex((cell) => cell.includes("180,300"))).toBe(4);
  await app.close();
});

test("an English screen leaves in English, with the lines that were out of sight", async () => {
  const e = [1, 2, 3, 4, 5, 6].map((i) => entry({ id: `e-${i}`, d: `${i}/3`, t: "Rice", db: i }));
  const app = await openApp({
    stored: { "acct.slot1.v1": [party({ name: "Nile Cafe", e })], "acct.lang.v1": { app: "en" } },
    width: 360,
  });
  const { page, go } = app;
  await go("home");
  await page.getByRole("button", { name: /Nile Cafe/ }).click();
  await page.getByRole("button", { name: "Show older" }).waitFor();
  await page.locator(".tx-sx-b").click();
  const download = page.waitForEvent("download");
  await page.getByRole("button", { name: "Share as text" }).click();
  const text = await readFile(await (await download).path(), "utf8");
  expect(text.match(/Rice/g)).toHaveLength(6);
  expect(text).not.toMatch(/\p{Script=Arabic}/u);
  await app.close();
});
