import { readSyncMeta } from "../../core/records/backup.ts";
import { normalizeSettings } from "../../core/records/settings.ts";
import { hasFailedStore } from "../../core/storage/storageTrouble.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { otherSideOf } from "../../core/values/transferSides.ts";
import { currentBooks, stores } from "../books.ts";
import { markChanges } from "../merge/changeMarks.ts";
import { rateName } from "../merge/mergeRates.ts";
import {
  compareRecords,
  dropPresent,
  noChanges,
  type RecordChanges,
} from "../merge/recordChanges.ts";
import { compareSettings } from "../merge/settingsParts.ts";
import { migrateDailyToolsProjects } from "../migrateProjects.ts";
import { binned, recordsIn } from "../postings/binned.ts";
import { compareEvents } from "../postings/eventLines.ts";
import type { Books } from "../storeList.ts";
import { onceMarks, trackedLists } from "./bookSnapshot.ts";

// The one place that sees every change of the books, whoever made it. It marks for the other devices what was removed,
// brought back or edited.

/** The books at the last look; nothing until every store is read, and while one could not be. */
let known: Books | undefined;

/** Whether every store is read: before that nothing may be marked, backed up by itself or synchronised. */
export const areBooksWhole = () =>
  !hasFailedStore() && Object.values(stores).every((store) => store.state() === "loaded");

/** Calls back after each change that other devices should hear of. Returns the way to stop. */
export function trackChanges(onChange: () => void): () => void {
  let isWaiting = false;
  const look = () => {
    isWaiting = false;
    if (lookForChanges()) onChange();
  };
  // A posting writes several stores in one turn: they are looked at together, before anything else can happen.
  const schedule = () => {
    if (isWaiting) return;
    isWaiting = true;
    queueMicrotask(look);
  };
  const stops = Object.values(stores).map(({ subscribe }) => subscribe(schedule));
  schedule();
  return () => stops.forEach((stop) => stop());
}

/** Takes the books as they are now for the starting point: what changed until here was no deletion of the user's. */
export function adoptBooks(): void {
  known = areBooksWhole() ? currentBooks() : undefined;
}

/** Marks what changed since the last look; true when there was anything. */
export function lookForChanges(): boolean {
  if (!areBooksWhole()) {
    known = undefined;
    return false;
  }
  if (!known) {
    // Older projects move house at the start: no change of the user's either.
    migrateDailyToolsProjects();
    known = currentBooks();
    return false;
  }
  const [before, now] = [known, currentBooks()];
  known = now;
  return markBooks(before, now) || before.activity !== now.activity;
}

function markBooks(before: Books, now: Books): boolean {
  const changes = changesBetween(before, now);
  if (!changes) return false;
  const { mod, tomb } = readSyncMeta(now.sync);
  const marks = markChanges({ mod, tomb, times: now.changeTimes }, changes, Date.now());
  stores.sync.set((meta) => ({ ...meta, mod: marks.mod, tomb: marks.tomb }));
  if (marks.times !== now.changeTimes) stores.changeTimes.set(marks.times);
  return true;
}

/** What another device has to know of the way from one state of the books to the next; nothing when they are the same. */
export function changesBetween(before: Books, now: Books): RecordChanges | undefined {
  const [lists, newLists] = [trackedLists(before), trackedLists(now)];
  const isSame =
    lists.every((list, i) => list === newLists[i]) &&
    before.rates === now.rates &&
    before.settings === now.settings;
  const changes = noChanges();
  compareBins(before.bin, now.bin, changes);
  compareEvents(before, now, changes);
  if (isSame && !Object.values(changes).some(({ size }) => size > 0)) return undefined;

  lists.forEach((list, i) => compareRecords(list, newLists[i] ?? [], changes, onceMarks));
  compareSettings(normalizeSettings(before.settings), normalizeSettings(now.settings), changes);
  const oldRates = new Set(before.rates);
  for (const rate of now.rates) if (!oldRates.has(rate)) changes.edited.add(rateName({ ...rate }));
  followLines(before, now, changes);
  // An id may stand in two places: it is gone only when the last one is.
  const lost = new Set([...changes.gone, ...changes.undone]);
  for (const list of newLists) dropPresent(list, lost);
  for (const ids of [changes.gone, changes.undone])
    for (const id of ids) if (!lost.has(id)) ids.delete(id);
  // What goes in one turn with undone lines had come with their import: by hand an account or a box goes alone.
  if (changes.undone.size > 0)
    for (const { id } of [...before.slot1, ...before.slot2, ...before.slot3, ...before.cash])
      if (changes.gone.delete(id)) changes.unmade.add(id);
  return changes;
}

/**
 * What a posting took out of an account, a box or an item in the recycle bin, or corrected there, holds on other devices
 * too: they may still have the lines. A row that came or went says nothing of its own.
 */
function compareBins(before: Books["bin"], now: Books["bin"], changes: RecordChanges): void {
  if (before === now) return;
  for (const row of now) {
    const old = findRecord(before, row.id);
    if (old && old !== row) compareRecords(recordsIn(old), recordsIn(row), changes);
  }
}

/**
 * A line speaks for the one that was written with it: the goods of an entry, the other side of a transfer. That may lie in
 * the recycle bin of another device, with its box or item.
 */
function followLines(before: Books, now: Books, { gone, come }: RecordChanges): void {
  if (before.bin !== now.bin) {
    followGoods(now.bin, gone);
    followGoods(before.bin, come);
  }
  for (const ids of [gone, come])
    for (const other of [...ids].map(otherSideOf)) if (other) ids.add(other);
}

function followGoods(bin: Books["bin"], ids: Set<string>): void {
  for (const { e } of binned(bin, "ledger"))
    if (ids.has(e.id) && (e.qi || e.qo)) ids.add(`mv-${e.id}`);
}
