import { langPrefs } from "../../core/language/language.ts";
import { translateFor } from "../../core/language/translate.ts";
import { mainWarehouse, type Warehouse } from "../../core/records/settings.ts";
import type { StockItem, StockMove } from "../../core/records/stock.ts";
import { remember, rememberLast } from "../../core/values/remember.ts";
import { stockByWarehouse, warehouseStock } from "../../core/values/stock.ts";
import { lastCostMove, moveTime } from "../stockItems.ts";

export interface WarehouseSummary {
  /** Items of which something lies there. */
  count: number;
  /** What they cost when they were last bought, by currency, first seen first. */
  value: ReadonlyMap<string, number>;
  /** Time of the latest movement, 0 without one. */
  last: number;
}

const empty: WarehouseSummary = { count: 0, value: new Map(), last: 0 };

const unitCost = remember<StockItem, StockMove | undefined>((item) =>
  lastCostMove(item, ({ c = 0, qi }) => c > 0 && qi > 0),
);

/** Warehouse id → time of the item's latest movement there. */
const lastMoves = remember<StockItem, ReadonlyMap<string, number>>(({ m }) => {
  const times = new Map<string, number>();
  for (const move of m) {
    const { w = mainWarehouse.id } = move;
    times.set(w, Math.max(times.get(w) ?? 0, moveTime(move)));
  }
  return times;
});

const summaries = remember<readonly StockItem[], ReadonlyMap<string, WarehouseSummary>>((items) => {
  const all = new Map<string, { count: number; value: Map<string, number>; last: number }>();
  for (const item of items)
    for (const [id, time] of lastMoves(item)) {
      let summary = all.get(id);
      if (!summary) all.set(id, (summary = { count: 0, value: new Map(), last: 0 }));
      summary.last = Math.max(summary.last, time);
      const stock = warehouseStock(item, id);
      if (stock <= 0) continue;
      summary.count++;
      const { c = 0, cc = "EGP" } = unitCost(item) ?? {};
      if (c > 0) summary.value.set(cc, (summary.value.get(cc) ?? 0) + stock * c);
    }
  return all;
});

export const warehouseSummary = (items: readonly StockItem[], id: string): WarehouseSummary =>
  summaries(items).get(id) ?? empty;

/**
 * With those that only movements still name, as after a synchronisation: as long as goods lie there, the sums of the
 * warehouses would not agree with the stock.
 */
export const withLostWarehouses = rememberLast(
  (warehouses: readonly Warehouse[], items: readonly StockItem[]): readonly Warehouse[] => {
    const known = new Set(warehouses.map(({ id }) => id));
    const lost = new Set<string>();
    for (const item of items)
      for (const [id, stock] of stockByWarehouse(item))
        if (stock !== 0 && !known.has(id)) lost.add(id);
    return lost.size > 0 ? [...warehouses, ...[...lost].map(lostWarehouse)] : warehouses;
  },
);

const lostWarehouse = (id: string): Warehouse => ({
  id,
  // Names of warehouses are left alone by the translator.
  name: translateFor(langPrefs.app, "مخزن مش في القائمة"),
});

/** Whether any movement lies there: such a warehouse stays. */
export const isWarehouseInUse = (items: readonly StockItem[], id: string) =>
  summaries(items).has(id);

export const hasMovedIn = (item: StockItem, id: string) => stockByWarehouse(item).has(id);

/** The value of all warehouses together. */
export function totalValue(
  items: readonly StockItem[],
  warehouses: readonly Warehouse[],
): ReadonlyMap<string, number> {
  const total = new Map<string, number>();
  for (const { id } of warehouses)
    for (const [cur, amount] of warehouseSummary(items, id).value)
      total.set(cur, (total.get(cur) ?? 0) + amount);
  return total;
}

/** Those with goods first, the fullest leading. */
export const sortedWarehouses = (
  items: readonly StockItem[],
  warehouses: readonly Warehouse[],
): Warehouse[] =>
  [...warehouses].sort(
    (a, b) => warehouseSummary(items, b.id).count - warehouseSummary(items, a.id).count,
  );

/** Where most of an item lies; on a tie the earlier one. */
export const fullestWarehouse = (item: StockItem, warehouses: readonly Warehouse[]): Warehouse =>
  warehouses.reduce((fullest, next) =>
    warehouseStock(item, next.id) > warehouseStock(item, fullest.id) ? next : fullest,
  );

/** An id that is gone, as after a synchronisation, reads as the main warehouse. */
export const warehouseName = (warehouses: readonly Warehouse[], id: string = mainWarehouse.id) =>
  (warehouses.find((warehouse) => warehouse.id === id) ?? mainWarehouse).name;
