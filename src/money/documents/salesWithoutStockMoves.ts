import type { Document, DocumentLine } from "../../core/records/document.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { itemsOfSaleMoves, saleMoveId } from "./itemsOfSaleMoves.ts";

export interface SaleWithoutMoves {
  d: Document;
  /** The lines whose goods never left the stock, with their places. */
  miss: { l: DocumentLine; i: number }[];
}

export const salesWithoutStockMoves = rememberLast(
  (documents: readonly Document[], items: readonly StockItem[]): SaleWithoutMoves[] => {
    const moves = itemsOfSaleMoves(items);
    const found: SaleWithoutMoves[] = [];
    for (const d of documents) {
      if (d.kind !== "inv") continue;
      const miss = d.lines
        .map((l, i) => ({ l, i }))
        .filter(({ i }) => !moves.has(saleMoveId(d.id, i)));
      if (miss.length > 0) found.push({ d, miss });
    }
    return found;
  },
);
