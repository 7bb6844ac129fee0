import type { StockItem, StockMove } from "../../core/records/stock.ts";
import type { Books } from "../storeList.ts";
import { changeBinned } from "./binned.ts";
import { unusedAmong } from "./unusedAmong.ts";

type MoveChange = (move: StockMove) => StockMove | undefined;

/** "mv-doc-1-" begins the ids of all movements of a document, "mv-e-7" is the only one of its entry. */
export const isMoveOf = (idOrStart: string) => (id: string) =>
  idOrStart.endsWith("-") ? id.startsWith(idOrStart) : id === idOrStart;

/**
 * Changes the movements that an earlier posting wrote, or takes them back. Those of an item in the recycle bin are
 * changed there, for it may come back.
 */
export function changePostedMoves(
  { items, bin }: Books,
  idOrStart: string,
  change: MoveChange,
): Partial<Books> {
  const isPosted = isMoveOf(idOrStart);
  const changed = (move: StockMove) => (isPosted(move.id) ? change(move) : move);
  const withChanges = (item: StockItem): StockItem =>
    item.m.some(({ id }) => isPosted(id))
      ? { ...item, m: item.m.flatMap((move) => changed(move) ?? []) }
      : item;

  const next = items.map(withChanges);
  const inItems = changeBinned(bin, "item", (row) => {
    const it = withChanges(row.it);
    return it === row.it ? row : { it };
  });
  return {
    ...(next.some((item, i) => item !== items[i]) && { items: next }),
    bin: changeBinned(inItems, "move", (row) => {
      const m = changed(row.m);
      return m === row.m ? row : m && { ...row, m };
    }),
  };
}

/** Takes back the movements of a posting. Items that it created go too, unless they moved since or are in use. */
export function removeStockMoves(
  books: Books,
  idOrStart: string,
  createdIds: readonly string[] = [],
): Partial<Books> {
  const changes = changePostedMoves(books, idOrStart, () => undefined);
  const items = changes.items ?? books.items;
  // Typed anew, the goods would be another item: without their prices, and missing in the production orders.
  const isUnused = unusedAmong(new Set(createdIds), [books.priceLists, books.production]);
  const kept = items.filter((item) => item.m.length > 0 || !isUnused(item));
  return kept.length < items.length ? { ...changes, items: kept } : changes;
}
