import type { StockItem } from "../../core/records/stock.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import { nameSearch } from "../itemIdentity.ts";
import { itemsByName } from "../stockItems.ts";

/** The first items by name that lie in the source and are not in the transfer yet. */
export function batchCandidates(
  items: readonly StockItem[],
  from: string,
  search: string,
  taken: ReadonlySet<string>,
  most = 8,
): StockItem[] {
  const isFound = nameSearch(search);
  const found: StockItem[] = [];
  for (const item of itemsByName(items)) {
    if (found.length === most) break;
    if (!taken.has(item.id) && warehouseStock(item, from) > 0 && isFound(item)) found.push(item);
  }
  return found;
}
