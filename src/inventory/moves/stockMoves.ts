import { mainWarehouse } from "../../core/records/settings.ts";
import type { StockItem, StockMove } from "../../core/records/stock.ts";
import { dateToCorrect, todayShort } from "../../core/values/dates.ts";
import type { NewId } from "../../core/values/ids.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { otherSideOf } from "../../core/values/transferSides.ts";

export type Direction = "in" | "out";

/** A movement that is being typed. */
export interface ManualMoveForm {
  w: string;
  dir: Direction;
  d: string;
  t: string;
  q: string;
  /** Unit price and its currency, on goods that come in. */
  c: string;
  cc: string;
}

const inWarehouse = (id: string) => (id === mainWarehouse.id ? {} : { w: id });

export function manualMove(form: ManualMoveForm, now: number, newId: NewId): StockMove {
  const quantity = typedAmount(form.q);
  const cost = typedAmount(form.c);
  const isIn = form.dir === "in";
  return {
    id: newId("m"),
    ts: now,
    d: form.d.trim(),
    t: form.t.trim(),
    qi: isIn ? quantity : 0,
    qo: isIn ? 0 : quantity,
    ...(isIn && cost > 0 && { c: cost, cc: form.cc }),
    ...inWarehouse(form.w),
  };
}

export const withMoves = (
  item: StockItem,
  moves: readonly StockMove[],
  now: number,
): StockItem => ({
  ...item,
  ts: now,
  m: [...item.m, ...moves],
});

export interface MoveEditForm {
  id: string;
  d: string;
  t: string;
  q: string;
  dir: Direction;
}

export const moveEditForm = (move: StockMove): MoveEditForm => ({
  id: move.id,
  d: dateToCorrect(move),
  t: move.t,
  q: `${move.qi || move.qo}`,
  dir: move.qi === 0 ? "out" : "in",
});

/** Direction, cost and warehouse stay as they were; both sides of a transfer say the same. */
export function withEditedMove(item: StockItem, form: MoveEditForm, now: number): StockItem {
  const quantity = typedAmount(form.q);
  const sides = form.dir === "in" ? { qi: quantity, qo: 0 } : { qi: 0, qo: quantity };
  const edited = { d: form.d.trim(), t: form.t.trim(), ts: now, ...sides };
  const otherSide = { ...edited, qi: sides.qo, qo: sides.qi };
  const otherId = otherSideOf(form.id);
  return {
    ...item,
    ts: now,
    m: item.m.map((move) =>
      move.id === form.id
        ? { ...move, ...edited }
        : move.id === otherId
          ? { ...move, ...otherSide }
          : move,
    ),
  };
}

/** Goods that only changed their place go with both movements: one alone would make goods out of nothing. */
export const withoutMove = (item: StockItem, moveId: string): StockItem => ({
  ...item,
  m: item.m.filter(({ id }) => id !== moveId && id !== otherSideOf(moveId)),
});

/** Purchase suggestions leave out movements that begin so: goods that only changed their place were not sold. */
export const transferTexts = {
  between: (from: string, to: string) => `نقل بين المخازن: من ${from} إلى ${to}`,
  sending: (from: string, to: string) => `إرسال (في الطريق): من ${from} إلى ${to}`,
  receiving: (to: string) => `استلام من الطريق: إلى ${to}`,
};

export interface StockTransfer {
  /** Warehouse ids. */
  from: string;
  to: string;
  text: string;
  lines: readonly { itemId: string; quantity: number }[];
  /** Many items at once: their ids tell them apart. */
  isBatch?: boolean;
}

/**
 * Takes goods out of one warehouse and puts them into another. Each item gets two movements that share time, text and
 * the beginning of their ids; of several items each has its own.
 */
export function transferStock(
  items: StockItem[],
  { from, to, text, lines, isBatch }: StockTransfer,
  now: Date,
  newId: NewId,
): StockItem[] {
  const transferId = newId("tr");
  const shared = { ts: now.getTime(), d: todayShort(now), t: text };
  const moved = lines.flatMap(({ itemId, quantity }) => {
    const item = findRecord(items, itemId);
    if (!item) return [];
    const id = isBatch ? `${transferId}-${itemId}` : transferId;
    const pair = [
      { id: `${id}-o`, ...shared, qi: 0, qo: quantity, ...inWarehouse(from) },
      { id: `${id}-i`, ...shared, qi: quantity, qo: 0, ...inWarehouse(to) },
    ];
    return [withMoves(item, pair, shared.ts)];
  });
  return replaceRecords(items, moved);
}
