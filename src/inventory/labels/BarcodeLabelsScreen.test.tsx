import { expect, test } from "vitest";
import { page } from "vitest/browser";

import { item } from "../../../test/builders.ts";
import { draw } from "../../kit/testPage.tsx";
import { BarcodeLabelsScreen } from "./BarcodeLabelsScreen.tsx";

test("goods beyond the first ones are found without a search", async () => {
  const items = Array.from({ length: 400 }, (_, i) => item({ id: `i-${i}`, bc: `${1000 + i}` }));
  draw(<BarcodeLabelsScreen items={items} />);
  const more = page.getByRole("button", { name: "اعرض أكتر" });
  await more.click();
  await expect.element(page.getByText("1399")).toBeVisible();
  expect(more.query()).toBeNull();
});
