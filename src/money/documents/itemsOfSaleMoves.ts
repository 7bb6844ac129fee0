import type { StockItem } from "../../core/records/stock.ts";
import { prepareFigures } from "../../core/values/prepareFigures.ts";

/** The stock movement that a line of a document caused. */
export const saleMoveId = (documentId: string, line: number) => `mv-${documentId}-${line}`;

/** Document id → the items that its lines moved, by the line's place. */
export type MovedItems = Map<string, (StockItem | undefined)[]>;

// Books of some years hold hundreds of thousands of movements: a posting adds its own to those of the list before.
let latest: { items: readonly StockItem[]; moved: MovedItems } = { items: [], moved: new Map() };

/** Which item a document's line moved. One map serves every screen that asks. */
export function itemsOfSaleMoves(items: readonly StockItem[]): MovedItems {
  if (items === latest.items) return latest.moved;
  const changed = grownItems(latest.items, items);
  const moved: MovedItems = changed ? latest.moved : new Map();
  for (const item of changed ?? items) for (const { id } of item.m) note(moved, id, item);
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

/** The new and changed items; nothing when anything was taken away, for then the map has to be made anew. */
function grownItems(before: readonly StockItem[], now: readonly StockItem[]) {
  const changed: StockItem[] = [];
  for (const [i, item] of now.entries()) {
    const old = before[i];
    if (old === item) continue;
    if (old && !(old.id === item.id && old.m.every((move, at) => move === item.m[at])))
      return undefined;
    changed.push(item);
  }
  return now.length < before.length ? undefined : changed;
}

function note(moved: MovedItems, moveId: string, item: StockItem): void {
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
