import { expect, test } from "vitest";

import type { CostLine, Deal } from "../../core/records/trade.ts";
import { readCost } from "../costLines.ts";
import { readDealLine } from "../deals/dealForm.ts";
import { dealProfit } from "../deals/dealProfit.ts";
import { landedCost } from "./landedCost.ts";

const cost = (amt: number, cur = "USD"): CostLine => ({ id: `x-${amt}`, t: "شحن", cur, amt });
const deal = (id: string, buy: number, sell: number, costs: CostLine[] = []): Deal => ({
  id,
  no: "",
  d: "",
  t: "",
  cur: "USD",
  cust: "",
  sup: "",
  ship: "s-1",
  lines: [{ item: "بن", qty: 100, buy, sell }],
  costs,
});
const rate = { d: "1/1/2026", EGP: 50, KWD: 0 };

test("a container's costs land on its goods, and each deal bears the part that its own profit counts", () => {
  const deals = [deal("p-1", 1, 2, [cost(10)]), deal("p-2", 3, 4)];
  const shipment = { id: "s-1", costs: [cost(60), cost(1000, "EGP")] };
  const landed = landedCost(shipment, deals, rate);
  expect(landed).toMatchObject({
    cur: "USD",
    shipment: 80,
    goods: 400,
    costs: 90,
    landed: 490,
    quantity: 200,
    sales: 600,
    margin: 110,
    miss: false,
  });
  expect(landed.deals.map(({ share }) => share)).toEqual([20, 60]);
  expect(deals.map((one) => dealProfit(one, deals, [shipment], rate).share)).toEqual([20, 60]);
});

test("a cost without an exchange rate counts 0 and is told, the shipment's own too", () => {
  const landed = landedCost({ costs: [cost(60), cost(3, "KWD")] }, [deal("p-1", 1, 2)], rate);
  expect(landed).toMatchObject({ shipment: 60, miss: true });
});

test("an empty shipment tells its costs in their own currency", () => {
  expect(landedCost({ costs: [cost(50, "EGP")] }, [], null)).toMatchObject({
    cur: "EGP",
    shipment: 50,
    deals: [],
    miss: false,
  });
  expect(landedCost({ costs: [] }, [], null).cur).toBe("USD");
});

test("a letter in an amount keeps line and cost out", () => {
  const form = { type: "شحن", amount: "1O0", note: "", cur: "USD" };
  expect(readCost(form, "x-1")).toBeUndefined();
  expect(readCost({ ...form, amount: "-50", note: " مردود " }, "x-1")).toEqual({
    id: "x-1",
    t: "شحن: مردود",
    cur: "USD",
    amt: -50,
  });
  const line = { item: " بن ", qty: "10", buy: "1O", sell: "" };
  expect(readDealLine(line)).toBeUndefined();
  expect(readDealLine({ ...line, buy: "1,250" })).toEqual({
    item: "بن",
    qty: 10,
    buy: 1250,
    sell: 0,
  });
});
