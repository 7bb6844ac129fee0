import { mainWarehouse } from "../records/settings.ts";
import type { StockItem, StockMove } from "../records/stock.ts";
import { baseCurrency } from "./currencies.ts";
import { groupBy } from "./groupBy.ts";
import type { NewId } from "./ids.ts";
import { findRecord, RecordIndex, replaceRecords } from "./recordIndex.ts";
import { nameKey, normalizeArabic } from "./textKeys.ts";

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
  /** Unit cost, kept on goods that come in. */
  c?: number | undefined;
  /** Currency of cost and sale price. */
  cc?: string | undefined;
  /** Warehouse id. */
  w?: string | undefined;
  /** In the base currency it becomes the sale price of an item that has none. */
  sp?: number | undefined;
}

const byName = new RecordIndex<StockItem>(nameKey);

/** The item that a line means: by its id, else by its name. */
export const findStockItem = (
  items: readonly StockItem[],
  id: string | undefined,
  name: string,
): StockItem | undefined => findRecord(items, id) ?? byName.find(items, normalizeArabic(name));

/** The list with the movements posted; `created` names the items made for a row, which stand at its end. */
export function postStockMoves(
  items: StockItem[],
  rows: readonly StockMoveInput[],
  newId: NewId,
): { items: StockItem[]; created: string[] } {
  const created = new Map<string, StockItem>();
  const prices = new Map<string, number>();
  const moves = rows.map((row) => {
    const key = normalizeArabic(row.name);
    let item = findStockItem(items, row.id, row.name) ?? created.get(key);
    if (!item) {
      item = newItem(row.name, newId);
      created.set(key, item);
    }
    if (row.sp && row.cc === baseCurrency && !item.sp && !prices.has(item.id))
      prices.set(item.id, row.sp);
    return { itemId: item.id, move: stockMove(row) };
  });
  const made = [...created.values()];
  return { items: appendMoves(items, moves, { made, prices }), created: made.map(({ id }) => id) };
}

export const newItem = (name: string, newId: NewId): StockItem => ({
  id: newId("i"),
  name: name.trim(),
  unit: "",
  m: [],
});

/**
 * Puts each movement behind those of its item; `made` are new items for the end of the list, `prices` new sale prices.
 * All other items stay the same objects.
 */
export function appendMoves(
  items: StockItem[],
  moves: readonly { itemId: string; move: StockMove }[],
  { made = [], prices }: { made?: StockItem[]; prices?: ReadonlyMap<string, number> } = {},
): StockItem[] {
  const added = groupBy(moves, ({ itemId }) => itemId);
  const withMoves = (item: StockItem): StockItem => {
    const sp = prices?.get(item.id);
    const m = [...item.m, ...(added.get(item.id) ?? []).map(({ move }) => move)];
    return { ...item, m, ...(sp !== undefined && { sp }) };
  };
  const known = [...added.keys()]
    .map((id) => findRecord(items, id))
    .filter((item) => item !== undefined);
  const next = replaceRecords(items, known.map(withMoves));
  byName.carry(items, next);
  return made.length > 0 ? [...next, ...made.map(withMoves)] : next;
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
