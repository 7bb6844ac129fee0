import type { ChangeTime, SyncMeta } from "../../core/records/backup.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { remember } from "../../core/values/remember.ts";
import { ifUnused } from "./mergeRecords.ts";
import type { RecordChanges } from "./recordChanges.ts";
import type { SyncSnapshot, Times } from "./syncSnapshot.ts";

/** What the devices tell each other about their changes, besides the records themselves. */
export interface ChangeMarks extends Pick<SyncMeta, "mod" | "tomb"> {
  times: ChangeTime[];
}

/**
 * The marks after a change: what went is marked as removed, what came back as alive, what was edited with its time.
 * Every new time is later than all that this device has seen, so that a clock that runs ahead elsewhere can't undo it.
 */
export function markChanges(
  { mod, tomb, times }: ChangeMarks,
  { gone, come, edited, undone, unmade }: RecordChanges,
  now: number,
): ChangeMarks {
  const time = Math.max(now, mod + 2);
  const marks = [
    ...[...gone].filter((id) => !come.has(id)).map((id) => [id, time]),
    // Before the record that held it: what bears the same time only went along with that, and comes back with it.
    ...[...undone].filter((id) => !come.has(id)).map((id) => [id, time - 1]),
    // Beside an older mark it would count for nothing.
    ...[...unmade].map((id) => [id, tomb[id] ? time : ifUnused]),
    ...[...come]
      .filter((id) => (tomb[id] ?? 0) > 0)
      .map((id) => [id, -Math.max(time, tomb[id]! + 1)]),
  ];
  return {
    mod: time,
    tomb: marks.length > 0 ? { ...tomb, ...(Object.fromEntries(marks) as Times) } : tomb,
    times: stamp(times, [...edited], time),
  };
}

function stamp(times: ChangeTime[], ids: readonly string[], t: number): ChangeTime[] {
  const stamped = ids.map((id) => ({ id, t }));
  const added = stamped.filter(({ id }) => !findRecord(times, id));
  const replaced = replaceRecords(times, stamped);
  return added.length > 0 ? [...replaced, ...added] : replaced;
}

export const timesById = remember<ChangeTime[], Times>((times) =>
  Object.fromEntries(times.map(({ id, t }) => [id, t])),
);

/** Times of a text from outside can't lie ahead of all that is known here, and win for ever. */
export const capTimes = (times: Times, latest: number): Times =>
  Object.fromEntries(
    Object.entries(times).map(([id, time]) => [
      id,
      Math.sign(time) * Math.min(Math.abs(time), latest),
    ]),
  );

/** The time of a device that takes over a merge: not before anything in it. */
export const timeAfter = ({ mod, tomb, chg = {} }: SyncSnapshot, now: number): number =>
  [...Object.values(tomb), ...Object.values(chg)].reduce(
    (latest, time) => Math.max(latest, Math.abs(time)),
    Math.max(now, mod),
  );
