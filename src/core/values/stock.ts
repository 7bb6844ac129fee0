import {
  inTransitWarehouse,
  mainWarehouse,
  type Settings,
  type Warehouse,
} from "../records/settings.ts";
import type { StockItem, StockMove } from "../records/stock.ts";
import { round3, round6 } from "./numbers.ts";
import { remember } from "./remember.ts";

// Weighed goods have three decimals: quantities are summed to six and rounded to three at the end.

export function movesWithBalances({ m }: StockItem): (StockMove & { s: number })[] {
  let sum = 0;
  return m.map((move) => ({ ...move, s: round3((sum = round6(sum + move.qi - move.qo))) }));
}

/** Warehouse id → what lies there. */
export const stockByWarehouse = remember<StockItem, Map<string, number>>(({ m }) => {
  const sums = new Map<string, number>();
  for (const { w = mainWarehouse.id, qi, qo } of m)
    sums.set(w, round6((sums.get(w) ?? 0) + qi - qo));
  return sums;
});

/** All warehouses together. */
export const itemStock = remember<StockItem, number>((item) => {
  let sum = 0;
  for (const stock of stockByWarehouse(item).values()) sum += stock;
  return round3(round6(sum));
});

/** At or under the level that the user set for the item. */
export const isLowStock = (item: StockItem) => (item.min ?? 0) > 0 && itemStock(item) <= item.min!;

export const warehouseStock = (item: StockItem, warehouseId: string) =>
  round3(stockByWarehouse(item).get(warehouseId) ?? 0);

/** The main warehouse and the user's own. */
export const warehouseList = (settings?: Pick<Settings, "wh"> | null): Warehouse[] => [
  mainWarehouse,
  ...(settings?.wh ?? []),
];

/** The program's own warehouses have a name in each language, the user's keep theirs. */
export const isOwnWarehouse = ({ id }: Pick<Warehouse, "id">) =>
  id !== mainWarehouse.id && id !== inTransitWarehouse.id;
