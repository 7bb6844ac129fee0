import type { StockItem } from "../../core/records/stock.ts";
import type { Books } from "../storeList.ts";
import { itemGoneText, type Posting, refuse } from "./posting.ts";

export interface ItemsEvent {
  /** Gives the same list when the item it wants to change is gone. */
  change: (items: StockItem[]) => StockItem[];
  log: string;
}

/** What the inventory's own screens do to the items: no account and no cash has a part in it. */
export function changeItems({ items }: Books, { change, log }: ItemsEvent): Posting {
  const next = change(items);
  return next === items ? refuse(itemGoneText) : { ok: true, changes: { items: next }, log };
}
