import type { StoredRecord } from "../../core/records/stored.ts";
import { nameTable } from "../../core/values/nameTable.ts";
import { settledThingOf } from "../postings/settledLines.ts";
import { unusedAmong } from "../postings/unusedAmong.ts";
import { asTyped, mergeRates } from "./mergeRates.ts";
import {
  dropRemoved,
  ifUnused,
  type IsOursNewer,
  type MergeRule,
  mergeRecords,
  type OneWay,
} from "./mergeRecords.ts";
import { isInnerList } from "./recordChanges.ts";
import { holdsTheSame, reuseKnown, saysTheSame } from "./reuseKnown.ts";
import { areUntouched, mergeSettings, settingsMarks } from "./settingsParts.ts";
import type { SyncSnapshot, Times } from "./syncSnapshot.ts";
import { wholeEvents } from "./wholeEvents.ts";

/** By field of the snapshot. */
export type MergeRules = Readonly<
  Record<string, { merge: Exclude<MergeRule, "settings">; newest?: number; oneWay?: OneWay }>
>;

export interface Merge {
  snapshot: SyncSnapshot;
  /** Whether it holds anything that our side, or the other one, did not have. */
  isNewToUs: boolean;
  isNewToThem: boolean;
}

/**
 * Joins the books of two devices. Nothing that only one side has is lost unless the mark of its removal says so; of a
 * record that both changed, the version changed last counts. Our own records stay the same objects where nothing differs.
 * `isOursClean` saves the search of our own records for removed ones, when the last merge has done it.
 */
export function mergeSnapshots(
  ours: SyncSnapshot,
  incoming: SyncSnapshot,
  rules: MergeRules,
  isOursClean = false,
): Merge {
  const rates = asTyped(incoming.lists.rates ?? [], incoming.chg ?? {});
  const theirs = reuseKnown<SyncSnapshot>(
    { ...incoming, lists: { ...incoming.lists, rates } },
    ours,
  );
  const isOursNewer = newerSide(ours, theirs);
  const chg = mergeTimes(ours.chg ?? {}, theirs.chg ?? {});

  const records = Object.fromEntries(
    Object.entries(rules).map(([field, { merge, oneWay }]) => {
      const [own = [], other = []] = [ours.lists[field], theirs.lists[field]];
      if (merge === "dates") return [field, mergeRates(own, other, isOursNewer, chg)];
      return [field, mergeRecords(own, other, isOursNewer, merge, oneWay, ours.binned)];
    }),
  );
  const tomb = withUsed(mergeTimes(ours.tomb, theirs.tomb), records);
  const lists = Object.fromEntries(
    Object.entries(records).map(([field, list]) => {
      const own = ours.lists[field];
      // The log of what was done outlives what it speaks of.
      const isClean = field === "act" || (isOursClean && list === own && tomb === ours.tomb);
      const kept = isClean ? list : dropRemoved(list, tomb);
      const newest = rules[field]?.newest;
      return [field, newest && kept !== own ? newestOf(kept, newest) : kept];
    }),
  );
  const joined: SyncSnapshot = {
    lists,
    tomb,
    chg,
    mod: Math.max(ours.mod, theirs.mod),
    set: reuseKnown(
      mergeSettings(ours.set, theirs.set, newerSettings(ours, theirs, isOursNewer), tomb),
      ours.set,
    ),
  };
  // Also when nothing came: our own changes may bring back what another device did too.
  const snapshot = wholeEvents(joined, ours.lists, theirs.lists);
  return {
    snapshot,
    isNewToUs: differs(snapshot, ours),
    isNewToThem: differs(snapshot, theirs),
  };
}

/**
 * By the time of the record's own last change; where neither side knows one, by that of the whole books. After a clock
 * was ahead two changes can have the same time: then the record itself decides, for every device alike.
 */
function newerSide(ours: SyncSnapshot, theirs: SyncSnapshot): IsOursNewer {
  const areOursNewer = ours.mod >= theirs.mod;
  const [own, other] = [ours.chg, theirs.chg];
  if (!own || !other) return () => areOursNewer;
  // A line made from an older thing goes with that thing's version, unless it was changed by itself.
  const timeOf = (times: Times, id: string) =>
    times[id] ?? times[settledThingOf(id)?.thingId ?? ""] ?? 0;
  return (id, mine, its) => {
    let isKnown = false;
    for (const mark of settingsMarks(id)) {
      const [time, otherTime] = [timeOf(own, mark), timeOf(other, mark)];
      if (time !== otherTime) return time > otherTime;
      isKnown ||= time > 0;
    }
    if (isStopped(mine) !== isStopped(its)) return isStopped(its);
    return isKnown ? saysMore(mine as StoredRecord, its as StoredRecord) : areOursNewer;
  };
}

/** A user stopped by hand has a later time. Where the times are equal, only a merged file stopped him: he works on. */
const isStopped = (record: object) => "off" in record && record.off === true;

/** Settings that nobody ever made don't outweigh what somebody typed, however new the books around them are. */
function newerSettings(
  ours: SyncSnapshot,
  theirs: SyncSnapshot,
  isOursNewer: IsOursNewer,
): IsOursNewer {
  const wereMade = ({ chg = {}, set }: SyncSnapshot) => "set" in chg || !areUntouched(set);
  const isOwn = wereMade(ours);
  if (isOwn === wereMade(theirs)) return isOursNewer;
  return (id, mine, its) => (id === "set" ? isOwn : isOursNewer(id, mine, its));
}

/** Compares what both versions have first: a version that was joined with the other must not turn the answer. */
function saysMore(one: StoredRecord, other: StoredRecord): boolean {
  const fields = Object.keys({ ...one, ...other })
    .filter((field) => !isInnerList(field, one[field]) && !isInnerList(field, other[field]))
    .filter((field) => !saysTheSame(one[field], other[field]))
    .sort();
  const hasBoth = (field: string) => one[field] !== undefined && other[field] !== undefined;
  const field = fields.find(hasBoth) ?? fields[0] ?? "";
  const textOf = (value: unknown) => JSON.stringify(value) ?? "";
  return textOf(one[field]) > textOf(other[field]);
}

/** An account or box that went with its import comes back where another device wrote in it, or of it, meanwhile. */
function withUsed(tomb: Times, lists: SyncSnapshot["lists"]): Times {
  const { customers = [], cash = [], chq, due, deals, docs, wgh, asg } = lists;
  const unmade = [...customers, ...cash].filter(({ id = "" }) => tomb[id] === ifUnused);
  if (unmade.length === 0) return tomb;
  const naming = [chq, due, deals, docs, wgh, asg].map((list = []) => dropRemoved(list, tomb));
  const isUnused = unusedAmong(new Set(unmade.map(({ id = "" }) => id)), naming);
  const used = (unmade as { id: string; e: StoredRecord[] }[]).filter(
    (record) => dropRemoved(record.e, tomb).length > 0 || !isUnused(record),
  );
  return { ...tomb, ...Object.fromEntries(used.map(({ id }) => [id, -ifUnused])) };
}

/** The later time of each record. A return at the very moment of a removal counts more. */
export function mergeTimes(ours: Times, theirs: Times): Times {
  if (ours === theirs) return ours;
  const merged = nameTable<Record<string, number>>(ours);
  for (const [id, time] of Object.entries(theirs)) {
    const [size, known] = [Math.abs(time), Math.abs(merged[id] ?? 0)];
    if (size > known || (size === known && time < 0)) merged[id] = time;
  }
  return merged;
}

const newestOf = (records: readonly StoredRecord[], count: number) =>
  [...records].sort((one, other) => Number(one.t) - Number(other.t)).slice(-count);

/** The log counts by its length alone: full, it changes with every line, and goes along with the next real change. */
function differs(merged: SyncSnapshot, side: SyncSnapshot): boolean {
  const isSameList = (field: string) => {
    const [list = [], known = []] = [merged.lists[field], side.lists[field]];
    return field === "act" ? list.length === known.length : holdsTheSame(list, known);
  };
  return !(
    Object.keys(merged.lists).every(isSameList) &&
    saysTheSame(merged.tomb, side.tomb) &&
    saysTheSame(merged.chg ?? {}, side.chg ?? {}) &&
    saysTheSame(merged.set, side.set)
  );
}
