import { expect, test } from "vitest";

import type { StockItem, StockMove } from "../records/stock.ts";
import { itemStock, movesWithBalances, warehouseList, warehouseStock } from "./stock.ts";

const move = (quantity: number, w?: string, id = "m"): StockMove => ({
  id,
  d: "",
  t: "",
  qi: Math.max(quantity, 0),
  qo: Math.max(-quantity, 0),
  ...(w && { w }),
});
const item = (id: string, ...m: StockMove[]): StockItem => ({ id, name: id, unit: "", m });

const times = (count: number, quantity: number) =>
  Array.from({ length: count }, () => move(quantity));

test.each([
  {
    name: "in two warehouses",
    moves: [move(10), move(-3, "w-1"), move(2, "main")],
    all: 9,
    main: 12,
    other: -3,
  },
  { name: "sold by weight", moves: [move(1), ...times(8, -0.125)], all: 0, main: 0, other: 0 },
  { name: "weighed in tonnes", moves: times(100, 12.345), all: 1234.5, main: 1234.5, other: 0 },
  { name: "to the kilo", moves: [move(8.2351)], all: 8.235, main: 8.235, other: 0 },
  { name: "without moves", moves: [], all: 0, main: 0, other: 0 },
])("stock $name", ({ moves, all, main, other }) => {
  const goods = item("i", ...moves);
  expect(itemStock(goods)).toBe(all);
  expect(movesWithBalances(goods).at(-1)?.s ?? 0).toBe(all);
  expect([warehouseStock(goods, "main"), warehouseStock(goods, "w-1")]).toEqual([main, other]);
});

test("the main warehouse stands first", () => {
  const own = { id: "w-1", name: "فرع" };
  expect(warehouseList({ wh: [own] }).map(({ id }) => id)).toEqual(["main", "w-1"]);
  expect(warehouseList(null)).toHaveLength(1);
});
