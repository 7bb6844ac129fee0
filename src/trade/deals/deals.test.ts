import { expect, test } from "vitest";

import type { CostLine, Deal, LegacyDeal } from "../../core/records/trade.ts";
import { dealProfit } from "./dealProfit.ts";
import { normalizeDeal } from "./normalizeDeal.ts";

const deal = (fields: Partial<Deal>): Deal => ({
  id: "p-1",
  no: "",
  d: "",
  t: "",
  cur: "USD",
  cust: "",
  sup: "",
  ship: "s-1",
  lines: [],
  costs: [],
  ...fields,
});
const goods = (qty: number, buy: number, sell = 0) => [{ item: "بن", qty, buy, sell }];
const cost = (amt: number, cur = "USD"): CostLine => ({ id: `x-${amt}`, t: "شحن", cur, amt });
const shipment = (...costs: CostLine[]) => [{ id: "s-1", costs }];
const rate = { d: "1/1/2026", EGP: 50, KWD: 0 };

const first = deal({ lines: goods(10, 10, 13), costs: [cost(5)] });

test.each([
  {
    name: "by what the goods cost",
    others: [deal({ id: "p-2", lines: goods(1, 300) })],
    profit: { buy: 100, sell: 130, own: 5, share: 10, net: 15, miss: false },
  },
  {
    name: "with goods bought in another currency",
    others: [deal({ id: "p-2", cur: "EGP", lines: goods(1, 15_000) })],
    profit: { buy: 100, sell: 130, own: 5, share: 10, net: 15, miss: false },
  },
  {
    name: "with goods whose currency has no rate",
    others: [deal({ id: "p-2", cur: "SAR", lines: goods(1, 300) })],
    profit: { buy: 100, sell: 130, own: 5, share: 40, net: -15, miss: true },
  },
  {
    name: "not over deals of another shipment",
    others: [deal({ id: "p-2", ship: "s-2", lines: goods(1, 300) })],
    profit: { buy: 100, sell: 130, own: 5, share: 40, net: -15, miss: false },
  },
])("a shipment's costs are spread $name", ({ others, profit }) => {
  expect(dealProfit(first, [first, ...others], shipment(cost(40)), rate)).toEqual(profit);
});

test("deals without purchase values carry equal parts", () => {
  const pair = [deal({}), deal({ id: "p-2" })];
  expect(dealProfit(pair[0]!, pair, shipment(cost(40)), null)).toMatchObject({
    share: 20,
    net: -20,
  });
});

test.each([
  { name: "a cost in pounds", costs: [cost(500, "EGP")], own: 10, net: -10, miss: false },
  { name: "a cost without a rate", costs: [cost(3, "KWD")], own: 0, net: 0, miss: true },
  {
    name: "costs rounded only in the end",
    costs: [cost(0.004), cost(0.004)],
    own: 0.01,
    net: -0.01,
    miss: false,
  },
])("$name", ({ costs, own, net, miss }) => {
  const lonely = deal({ ship: "s-gone", costs });
  expect(dealProfit(lonely, [lonely], shipment(cost(40)), rate)).toMatchObject({
    own,
    net,
    miss,
    share: 0,
  });
});

test("a deal of one item becomes one with lines and costs", () => {
  const old: LegacyDeal = {
    id: "p-0",
    d: "5/3",
    t: "بن",
    cur: "",
    qty: 2,
    buy: 10,
    sell: 15,
    exp: 7,
  };
  const normalized = normalizeDeal(old);
  expect(normalized).toEqual(
    deal({
      id: "p-0",
      d: "5/3",
      t: "بن",
      ship: "",
      lines: goods(2, 10, 15),
      costs: [{ id: expect.stringMatching(/^x-/) as string, t: "مصاريف", cur: "USD", amt: 7 }],
    }),
  );
  // Its expense line keeps its id from one drawing to the next.
  expect(normalizeDeal(old)).toBe(normalized);
  expect(normalizeDeal({ ...old, qty: 0, exp: 0 })).toMatchObject({ lines: [], costs: [] });
});

test("a stored deal gets the fields it lacks, a complete one stays the same record", () => {
  const { no: _no, costs: _costs, ...early } = deal({ postS: true });
  expect(normalizeDeal(early as Deal)).toEqual(deal({ postS: true }));
  expect(normalizeDeal(first)).toBe(first);
});
