import type { Document, DocumentLine } from "../../core/records/document.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { itemsOfSaleMoves } from "./itemsOfSaleMoves.ts";

export interface SaleWithoutMoves {
  d: Document;
  /** The lines whose goods never left the stock, with their places. */
  miss: { l: DocumentLine; i: number }[];
}

export const salesWithoutStockMoves = rememberLast(
  (documents: readonly Document[], items: readonly StockItem[]): SaleWithoutMoves[] => {
    const moved = itemsOfSaleMoves(items);
    const found: SaleWithoutMoves[] = [];
    for (const d of documents) {
      if (d.kind !== "inv") continue;
      const ofSale = moved.get(d.id);
      if (d.lines.every((_, i) => ofSale?.[i])) continue;
      found.push({ d, miss: d.lines.map((l, i) => ({ l, i })).filter(({ i }) => !ofSale?.[i]) });
    }
    return found;
  },
);
