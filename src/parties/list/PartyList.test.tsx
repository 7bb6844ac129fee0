import { expect, test } from "vitest";
import { page } from "vitest/browser";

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

test("an account whose whole name is typed stands before longer names", async () => {
  const names = [...Array.from({ length: 20 }, (_, i) => `محمد علي ${i}`), "محمد علي"];
  const items = names.map((name, i) => party({ id: `c-${i}`, name }));
  draw(<PartyList items={items} render={({ id, name }) => <li key={id}>{name}</li>} />);
  await page.getByRole("textbox").fill("محمد على");
  await expect.poll(() => document.querySelector("li")?.textContent).toBe("محمد علي");
});
