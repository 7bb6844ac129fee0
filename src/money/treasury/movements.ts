import {
  type MovementFilter,
  movementDays,
  periodTest,
} from "../../core/movements/movementFilter.ts";
import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { dayNumber, ledgerDays } from "../../core/values/recordDays.ts";
import { remember } from "../../core/values/remember.ts";
import { boxLines, openingText } from "./cashBoxes.ts";

/** One entry of any box, with what lay in the box before and after it. */
export interface Movement {
  box: CashBox;
  entry: CashEntry;
  /** Place in the box. */
  index: number;
  /** Undefined when the date cannot be read. */
  day: number | undefined;
  before: number;
  after: number;
}

type Test = (entry: CashEntry, day: number | undefined) => boolean;

function movementsOf(boxes: readonly CashBox[], now: Date, isWanted: Test): Movement[] {
  const today = dayNumber(now);
  const found: Movement[] = [];
  for (const box of boxes) {
    const days = ledgerDays(box, today);
    for (const { entry, index, balance } of boxLines(box)) {
      const day = days[index];
      if (!isWanted(entry, day)) continue;
      const before = round2(balance - entry.inn + entry.out);
      found.push({ box, entry, index, day, before, after: balance });
    }
  }
  return found;
}

/** What the boxes saw today, in the order of the boxes. */
export function movementsToday(boxes: readonly CashBox[], now: Date): Movement[] {
  const today = dayNumber(now);
  return movementsOf(boxes, now, (_, day) => day === today);
}

/** Money in and out by currency, first seen first. */
export const sumsByCurrency = (movements: readonly Movement[]) =>
  new Map(
    [...groupBy(movements, ({ box }) => box.cur)].map(([cur, ofCurrency]) => [
      cur,
      {
        inn: round2(sumBy(ofCurrency, ({ entry }) => entry.inn)),
        out: round2(sumBy(ofCurrency, ({ entry }) => entry.out)),
      },
    ]),
  );

/** Opening, all that came in later, all that went out, and what is left. */
export const boxSummary = remember((box: CashBox) => {
  let [opening, inn, out] = [0, 0, 0];
  for (const entry of box.e) {
    inn += entry.inn;
    out += entry.out;
    if (entry.t === openingText) opening += entry.inn - entry.out;
  }
  return {
    opening: round2(opening),
    inn: round2(inn - Math.max(opening, 0)),
    out: round2(out),
    balance: cashBalance(box),
  };
});

/** The movements of a filter, newest first. */
export function reportMovements(
  boxes: readonly CashBox[],
  filter: MovementFilter,
  now: Date,
): Movement[] {
  const { place, direction } = filter;
  const isInPeriod = periodTest(filter, now);
  const isWanted: Test = ({ inn, out }, day) =>
    isInPeriod(day) && (direction === "in" ? inn > 0 : direction === "out" ? out > 0 : true);
  const chosen = place ? boxes.filter(({ id }) => id === place) : boxes;
  return movementsOf(chosen, now, isWanted).sort(
    (a, b) => (b.day ?? 0) - (a.day ?? 0) || b.index - a.index,
  );
}

export function searchMovements(movements: Movement[], search: string): Movement[] {
  const text = search.trim();
  return text
    ? movements.filter(
        ({ entry, box }) =>
          entry.t.includes(text) || box.name.includes(text) || entry.cat?.includes(text),
      )
    : movements;
}

/** What lay in the boxes of each currency before the period began. */
export function openingBalances(boxes: readonly CashBox[], filter: MovementFilter, now: Date) {
  const [first] = movementDays(filter, now);
  const today = dayNumber(now);
  const openings = new Map<string, number>();
  for (const box of boxes) {
    if (filter.place && box.id !== filter.place) continue;
    let opening = openings.get(box.cur) ?? 0;
    const days = ledgerDays(box, today);
    for (const [index, { inn, out }] of box.e.entries())
      if ((days[index] ?? Infinity) < first) opening = round2(opening + inn - out);
    openings.set(box.cur, opening);
  }
  return openings;
}
