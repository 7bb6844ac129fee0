import type { StoredRecord } from "../../core/records/stored.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import type { RecordChanges } from "../merge/recordChanges.ts";
import { type Books, isSynchronised, storeList, type StoreName } from "../storeList.ts";
import { linesOfWork } from "./assignmentPosting.ts";
import { linesOfBatch, linesOfFile } from "./importPosting.ts";
import { movesOfOrder } from "./productionPosting.ts";
import { settledLineId } from "./settledLines.ts";

type EventOf<Name extends StoreName> = Books[Name] extends (infer Item)[] ? Item : never;
type LinesOf<Item> = (event: Item, books: Books) => string[];

/**
 * The ids of the lines that an event wrote, by the store of the record that tells of it. What was undone names none.
 * An event that can be taken back is a row here.
 */
const eventLines: { [Name in StoreName]?: LinesOf<EventOf<Name>> } = {
  documents: ({ id, eids, ceid, lines }) => [
    ...eids,
    ...(ceid ? [ceid] : []),
    ...lines.map((_, place) => `mv-${id}-${place}`),
  ],
  assignments: linesOfWork,
  // Corrected while its account is gone, a weighing forgets its line, which counts again when the account is back.
  weighings: ({ id, eid = settledLineId("wgh-e", id) }) => [settledLineId("mv-wgh", id), eid],
  payroll: ({ r }) => Object.values(r).flatMap(({ px }) => px?.eid ?? []),
  production: (order) => (order.done ? movesOfOrder(order) : []),
  importBatches: (batch) => (batch.undone ? [] : linesOfBatch(batch)),
  importedFiles: (file, { importBatches }) => {
    const batch = file.undone ? undefined : findRecord(importBatches, file.bid);
    return batch ? linesOfFile(batch, file) : [];
  },
  directPosts: ({ undone, eids, mids, cid }) =>
    undone ? [] : [...eids, ...mids.map(({ m }) => m), ...(cid ? [cid] : [])],
};

/**
 * Adds the lines that events named before and name no more, and those of events that came back. They may lie in the recycle
 * bin of another device, with their account, box or item, where nobody here can see them.
 */
export function compareEvents(before: Books, now: Books, { come, undone }: RecordChanges): void {
  for (const [name, linesOf] of rows) {
    if (before[name] === now[name]) continue;
    const [was, is] = changedParts(
      before[name] as unknown as StoredRecord[],
      now[name] as unknown as StoredRecord[],
    );
    const [known, left] = [new Set(was), new Set(is)];
    const changed = new Map(
      was.filter((event) => !left.has(event)).map((event) => [keyOf(event), event]),
    );
    for (const event of is) {
      if (known.has(event)) continue;
      const former = changed.get(keyOf(event));
      changed.delete(keyOf(event));
      const lines = new Set(linesOf(event, now));
      if (!former) for (const id of lines) come.add(id);
      else for (const id of linesOf(former, before)) if (!lines.has(id)) undone.add(id);
    }
    // A list that stays on this device lets its oldest events go: that undoes nothing.
    if (!isSynchronised(storeList[name].merge)) continue;
    for (const event of changed.values())
      // Marked in one moment with its lines, neither can come back alone.
      for (const id of [event.id, ...linesOf(event, before)]) if (id) undone.add(id);
  }
}

/** Without what both lists begin and end with: nearly always one record went, came or changed in a long list. */
function changedParts(was: readonly StoredRecord[], is: readonly StoredRecord[]) {
  const shorter = Math.min(was.length, is.length);
  let start = 0;
  while (start < shorter && was[start] === is[start]) start++;
  let end = 0;
  while (end < shorter - start && was[was.length - 1 - end] === is[is.length - 1 - end]) end++;
  return [was.slice(start, was.length - end), is.slice(start, is.length - end)] as const;
}

const rows = Object.entries(eventLines) as unknown as [StoreName, LinesOf<StoredRecord>][];

/** Salaries lie by month. */
const keyOf = ({ id, ym }: StoredRecord) => id ?? ym;
