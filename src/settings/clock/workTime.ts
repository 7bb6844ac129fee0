import { isRecord } from "../../core/records/complete.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { addDays, isoDate } from "../../core/values/dates.ts";

const usageKey = "acct.usg.v1";

/** Working time in seconds: all of it, and by day ("2026-03-05"). */
export interface UsageRecord {
  t: number;
  d: Record<string, number>;
}

export function readUsage(): UsageRecord {
  try {
    const stored: unknown = JSON.parse(localStore.get(usageKey) ?? "null");
    if (isRecord(stored) && isRecord(stored.d))
      return { t: Number(stored.t) || 0, d: stored.d as UsageRecord["d"] };
  } catch {
    // A damaged count begins anew.
  }
  return { t: 0, d: {} };
}

/** Only so many days are kept one by one. */
const keptDays = 400;

/** Adds seconds to a day. What falls out of the kept days goes on counting in the total. */
export function withWorkTime({ t, d }: UsageRecord, day: string, seconds: number): UsageRecord {
  const days = { ...d, [day]: (Number(d[day]) || 0) + seconds };
  let total = t;
  for (const old of Object.keys(days).sort().slice(0, -keptDays)) {
    total += Number(days[old]) || 0;
    delete days[old];
  }
  return { t: total, d: days };
}

export const keepUsage = (usage: UsageRecord) => localStore.set(usageKey, JSON.stringify(usage));

/** Seconds of the day, its week and its month, and of all time. */
export function usageTotals({ t, d }: UsageRecord, date: Date, weekStart = 6) {
  const today = isoDate(date);
  const week = isoDate(addDays(date, -((date.getDay() - weekStart + 7) % 7)));
  const sumOf = (belongs: (day: string) => boolean) =>
    Object.entries(d).reduce(
      (sum, [day, seconds]) => (belongs(day) ? sum + (Number(seconds) || 0) : sum),
      0,
    );
  return {
    day: Number(d[today]) || 0,
    wk: sumOf((day) => day >= week),
    mo: sumOf((day) => day.startsWith(today.slice(0, 7))),
    all: t + sumOf(() => true),
  };
}

/** 2 س 5 د */
export function formatWorkTime(seconds: number): string {
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  return hours > 0 ? `${hours} س ${minutes % 60} د` : `${minutes} د`;
}
