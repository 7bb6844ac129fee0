import type { Books } from "../storeList.ts";

/** Those that are marked as undone in the second list and were not in the first. */
function newlyUndone<Undoable extends { id: string; undone?: boolean }>(
  before: readonly Undoable[],
  now: readonly Undoable[],
): Undoable[] {
  if (before === now) return [];
  const old = new Set(before.filter(({ undone }) => undone).map(({ id }) => id));
  return now.filter(({ id, undone }) => undone && !old.has(id));
}

/**
 * Ids of what went between two states of the books because an import or a photographed invoice was taken back. That is
 * no deletion: thousands of such lines would push all else out of the recycle bin.
 */
export function takenBackBetween(before: Books, now: Books): (id: string) => boolean {
  const ids = new Set<string>();
  const idStarts: string[] = [];
  const note = (list: readonly string[] = []) => {
    for (const id of list) ids.add(id);
  };
  const batches = newlyUndone(before.importBatches, now.importBatches);
  for (const { made, eids, cb = [], sk } of batches) {
    note(made);
    note(eids);
    note(sk?.cr);
    for (const box of cb) note(box.mk ? [box.id, ...box.ids] : box.ids);
    if (sk) idStarts.push(sk.pre);
  }
  for (const { bid, es, cbx, pid, nw } of newlyUndone(before.importedFiles, now.importedFiles)) {
    const batch = batches.length > 0 ? undefined : now.importBatches.find(({ id }) => id === bid);
    note(es && batch?.eids.slice(...es));
    note(batch?.cb?.[cbx ?? -1]?.ids);
    if (nw && pid) note([pid]);
  }
  for (const { eids, mids, cid } of newlyUndone(before.directPosts, now.directPosts)) {
    note(eids);
    note(mids.map(({ m }) => m));
    note([cid]);
  }
  return (id) => ids.has(id) || idStarts.some((start) => id.startsWith(start));
}
