import { type MovementFilter, periodTest } from "../../core/movements/movementFilter.ts";
import { mainWarehouse } from "../../core/records/settings.ts";
import type { StockItem, StockMove } from "../../core/records/stock.ts";
import { dayNumber, ledgerDays } from "../../core/values/recordDays.ts";
import { rememberLast } from "../../core/values/remember.ts";

/** One movement of any item. */
export interface ItemMovement {
  item: StockItem;
  move: StockMove;
  /** Place among the movements of the item. */
  index: number;
  /** Undefined when the date cannot be read. */
  day: number | undefined;
}

export const movementsOn = rememberLast(
  (item: StockItem, today: number): readonly ItemMovement[] => {
    const days = ledgerDays({ e: item.m }, today);
    if (!days.includes(today)) return [];
    return item.m.flatMap((move, index) =>
      days[index] === today ? [{ item, move, index, day: today }] : [],
    );
  },
);

/** What moved today, the last item's last movement first. */
export function movementsToday(
  items: readonly StockItem[],
  now: Date,
  most: number,
): ItemMovement[] {
  const today = dayNumber(now);
  const found: ItemMovement[] = [];
  for (let i = items.length - 1; i >= 0 && found.length < most; i--)
    found.push(...[...movementsOn(items[i]!, today)].reverse());
  return found.slice(0, most);
}

/** The movements of a filter, newest first. */
export function reportMovements(
  items: readonly StockItem[],
  filter: MovementFilter,
  now: Date,
): ItemMovement[] {
  const { place, direction } = filter;
  const today = dayNumber(now);
  const isInPeriod = periodTest(filter, now);
  const found: ItemMovement[] = [];
  for (const item of items) {
    const days = ledgerDays({ e: item.m }, today);
    for (const [index, move] of item.m.entries()) {
      const { qi, qo, w = mainWarehouse.id } = move;
      if ((direction === "in" && qi <= 0) || (direction === "out" && qo <= 0)) continue;
      if (place && w !== place) continue;
      const day = days[index];
      if (isInPeriod(day)) found.push({ item, move, index, day });
    }
  }
  return found.sort((a, b) => (b.day ?? 0) - (a.day ?? 0) || b.index - a.index);
}

/** The first movements that hold the text, letters as written. */
export function searchMovements(
  movements: readonly ItemMovement[],
  search: string,
  most: number,
): ItemMovement[] {
  const text = search.trim();
  const found: ItemMovement[] = [];
  for (const movement of movements) {
    if (found.length === most) break;
    if (movement.item.name.includes(text) || movement.move.t.includes(text)) found.push(movement);
  }
  return found;
}
