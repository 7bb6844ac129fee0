import { expect, test } from "vitest";

import { item } from "../../../test/builders.ts";
import { draw } from "../../kit/testPage.tsx";
import { drawWaitingBlocks } from "../../kit/useNearScreen.ts";
import { PriceListsScreen } from "./PriceListsScreen.tsx";

test("a price list is printed and exported whole, though only its first sixty items stand on the screen", async () => {
  const inv = Array.from({ length: 300 }, (_, i) => item({ id: `i-${i}`, name: `صنف ${i}` }));
  const pl = { lists: [{ id: "pl-1", name: "جملة" }], px: {} };
  draw(<PriceListsScreen {...{ pl, inv }} onChange={() => true} />);
  const rows = () => document.querySelectorAll("li").length;
  await expect.poll(rows).toBe(60);
  drawWaitingBlocks();
  expect(rows()).toBe(300);
});
