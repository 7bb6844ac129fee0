import { expect, test } from "vitest";

import { party } from "../../../test/builders.ts";
import { draw } from "../../kit/testPage.tsx";
import { drawWaitingBlocks } from "../../kit/useNearScreen.ts";
import { AllNumbers } from "./AllNumbers.tsx";

const nothing = () => true;

test("a phone book leaves the screen whole, however many names begin with one letter", async () => {
  const parties = Array.from({ length: 1100 }, (_, i) => party({ id: `c-${i}` }));
  const callbacks = { update: nothing, updateAll: nothing, onMsg: nothing, onOpen: nothing };
  draw(<AllNumbers parties={parties} found={parties} {...callbacks} />);
  const rows = () => document.querySelectorAll(".tx-contacts li").length;
  await expect.poll(rows).toBeGreaterThan(0);
  drawWaitingBlocks();
  expect(rows()).toBe(1100);
});
