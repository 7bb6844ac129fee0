import { expect, test } from "vitest";

import { cashBox, cashEntry } from "../../../test/builders.ts";
import { todayShort } from "../../core/values/dates.ts";
import { draw } from "../../kit/testPage.tsx";
import { drawWaitingBlocks } from "../../kit/useNearScreen.ts";
import { TreasuryOverview } from "./TreasuryOverview.tsx";

test("the day's movements leave the screen whole, though five stand there at first", () => {
  const e = Array.from({ length: 40 }, (_, i) =>
    cashEntry({ id: `ce-${i}`, d: todayShort(), t: `بيع ${i}`, inn: 1 }),
  );
  draw(<TreasuryOverview boxes={[cashBox({ e })]} />);
  const sales = () => document.body.textContent.match(/بيع \d+/g)?.length;
  expect(sales()).toBe(5);
  drawWaitingBlocks();
  expect(sales()).toBe(40);
});
