/*
 * Checks that small tools keep what was typed, through a sudden reload and through a change in the
 * shape of their stored data. Nothing waits for a save in the first test, as that is what it is
 * about; the second starts from records in the older shape and works on them.
 */
import { expect, test } from "vitest";

import { openApp, shareBrowser } from "./walk.ts";

shareBrowser();

test("a note is on the device the moment after its last word, whatever closes the page", async () => {
  const { page, go, close } = await openApp({ width: 1280 });
  await go("note");
  await page.getByRole("button", { name: "+ ملاحظة جديدة" }).click();
  await page.getByLabel("نص الملاحظة").pressSequentially("كلم السباك");
  // Follows the last key at once: text held back for a later save would be lost here.
  await page.reload();
  await go("note");
  // A note without a title is listed by its text.
  await page.getByRole("button", { name: "كلم السباك" }).click();
  await page.getByLabel("عنوان الملاحظة").pressSequentially("السباك");
  await page.goBack();
  await page.locator(".tx-notes > li").first().waitFor();
  // Exactly one entry, title first: leaving with the back button kept the title and made no second
  // note.
  expect(await page.locator(".tx-notes > li").allInnerTexts()).toEqual([
    expect.stringMatching(/^السباك\s+كلم السباك/),
  ]);
  await close();
});

test("tools of an earlier version go on as today's, and their projects move house", async () => {
  // One id is a number and the others are text, and the projects still lie among the tools; the
  // app has to accept all of this as it stands.
  const old = {
    pw: [{ id: 5, n: "ثلاجة عرض", h: [{ d: "2026-01-05", p: 100 }] }],
    ar: [{ id: "a-1", t: "أول مقال", site: "موقعنا" }],
    pj: [{ id: "p-1", n: "تجديد المحل", bud: 5000 }],
  };
  const { page, go, reload, close } = await openApp({ stored: { "acct.dtk.v1": old } });
  await go("dtk");
  await page.getByRole("button", { name: "سجّل سعر / السجل" }).click();
  await page.getByLabel("السعر", { exact: true }).fill("90");
  await page.getByRole("button", { name: "سجّل السعر" }).click();
  // From 100 to 90 is a fall of 10 %, so the old price history was read and compared with the new
  // price.
  await page.getByText("نزل 10%", { exact: true }).waitFor();
  await reload();
  await go("dtk");
  await page.getByText("نزل 10%", { exact: true }).waitFor();
  await page.getByRole("tab", { name: "محتوى وأخبار" }).click();
  await page.getByText("أول مقال").waitFor();
  // The project was stored under the tools' key but is looked for in the section of its own.
  await go("prj");
  expect(await page.getByText("تجديد المحل").count()).toBeGreaterThan(0);
  await close();
});
