import { afterEach, expect, test } from "vitest";

import { demoShop } from "./demoShop.ts";
import { type App, openApp, shareBrowser } from "./walk.ts";

shareBrowser();

let app: App;
afterEach(() => app.close());

/** Numbers of several groups, such as phones, whose later groups stand before the first. Runs in the page. */
function backwardNumbers(): string[] {
  const found: string[] = [];
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  while (texts.nextNode()) {
    const node = texts.currentNode as Text;
    for (const { 0: number, index } of node.data.matchAll(/\d+(?:[ -]\d+)+/g)) {
      const places = Array.from(number.matchAll(/\d+/g), (group) => {
        range.setStart(node, index + group.index);
        range.setEnd(node, index + group.index + group[0].length);
        return range.getBoundingClientRect();
      });
      const isBackward = places.some(({ left, top }, i) => {
        const before = places[i - 1];
        return before !== undefined && top === before.top && left < before.left;
      });
      if (isBackward) found.push(node.data);
    }
  }
  return found;
}

test("phones, tax numbers and dates are read from their first group on, in every section", async () => {
  const shop = JSON.stringify(demoShop())
    .replace(/"010(\d{4})(\d{4})"/g, '"010 $1 $2"')
    .replace(/"t":"(دفعة[^"]*)"/g, '"t":"$1 بشيك 100-234"');
  app = await openApp({ stored: JSON.parse(shop) as Record<string, unknown> });
  const { page, go } = app;
  await page.locator(".tx-side a").first().waitFor();
  const links = await page
    .locator(".tx-side a")
    .evaluateAll((all) => all.map((a) => a.getAttribute("href")!.slice(1)));
  const found: Record<string, string[]> = {};
  const look = async (place: string) => {
    const numbers = await page.evaluate(backwardNumbers);
    if (numbers.length > 0) found[place] = numbers;
  };
  for (const section of new Set(links)) {
    await go(section);
    await look(section);
  }
  await go("wgh");
  await page.getByRole("button", { name: "تذكرة الوزن" }).first().click();
  await page.getByText("123-456-789").waitFor();
  await look("the weight ticket");
  await go("eta");
  await page.getByText("بيانات الشركة", { exact: true }).first().click();
  await page.getByText("123-456-789").waitFor();
  await look("the company of the e-invoice");
  expect(found).toEqual({});
});
