import { tillWord } from "../../core/records/posSale.ts";
import { mainWarehouse, type Warehouse } from "../../core/records/settings.ts";
import type { StockItem, StockMove } from "../../core/records/stock.ts";
import { todayShort } from "../../core/values/dates.ts";
import { formatQuantity, readTypedNumber, round3 } from "../../core/values/numbers.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { stockByWarehouse, warehouseStock } from "../../core/values/stock.ts";
import { nameSearch } from "../itemIdentity.ts";
import { withMoves } from "../moves/stockMoves.ts";
import { itemsByName, moveTime } from "../stockItems.ts";

/** What was typed for an item, and what the books held then: what the till sells meanwhile changes no difference. */
export interface TypedCount {
  text: string;
  sys: number;
  /** When, ms. */
  at: number;
}

/** Item id → its count. */
export type Counts = Readonly<Record<string, TypedCount>>;

export interface CountDifference {
  itemId: string;
  counted: number;
  sys: number;
  /** What the shelf holds more than the books. */
  diff: number;
}

/** The items that lie in the warehouse or ever did, by name. */
export const countedItems = (
  items: readonly StockItem[],
  warehouseId: string,
  search: string,
): StockItem[] => {
  const holdsName = nameSearch(search);
  return itemsByName(items).filter(
    (item) => stockByWarehouse(item).has(warehouseId) && holdsName(item),
  );
};

/** The number on the shelf; undefined unless the whole text is one. */
export function readCount(text: string): number | undefined {
  const counted = readTypedNumber(text, { isWholeText: true });
  return counted >= 0 ? counted : undefined;
}

/** Only one that holds is recorded. */
export type CountState = "blank" | "unclear" | "outdated" | "holds";

export const countState = rememberLast(
  (count: TypedCount, item: StockItem, warehouseId: string, isOfToday: boolean): CountState => {
    const difference = countDifference(count);
    if (difference === undefined) return count.text.trim() ? "unclear" : "blank";
    const isLater = (move: StockMove) => moveTime(move) > count.at;
    const isRight = difference === 0;
    // Nothing was recorded, so nothing cleared it: once goods have come or gone, its number would pass for today's.
    if (isRight && !isOfToday && item.m.some(isLater)) return "blank";
    // What was entered or corrected since may have been so before the count, and its difference would correct the stock a
    // second time. Only what the till sold since still lay there.
    const changesNothing = (move: StockMove) =>
      isLater(move) && (isRight || move.t.startsWith(tillWord));
    const m = item.m.filter((move) => !changesNothing(move));
    return warehouseStock({ ...item, m }, warehouseId) === count.sys ? "holds" : "outdated";
  },
);

/** Undefined while nothing readable was typed. */
export function countDifference({
  text,
  sys,
}: Pick<TypedCount, "text" | "sys">): number | undefined {
  const counted = readCount(text);
  return counted === undefined ? undefined : round3(counted - sys);
}

/** Of the counts that stand in the list and still hold, those that differ from the books. */
export function countDifferences(
  counts: Counts,
  isCounted: (itemId: string) => boolean,
): CountDifference[] {
  return Object.entries(counts).flatMap(([itemId, count]) => {
    const diff = countDifference(count);
    const counted = readCount(count.text);
    return diff && counted !== undefined && isCounted(itemId)
      ? [{ itemId, counted, sys: count.sys, diff }]
      : [];
  });
}

/** Adds one adjustment to each item that differs; earlier movements stay as they are. */
export function recordStockTake(
  items: StockItem[],
  { id: warehouseId, name }: Pick<Warehouse, "id" | "name">,
  differences: readonly CountDifference[],
  { id, now }: { id: string; now: Date },
): StockItem[] {
  const ts = now.getTime();
  const adjusted = differences.flatMap(({ itemId, counted, sys, diff }) => {
    const item = findRecord(items, itemId);
    if (!item) return [];
    const move: StockMove = {
      id: `${id}-${itemId}`,
      ts,
      d: todayShort(now),
      t: `تسوية جرد في ${name}: العد ${formatQuantity(counted)} والرصيد ${formatQuantity(sys)}`,
      qi: Math.max(diff, 0),
      qo: Math.max(-diff, 0),
      ...(warehouseId !== mainWarehouse.id && { w: warehouseId }),
    };
    return [withMoves(item, [move], ts)];
  });
  return replaceRecords(items, adjusted);
}
