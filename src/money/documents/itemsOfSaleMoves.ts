import type { StockItem } from "../../core/records/stock.ts";
import { remember } from "../../core/values/remember.ts";

/** The stock movement that a line of a document caused. */
export const saleMoveId = (documentId: string, line: number) => `mv-${documentId}-${line}`;

/** Which item a document's line moved, by the movement's id. One map serves every screen that asks. */
export const itemsOfSaleMoves = remember((items: readonly StockItem[]) => {
  const found = new Map<string, StockItem>();
  for (const item of items)
    for (const { id } of item.m) if (id.startsWith("mv-")) found.set(id, item);
  return found;
});
