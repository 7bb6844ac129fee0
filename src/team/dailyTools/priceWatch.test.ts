/*
 * Checks the fall in price, the budget and the total for products with no, one or two readings.
 */
import { expect, test } from "vitest";

import { priceWatchStats } from "./priceWatch.ts";

const reading = (d: string, p: number, sh = 0) => ({ d, p, sh });
const old = reading("2026-01-01", 100);

// In the fall, 100 to 90 is 10 percent, and 90 plus 5 shipping just meets the budget of 95.
test.each([
  { name: "nothing read", h: [], tg: 50, drop: 0, hit: false, tot: 0 },
  { name: "one reading", h: [old], tg: 0, drop: 0, hit: false, tot: 100 },
  {
    name: "a fall, read out of order",
    h: [reading("2026-01-02", 90, 5), old],
    tg: 95,
    drop: 10,
    hit: true,
    tot: 95,
  },
  {
    name: "a rise",
    h: [old, reading("2026-01-02", 110)],
    tg: 100,
    drop: -10,
    hit: false,
    tot: 110,
  },
])("price watch: $name", ({ h, tg, drop, hit, tot }) => {
  expect(priceWatchStats({ h, tg })).toMatchObject({ drop, hit, tot });
});
