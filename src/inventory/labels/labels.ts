import type { StockItem } from "../../core/records/stock.ts";
import { readTypedNumber } from "../../core/values/numbers.ts";
import { nameSearch } from "../itemIdentity.ts";

/** Item id → how many labels. */
export type LabelCounts = Readonly<Record<string, number>>;

const mostLabels = 200;

/** A label needs a barcode, and blocked goods are not sold. */
export const labelledItems = (items: readonly StockItem[]) =>
  items.filter(({ bc, blk }) => bc && !blk);

/** By name or barcode, and the first ones alone: nobody scrolls through thousands. */
export function findLabelled(
  items: readonly StockItem[],
  search: string,
  most: number,
): StockItem[] {
  const text = search.trim();
  const holdsName = nameSearch(text);
  const found: StockItem[] = [];
  for (const item of items) {
    if (found.length === most) break;
    if (holdsName(item) || item.bc?.includes(text)) found.push(item);
  }
  return found;
}

/** Whole labels, 0 to 200. */
export const readLabelCount = (text: string) =>
  limitLabels(Math.floor(readTypedNumber(text, { isWholeText: true }) || 0));

export const limitLabels = (count: number) => Math.min(Math.max(count, 0), mostLabels);

/** Every label of the sheet, item after item, whatever a search shows. */
export const labelRun = (items: readonly StockItem[], counts: LabelCounts): StockItem[] =>
  items.flatMap((item) => Array.from({ length: counts[item.id] ?? 0 }, () => item));
