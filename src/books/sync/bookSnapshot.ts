import { type ChangeTime, readSyncMeta } from "../../core/records/backup.ts";
import { seedParties } from "../../core/records/party.ts";
import { normalizeSettings } from "../../core/records/settings.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { timeAfter, timesById } from "../merge/changeMarks.ts";
import type { MergeRules } from "../merge/mergeSnapshots.ts";
import type { SyncSnapshot, Times } from "../merge/syncSnapshot.ts";
import { type Slots, slotNames, slotOfParty, spreadParties } from "../partySlots.ts";
import { recordsIn } from "../postings/binned.ts";
import {
  type Books,
  isSynchronised,
  storeList,
  type StoreName,
  type StoreRow,
} from "../storeList.ts";
import { storedValue } from "./backupText.ts";

const syncedRows = Object.entries<StoreRow>(storeList).flatMap(
  ([name, { backup, merge, newest, oneWay }]) =>
    backup && isSynchronised(merge) && merge !== "settings" && name !== "slot2" && name !== "slot3"
      ? [{ name: name as StoreName, field: backup, merge, newest, oneWay }]
      : [],
);

export const mergeRules: MergeRules = Object.fromEntries(
  syncedRows.map(({ field, merge, newest, oneWay }) => [
    field,
    { merge, ...(newest && { newest }), ...(oneWay && { oneWay }) },
  ]),
);

/** Fields of records that are set once, and joined by themselves. */
export const onceMarks = syncedRows.flatMap(({ oneWay }) => oneWay?.once ?? []);

/** The books as another device may see them. */
export function snapshotOf(books: Books): SyncSnapshot {
  const lists = syncedRows.map(({ name, field }) => [field, storedValue(books, name)]);
  const { tomb, mod } = readSyncMeta(books.sync);
  // The sample account of a first start is nobody's customer: it must not reach the books of another device.
  const isUntouched = books.slot1 === seedParties;
  const own = isUntouched && { customers: [...books.slot2, ...books.slot3] };
  return {
    lists: { ...Object.fromEntries(lists), ...own } as SyncSnapshot["lists"],
    tomb,
    chg: timesById(books.changeTimes),
    mod,
    set: normalizeSettings(books.settings),
    // Of a record that was deleted twice the newest counts, which lies on top.
    binned: new Map(
      books.bin
        .flatMap(recordsIn)
        .reverse()
        .map((record) => [record.id, record]),
    ),
  };
}

/** What a merge of our snapshot with another changes in the books. Stores in which nothing is new are left out. */
export function mergedStores(
  books: Books,
  ours: SyncSnapshot,
  merged: SyncSnapshot,
  now: number,
): Partial<Books> {
  const changed = syncedRows
    .filter(({ field }) => merged.lists[field] !== ours.lists[field])
    // A merge never leaves a shop without users: nobody could let himself in.
    .filter(({ field }) => field !== "urs" || merged.lists.urs?.length)
    .map(({ name, field }) => [name, merged.lists[field]] as const);
  const { slot1: parties, ...others } = Object.fromEntries(changed) as Partial<Books>;
  return {
    ...(parties && intoSlots(books, parties)),
    ...others,
    ...(merged.set !== ours.set && { settings: merged.set }),
    sync: { ...books.sync, tomb: merged.tomb, mod: timeAfter(merged, now) },
    changeTimes: timeList(books.changeTimes, merged.chg ?? {}),
  };
}

/** Every party stays in its slot, so that only what is new is written; new ones are spread. */
function intoSlots(books: Slots, parties: Slots["slot1"]): Slots {
  const places = parties.map(({ id }) => slotOfParty(books, id));
  const added = spreadParties(parties.filter((_, i) => places[i] === -1));
  const slots = slotNames.map((name, slot) => [
    name,
    [...parties.filter((_, i) => places[i] === slot), ...added[name]],
  ]);
  return Object.fromEntries(slots) as Slots;
}

export function timeList(known: ChangeTime[], times: Times): ChangeTime[] {
  if (times === timesById(known)) return known;
  return Object.entries(times).map(([id, t]) => {
    const old = findRecord(known, id);
    return old?.t === t ? old : { id, t };
  });
}

/** The synchronised lists of records as they are stored, for change tracking. */
export const trackedLists = (books: Books): readonly (readonly StoredRecord[])[] =>
  [
    ...syncedRows.filter(({ merge }) => merge !== "dates").map(({ name }) => name),
    ...slotNames.slice(1),
  ]
    .filter((name) => name !== "activity")
    .map((name) => books[name] as unknown as readonly StoredRecord[]);
