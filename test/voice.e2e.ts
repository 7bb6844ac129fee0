import { expect, test } from "vitest";

import { demoShop } from "./demoShop.ts";
import { openApp, shareBrowser } from "./walk.ts";

shareBrowser(["--use-fake-ui-for-media-stream", "--use-fake-device-for-media-stream"]);

test("a customer is found by his spoken name", async () => {
  const { page, go, close } = await openApp({ stored: demoShop() });
  const sent: string[] = [];
  await page.route("**/generativelanguage.googleapis.com/**", (route) => {
    sent.push(route.request().postData() ?? "");
    return route.fulfill({
      headers: { "access-control-allow-origin": "*" },
      json: { candidates: [{ content: { parts: [{ text: "مخبز السلام\n" }] } }] },
    });
  });
  await go("cap");
  await page.getByText("إعداد القراءة الذكية (مرة واحدة)").click();
  await page.getByLabel("مفتاح جوجل (API key)").fill("AIza-key-of-a-walk-123456");
  await page.getByRole("button", { name: "حفظ", exact: true }).click();

  // Chromium's own recogniser has no service here and fails at once: the recording takes over.
  await go("find");
  const button = page.locator("main").getByRole("button", { name: "بحث بالصوت" });
  await button.click();
  await page.getByText("صوتك بيتبعت لجوجل").waitFor();
  await page.waitForTimeout(500); // so long somebody speaks
  await button.click();
  const field = page.locator("main").getByLabel("بحث", { exact: true });
  await expect.poll(() => field.inputValue()).toBe("مخبز السلام");
  await page
    .getByRole("button", { name: /مخبز السلام/ })
    .first()
    .waitFor();
  expect(JSON.parse(sent[0]!)).toMatchObject({
    contents: [{ parts: [{}, { inline_data: { mime_type: "audio/webm" } }] }],
  });
  await close();
});
