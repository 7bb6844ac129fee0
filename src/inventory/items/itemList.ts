import type { StockItem } from "../../core/records/stock.ts";
import { remember } from "../../core/values/remember.ts";
import { itemStock, warehouseStock } from "../../core/values/stock.ts";
import { uniqueValues } from "../../core/values/textKeys.ts";
import { nameSearch } from "../itemIdentity.ts";
import { itemsByName, moveTime } from "../stockItems.ts";
import { inSection, type SectionChoice } from "./sectionChoice.ts";

export type StockStatus = "ok" | "low" | "out";

export const stockStatus = ({ min }: StockItem, quantity: number): StockStatus =>
  quantity <= 0 ? "out" : min && quantity <= min ? "low" : "ok";

export interface ItemListFilter {
  st: "all" | StockStatus;
  /** Unit, "" for all. */
  u: string;
  /** Warehouse id, "" for all together. */
  w: string;
  /** By name, the largest or smallest stock first, or the last that moved first. */
  o: "n" | "hi" | "lo" | "new";
}

export const noFilter: ItemListFilter = { st: "all", u: "", w: "", o: "n" };

export const activeFilters = ({ st, u, w, o }: ItemListFilter) =>
  [st !== "all", u, w, o !== "n"].filter(Boolean).length;

/** What lies in a warehouse, or in all. */
export const quantityIn = (item: StockItem, warehouseId: string) =>
  warehouseId ? warehouseStock(item, warehouseId) : itemStock(item);

/** The items of a section by name, before any search. */
export const baseItems = (items: readonly StockItem[], section: SectionChoice) =>
  section === "all" ? itemsByName(items) : itemsByName(items).filter(inSection(section));

export function statusCounts(
  items: readonly StockItem[],
  warehouseId: string,
): Record<ItemListFilter["st"], number> {
  const counts = { all: items.length, ok: 0, low: 0, out: 0 };
  for (const item of items) counts[stockStatus(item, quantityIn(item, warehouseId))]++;
  return counts;
}

/** First seen first. */
export const unitsOf = (items: readonly StockItem[]) => uniqueValues(items.map(({ unit }) => unit));

/** The last change of an item, or of what it has in stock. */
export const lastChange = remember<StockItem, number>((item) =>
  item.m.reduce((latest, move) => Math.max(latest, moveTime(move)), item.ts ?? 0),
);

/** The rows of the item list; `items` are those of the section, by name. */
export function filterItems(
  items: readonly StockItem[],
  search: string,
  { st, u, w, o }: ItemListFilter,
): readonly StockItem[] {
  const code = search.trim();
  const hasName = nameSearch(search);
  const found = items.filter(
    (item) =>
      (hasName(item) || item.bc?.includes(code)) &&
      (!u || item.unit === u) &&
      (st === "all" || stockStatus(item, quantityIn(item, w)) === st),
  );
  if (o === "n") return found;
  const rank = {
    hi: (item: StockItem) => -quantityIn(item, w),
    lo: (item: StockItem) => quantityIn(item, w),
    new: (item: StockItem) => -lastChange(item),
  }[o];
  return found.sort((a, b) => rank(a) - rank(b));
}
