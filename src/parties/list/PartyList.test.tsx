import { expect, test } from "vitest";

import { party } from "../../../test/builders.ts";
import { draw } from "../../kit/testPage.tsx";
import { drawWaitingBlocks } from "../../kit/useNearScreen.ts";
import { PartyList } from "./PartyList.tsx";

test("a list of accounts is printed and exported whole, though its first fifty stand on the screen", async () => {
  const items = Array.from({ length: 1200 }, (_, i) => party({ id: `c-${i}` }));
  draw(<PartyList items={items} render={({ id }) => <li key={id} />} />);
  const rows = () => document.querySelectorAll("li").length;
  await expect.poll(rows).toBe(50);
  drawWaitingBlocks();
  expect(rows()).toBe(1200);
});
