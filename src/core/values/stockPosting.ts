import { mainWarehouse } from "../records/settings.ts";
import type { StockItem, StockMove } from "../records/stock.ts";
import type { NewId } from "./ids.ts";
import { remember } from "./remember.ts";
import { normalizeArabic } from "./textKeys.ts";

/** One movement to post. The item is found by `id`, else by `name`; a name that no item has makes a new one. */
export interface StockMoveInput {
  id?: string | undefined;
  name: string;
  /** Id of the movement. */
  mid: string;
  d: string;
  t: string;
  qi: number;
  qo: number;
  /** Unit cost and its currency, kept on goods that come in. */
  c?: number | undefined;
  cc?: string | undefined;
  /** Warehouse id. */
  w?: string | undefined;
  /** Becomes the sale price of an item that has none. */
  sp?: number | undefined;
}

/** The list with the movements posted; `created` names the items made for a row, which stand at its end. */
export function postStockMoves(
  items: readonly StockItem[],
  rows: readonly StockMoveInput[],
  newId: NewId,
): { items: StockItem[]; created: string[] } {
  const { byId, byName } = findItems(items, rows);
  const created: StockItem[] = [];
  const prices = new Map<string, number>();
  const moves = rows.map((row) => {
    const key = normalizeArabic(row.name);
    let item = (row.id && byId.get(row.id)) || byName.get(key);
    if (!item) {
      item = newItem(row.name, newId);
      created.push(item);
      byName.set(key, item);
    }
    if (row.sp && !item.sp && !prices.has(item.id)) prices.set(item.id, row.sp);
    return { itemId: item.id, move: stockMove(row) };
  });
  return {
    items: appendMoves([...items, ...created], moves, prices),
    created: created.map(({ id }) => id),
  };
}

export const newItem = (name: string, newId: NewId): StockItem => ({
  id: newId("i"),
  name: name.trim(),
  unit: "",
  m: [],
});

/** Puts each movement behind those of its item, and the new sale prices. All other items stay the same objects. */
export function appendMoves(
  items: StockItem[],
  moves: readonly { itemId: string; move: StockMove }[],
  prices: ReadonlyMap<string, number> = new Map(),
): StockItem[] {
  const added = new Map<string, StockMove[]>();
  for (const { itemId, move } of moves) {
    const ofItem = added.get(itemId);
    if (ofItem) ofItem.push(move);
    else added.set(itemId, [move]);
  }
  return items.map((item) => {
    const ofItem = added.get(item.id);
    if (!ofItem) return item;
    const sp = prices.get(item.id);
    return { ...item, m: [...item.m, ...ofItem], ...(sp !== undefined && { sp }) };
  });
}

const nameKey = remember<StockItem, string>(({ name }) => normalizeArabic(name));

/** The items that the rows speak of, in one walk each; of two with the same name the first. */
function findItems(items: readonly StockItem[], rows: readonly StockMoveInput[]) {
  const ids = new Set(rows.map(({ id }) => id));
  const byId = new Map<string, StockItem>();
  for (const item of items) if (ids.has(item.id)) byId.set(item.id, item);

  const unknown = rows.filter(({ id }) => !id || !byId.has(id));
  const names = new Set(unknown.map(({ name }) => normalizeArabic(name)));
  const byName = new Map<string, StockItem>();
  if (names.size > 0)
    for (const item of items) {
      const key = nameKey(item);
      if (names.has(key) && !byName.has(key)) byName.set(key, item);
    }
  return { byId, byName };
}

function stockMove({ mid, d, t, qi, qo, c, cc, w }: StockMoveInput): StockMove {
  const move: StockMove = { id: mid, d, t, qi, qo };
  if (qi > 0 && c) {
    move.c = c;
    if (cc) move.cc = cc;
  }
  if (w && w !== mainWarehouse.id) move.w = w;
  return move;
}
