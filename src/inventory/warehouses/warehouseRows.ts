import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { round3, sumBy } from "../../core/values/numbers.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import { nameOrSectionSearch, nameSearch, searchedKey } from "../itemIdentity.ts";
import { itemsByKey } from "../stockItems.ts";
import { hasMovedIn } from "./warehouseSummary.ts";

/** "#" for a name without any. */
export const itemLetter = (item: StockItem) => ([...searchedKey(item)][0] ?? "#").toUpperCase();

/** The first letters of the items, in alphabetical order. */
export function lettersOf(items: readonly StockItem[]): string[] {
  const letters = new Set(items.map(itemLetter));
  return [...letters].sort((a, b) => a.localeCompare(b, "ar"));
}

/** The items of one warehouse by name. With `showsEmpty` also those that were there once. */
export function warehouseItems(
  items: readonly StockItem[],
  id: string,
  search: string,
  showsEmpty: boolean,
): StockItem[] {
  const isFound = nameSearch(search);
  return itemsByKey(items).filter(
    (item) =>
      (warehouseStock(item, id) !== 0 || (showsEmpty && hasMovedIn(item, id))) && isFound(item),
  );
}

/** What the given warehouses hold of an item. */
export const totalStock = (item: StockItem, warehouses: readonly Warehouse[]) =>
  round3(sumBy(warehouses, ({ id }) => warehouseStock(item, id)));

/** The items of all warehouses by name. With `showsEmpty` also those that ever moved. */
export function allWarehouseItems(
  items: readonly StockItem[],
  warehouses: readonly Warehouse[],
  search: string,
  showsEmpty: boolean,
): StockItem[] {
  const isFound = nameOrSectionSearch(search);
  return itemsByKey(items).filter(
    (item) =>
      (totalStock(item, warehouses) !== 0 || (showsEmpty && item.m.length > 0)) && isFound(item),
  );
}

export const byQuantity = (items: readonly StockItem[], id: string): StockItem[] =>
  [...items].sort((a, b) => warehouseStock(b, id) - warehouseStock(a, id));
