import { isEnglishUi } from "../core/language/language.ts";
import type { Change } from "../core/records/change.ts";
import type { StockItem, StockMove } from "../core/records/stock.ts";
import { recordDate } from "../core/values/dates.ts";
import { timeInId } from "../core/values/ids.ts";
import { keptOrder } from "../core/values/keptOrder.ts";
import { formatQuantity } from "../core/values/numbers.ts";
import { changeRecord } from "../core/values/recordIndex.ts";
import { searchedKey } from "./itemIdentity.ts";

export type ChangeItems = Change<StockItem[]>;

export const withItem = changeRecord<StockItem>;

export const itemsByName = keptOrder<StockItem>(({ name }) => name);
/** As an Arabic reader looks for them: "أ" beside "ا", "ة" beside "ه". */
export const itemsByKey = keptOrder<StockItem>(searchedKey);

/** A quantity with its unit, as one text; what is missing is told by a word. */
export const quantityText = (quantity: number, unit: string) =>
  [formatQuantity(Math.abs(quantity)), unit, quantity < 0 && shortWord].filter(Boolean).join(" ");

export const shortWord = "بالناقص";

/** When a movement was made, ms. Postings write no time stamp: theirs lies in the id. */
export const moveTime = (move: StockMove): number =>
  move.ts || timeInId(move.id) || recordDate(move)?.getTime() || 0;

/** The newest movement, from the end, that carries a purchase price as the caller understands it. */
export function lastCostMove(
  { m }: StockItem,
  hasCost: (move: StockMove) => boolean,
): StockMove | undefined {
  for (let i = m.length - 1; i >= 0; i--) if (hasCost(m[i]!)) return m[i];
  return undefined;
}

/** "by the bag"; English says the unit alone. */
export const byUnit = (unit: string) => (isEnglishUi ? unit : `بال${unit}`);
