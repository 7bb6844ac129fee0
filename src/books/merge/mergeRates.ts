import type { StoredRecord } from "../../core/records/stored.ts";
import { parseDayMonth } from "../../core/values/dates.ts";
import { type IsOursNewer, sameList } from "./mergeRecords.ts";
import type { Times } from "./syncSnapshot.ts";

/** A rate has no id: its date stands for it, and an undated one only meets its equal. */
export const rateName = (rate: StoredRecord) =>
  `rates:${typeof rate.d === "string" && rate.d ? rate.d : JSON.stringify(rate)}`;

/**
 * One rate a date. The last one converts all money, so the order is that of time: what both sides have stands as it
 * stood, and between it the earlier date comes first. Dates alone would not do: they often have no year.
 */
export function mergeRates(
  ours: readonly StoredRecord[],
  theirs: readonly StoredRecord[],
  isOursNewer: IsOursNewer,
  changeTimes: Times,
): readonly StoredRecord[] {
  if (ours === theirs) return ours;
  const [own, other] = [byName(ours), byName(theirs)];
  const merged = new Map<string, StoredRecord>();
  const take = (name: string) => {
    const [mine, its] = [own.get(name), other.get(name)];
    merged.set(name, (mine && its ? (isOursNewer(name, mine, its) ? mine : its) : (mine ?? its))!);
  };
  const [left, right] = [[...own.keys()], [...other.keys()]];
  while (left.length > 0 || right.length > 0) {
    const [mine, its] = [left[0], right[0]];
    if (mine !== undefined && merged.has(mine)) left.shift();
    else if (its !== undefined && merged.has(its)) right.shift();
    else if (mine === undefined || its === undefined) take((mine ?? its)!);
    else if (other.has(mine) !== own.has(its)) take(other.has(mine) ? its : mine);
    else take(isEarlier(changeTimes, own.get(mine), other.get(its)) ? mine : its);
  }
  return sameList(asTyped([...merged.values()], changeTimes), ours);
}

/** Of two rates of one date the later one; it takes its own place. */
function byName(rates: readonly StoredRecord[]): Map<string, StoredRecord> {
  const named = new Map<string, StoredRecord>();
  for (const rate of rates) {
    named.delete(rateName(rate));
    named.set(rateName(rate), rate);
  }
  return named;
}

/**
 * Rates stand in the order in which they were typed; where that is not known, as in older texts, they keep their places.
 * The order in a shared file says nothing: devices of two versions would correct it for each other without end.
 */
export function asTyped(rates: readonly StoredRecord[], changeTimes: Times) {
  const isKnown = (rate: StoredRecord) => rateName(rate) in changeTimes;
  const named = [...byName(rates).values()];
  const typed = named
    .filter(isKnown)
    .sort((one, another) => (isEarlier(changeTimes, one, another) ? -1 : 1));
  return named.map((rate) => (isKnown(rate) ? typed.shift()! : rate));
}

/** Both devices must come to the same order: rates of one moment go by what they say. */
function isEarlier(
  changeTimes: Times,
  one: StoredRecord = {},
  another: StoredRecord = {},
): boolean {
  const timeOf = (rate: StoredRecord) =>
    changeTimes[rateName(rate)] ??
    parseDayMonth(typeof rate.d === "string" ? rate.d : "")?.getTime() ??
    0;
  const difference = timeOf(one) - timeOf(another);
  return difference === 0 ? rateName(one) < rateName(another) : difference < 0;
}
