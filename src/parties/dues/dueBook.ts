import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { sumByCurrency } from "../../core/values/currencies.ts";
import { daysBetween } from "../../core/values/dates.ts";
import { dueDate } from "../../core/values/dues.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { remember } from "../../core/values/remember.ts";

export type DueView = Due["st"];
export type DueFilter = "all" | "late" | "today" | "week" | "in" | "out";

/** For a due without a readable date: after every real one. */
const undated = 9e15;

/** Where a due stands in time, ms. */
export const dueTime = remember((due: Due) => dueDate(due)?.getTime() ?? undated);

/** Closed, or paid without the due book. */
export const isPaid = ({ st, amt }: Due) => st === "d" || amt === 0;

/** Calendar days from `today` until the due; null without a date, and when nothing is left to wait for. */
export function daysLeft(due: Due, today: Date): number | null {
  const time = dueTime(due);
  return time === undated || isPaid(due) ? null : daysBetween(today, new Date(time));
}

/** The name that a row shows and a search finds. */
export const partyNameOf = (due: Due, parties: readonly Party[]) =>
  findRecord(parties, due.party)?.name ?? goneName;

export const goneName = "محذوف";

/** What the head of the book tells. */
export interface DueFigures {
  /** Per cent of all dues. */
  share: number;
  in: ReadonlyMap<string, number>;
  out: ReadonlyMap<string, number>;
  late: number;
  today: number;
  week: number;
}

export function dueFigures(dues: readonly Due[], today: Date): DueFigures {
  const pending = dues.filter((due) => !isPaid(due));
  const sums = (dir: Due["dir"]) =>
    sumByCurrency(
      pending.filter((due) => due.dir === dir),
      ({ cur, amt }) => ({ cur, amount: amt }),
    );
  const figures = { in: sums("in"), out: sums("out"), late: 0, today: 0, week: 0 };
  for (const due of pending) {
    const days = daysLeft(due, today);
    if (days === null) continue;
    if (days < 0) figures.late++;
    else if (days === 0) figures.today++;
    else if (days <= 7) figures.week++;
  }
  const { length } = dues;
  return { ...figures, share: length && Math.round(((length - pending.length) / length) * 100) };
}

/** Pending ones from the earliest on, done ones from the latest back. */
export const orderedDues = (dues: readonly Due[], view: DueView) =>
  dues
    .filter(({ st }) => st === view)
    .sort((a, b) => (view === "p" ? dueTime(a) - dueTime(b) : dueTime(b) - dueTime(a)));

export interface DueQuery {
  filter: DueFilter;
  search: string;
}

/** The search looks in the shown name and the note. */
export function selectedDues(
  dues: readonly Due[],
  parties: readonly Party[],
  { filter, search }: DueQuery,
  today: Date,
): readonly Due[] {
  const wanted = search.trim();
  if (filter === "all" && !wanted) return dues;
  return dues.filter(
    (due) =>
      passes(due, filter, today) &&
      (!wanted || due.note.includes(wanted) || partyNameOf(due, parties).includes(wanted)),
  );
}

function passes(due: Due, filter: DueFilter, today: Date): boolean {
  if (filter === "all") return true;
  if (filter === "in" || filter === "out") return due.dir === filter;
  const days = daysLeft(due, today);
  if (days === null) return false;
  if (filter === "late") return days < 0;
  return filter === "today" ? days === 0 : days >= 0 && days <= 7;
}
