import type { Document, DocumentLine } from "../../core/records/document.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { prepareFigures } from "../../core/values/prepareFigures.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { itemsOfSaleMoves, type MovedItems, prepareItemsOfSaleMoves } from "./itemsOfSaleMoves.ts";

export interface SaleWithoutMoves {
  d: Document;
  /** The lines whose goods never left the stock, with their places. */
  miss: { l: DocumentLine; i: number }[];
}

interface Search {
  documents: readonly Document[];
  moved: MovedItems;
  found: SaleWithoutMoves[];
}

let latest: Search = { documents: [], moved: new Map(), found: [] };

export const salesWithoutStockMoves = rememberLast(
  (documents: readonly Document[], items: readonly StockItem[]): SaleWithoutMoves[] => {
    const search = { documents, moved: itemsOfSaleMoves(items), found: [] };
    // A map that has only grown leaves whole sales whole: new ones are looked at, and those that lacked something.
    const known = search.moved === latest.moved ? latest.documents : [];
    const open = new Set(latest.found.map(({ d }) => d));
    for (let i = 0; i < documents.length; i++)
      if (documents[i] !== known[i] || open.has(documents[i]!)) look(documents[i]!, search);
    latest = search;
    return search.found;
  },
);

/** Looks at all sales little by little, before a screen waits for it. Returns the way to stop. */
export function prepareSalesWithoutStockMoves(
  documents: readonly Document[],
  items: readonly StockItem[],
  onDone: () => void,
): () => void {
  let stop = prepareItemsOfSaleMoves(items, () => {
    const search = { documents, moved: itemsOfSaleMoves(items), found: [] };
    const lookAt = (document: Document) => look(document, search);
    stop = prepareFigures(documents, lookAt, () => {
      latest = search;
      onDone();
    });
  });
  return () => stop();
}

function look(d: Document, { moved, found }: Search): void {
  if (d.kind !== "inv") return;
  const ofSale = moved.get(d.id);
  if (d.lines.every((_, i) => ofSale?.[i])) return;
  found.push({ d, miss: d.lines.map((l, i) => ({ l, i })).filter(({ i }) => !ofSale?.[i]) });
}
