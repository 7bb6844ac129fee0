import { expect, test } from "vitest";

import { item, stockMove } from "../../../test/builders.ts";
import { lastPurchaseCost, newProductionOrder, productionCost } from "./productionCost.ts";

test.each([
  {
    qty: "10",
    raws: ["2 × 1,250", "0.5 × 100"],
    ex: ["300"],
    cost: { mat: 2550, ex: 300, tot: 2850, unit: 285, q: 10, isPart: false },
  },
  {
    qty: "٢",
    raws: ["1 × 5", "2 × "],
    ex: [],
    cost: { mat: 5, ex: 0, tot: 5, unit: 2.5, q: 2, isPart: true },
  },
  {
    qty: "0",
    raws: ["2 × 0"],
    ex: ["90", ""],
    cost: { mat: 0, ex: 90, tot: 90, unit: 0, q: 0, isPart: false },
  },
  {
    qty: "1",
    raws: ["2 × "],
    ex: [],
    cost: { mat: 0, ex: 0, tot: 0, unit: 0, q: 1, isPart: false },
  },
])("$qty made of $raws and $ex", ({ qty, raws, ex, cost }) => {
  const lines = raws.map((raw) => {
    const [q = "", c = ""] = raw.split(" × ");
    return { id: "", q, c };
  });
  expect(productionCost({ qty, raws: lines, ex: ex.map((a) => ({ l: "", a })) })).toEqual(cost);
});

test("the last purchase counts, each currency for itself", () => {
  const flour = item({
    m: [
      stockMove({ qi: 5, c: 3 }),
      stockMove({ qi: 5, c: 8, cc: "USD" }),
      stockMove({ qi: 5, c: 90, cc: "EGP" }),
      stockMove({ qi: 5 }),
      stockMove({ qo: 5, c: 95, cc: "EGP" }),
    ],
  });
  const costs = ["EGP", "USD", "KWD"].map((cur) => lastPurchaseCost(flour, cur));
  expect(costs).toEqual([90, 8, 0]);
  expect(lastPurchaseCost({ ...flour, m: flour.m.slice(0, 1) }, "USD")).toBe(3);
  expect(lastPurchaseCost(undefined, "EGP")).toBe(0);
});

test("an order follows the highest number", () => {
  const first = newProductionOrder([], "pr-1", 0);
  const third = { ...first, no: 3 };
  expect([first.no, newProductionOrder([first, third], "pr-4", 0).no]).toEqual([1, 4]);
});
