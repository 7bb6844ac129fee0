import type { StockItem, StockMove } from "../../core/records/stock.ts";
import { prepareFigures } from "../../core/values/prepareFigures.ts";

/** The stock movement that a line of a document caused. */
export const saleMoveId = (documentId: string, line: number) => `mv-${documentId}-${line}`;

/** Document id → the items that its lines moved, by the line's place. */
export type MovedItems = Map<string, (StockItem | undefined)[]>;

// Books of some years hold hundreds of thousands of movements: what changed is put right in the map of the list before.
let latest: { items: readonly StockItem[]; moved: MovedItems } = { items: [], moved: new Map() };

/** Which item a document's line moved. One map serves every screen that asks; one that has only grown stays the same. */
export function itemsOfSaleMoves(items: readonly StockItem[]): MovedItems {
  if (items === latest.items) return latest.moved;
  const isInPlace = latest.items.every((old, i) => old === items[i] || old.id === items[i]?.id);
  const before = isInPlace ? latest.items : [];
  const gone = before.flatMap((old, i) => goneMoves(old, items[i]!));
  let moved: MovedItems = isInPlace ? latest.moved : new Map();
  if (gone.length > 0) moved = new Map(moved);
  for (const { id } of gone) note(moved, id, undefined);
  for (const [i, item] of items.entries())
    if (item !== before[i]) for (const { id } of item.m) note(moved, id, item);
  latest = { items, moved };
  return moved;
}

/** Works the map out little by little, before a screen waits for it. Returns the way to stop. */
export function prepareItemsOfSaleMoves(items: readonly StockItem[], onDone: () => void) {
  const moved: MovedItems = new Map();
  const noteItem = (item: StockItem) => {
    for (const { id } of item.m) note(moved, id, item);
  };
  return prepareFigures(items, noteItem, () => {
    latest = { items, moved };
    onDone();
  });
}

function goneMoves(old: StockItem, item: StockItem): readonly StockMove[] {
  if (old === item || old.m.every((move, i) => move === item.m[i])) return [];
  const left = new Set(item.m);
  return old.m.filter((move) => !left.has(move));
}

function note(moved: MovedItems, moveId: string, item: StockItem | undefined): void {
  if (!moveId.startsWith("mv-")) return;
  const end = moveId.lastIndexOf("-");
  const line = Number(moveId.slice(end + 1));
  // Movements of ledger entries and weighings end in a long id.
  if (!(line < 10_000)) return;
  const documentId = moveId.slice(3, end);
  const items = moved.get(documentId);
  if (items) items[line] = item;
  else moved.set(documentId, Object.assign([], { [line]: item }));
}
