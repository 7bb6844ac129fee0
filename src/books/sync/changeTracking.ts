import { readSyncMeta } from "../../core/records/backup.ts";
import { normalizeSettings } from "../../core/records/settings.ts";
import { hasFailedStore } from "../../core/storage/storageTrouble.ts";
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
import type { Books } from "../storeList.ts";
import { trackedLists } from "./bookSnapshot.ts";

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
  if (isSame) return undefined;

  const changes = noChanges();
  lists.forEach((list, i) => compareRecords(list, newLists[i] ?? [], changes));
  compareSettings(normalizeSettings(before.settings), normalizeSettings(now.settings), changes);
  const oldRates = new Set(before.rates);
  for (const rate of now.rates) if (!oldRates.has(rate)) changes.edited.add(rateName({ ...rate }));
  // An id may stand in two places: it is gone only when the last one is.
  for (const list of newLists) dropPresent(list, changes.gone);
  return changes;
}
