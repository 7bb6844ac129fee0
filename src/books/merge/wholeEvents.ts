import type { CashBox } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { Party } from "../../core/records/party.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import type { Assignment } from "../../core/records/trade.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { documentLines } from "../postings/documentPosting.ts";
import { settledThingOf } from "../postings/settledLines.ts";
import { isRemoved, sameList } from "./mergeRecords.ts";
import type { SyncSnapshot, Times } from "./syncSnapshot.ts";

// Records are joined one by one. An event that two devices did in different ways would lie in pieces afterwards: here
// the record that won decides which of its lines stand. Every device comes to the same answer by itself.

type Lists = SyncSnapshot["lists"];
const recordsOf = <Item>(lists: Lists, field: string) => (lists[field] ?? []) as unknown as Item[];

export function wholeEvents(merged: SyncSnapshot, ours: Lists, theirs: Lists): SyncSnapshot {
  const { lists, tomb, mod } = merged;
  const unpaid = paymentsGone(tomb, [ours, theirs]);
  const marks: [string, number][] = [];
  const kept = new Set<string>();

  /** Where a line stays, of all accounts, boxes or items that hold it; nothing when it goes. */
  const placeOf: PlaceOf = (lineId, places) => {
    const { kind, thingId, rule } = settledThingOf(lineId)!;
    if (rule.goesAlong && (isRemoved(tomb, thingId) || unpaid.has(thingId))) {
      marks.push([lineId, Math.max(mod, 1)]);
      return undefined;
    }
    const thing = findRecord(recordsOf<{ id: string }>(lists, rule.list ?? ""), thingId);
    const standing = places.filter((id) => !thing || (rule.stands?.(thing, lineId, id) ?? true));
    if (standing.length > 0 && kind === "due-e") kept.add(thingId);
    const named = thing && rule.place?.(thing);
    return standing.find((id) => id === named) ?? standing.sort()[0];
  };
  const whole = {
    ...lists,
    ...(lists.cash && { cash: withLines(lists.cash, "e", placeOf) }),
    ...(lists.inv && { inv: withLines(lists.inv, "m", placeOf) }),
    ...(lists.customers && {
      customers: withReturnedLines(merged, withLines(lists.customers, "e", placeOf), marks),
    }),
    // After the accounts, whose lines tell which were collected.
    ...(lists.due && { due: withKept(lists.due, kept) }),
  };
  if (marks.length === 0) return { ...merged, lists: whole };
  // For devices that no longer know what the lines belonged to.
  return { ...merged, lists: whole, tomb: { ...tomb, ...Object.fromEntries(marks) } };
}

/** An appointment that somebody fetched from his recycle bin is done when its line stands in the account. */
function withKept(dues: readonly StoredRecord[], kept: ReadonlySet<string>) {
  const done = dues.map((due) =>
    due.st === "p" && kept.has(due.id ?? "") ? { ...due, st: "d", posted: true } : due,
  );
  return sameList(done, dues);
}

/** Ids of payments on work that one side removed: the other may have paid on it meanwhile. */
const paymentsGone = (tomb: Times, sides: readonly Lists[]): ReadonlySet<string> =>
  new Set(
    sides
      .flatMap((side) => recordsOf<Assignment>(side, "asg"))
      .filter(({ id }) => isRemoved(tomb, id))
      .flatMap(({ pays }) => pays.map(({ id }) => id)),
  );

type PlaceOf = (lineId: string, places: string[]) => string | undefined;

/** The accounts, boxes or items without the settled lines that stay elsewhere or nowhere. */
function withLines(
  owners: readonly StoredRecord[],
  field: "e" | "m",
  placeOf: PlaceOf,
): readonly StoredRecord[] {
  const linesOf = (owner: StoredRecord) => owner[field] as { id: string }[];
  const places = new Map<string, string[]>();
  for (const owner of owners)
    for (const { id } of linesOf(owner))
      if (settledThingOf(id)) places.set(id, [...(places.get(id) ?? []), owner.id ?? ""]);

  const fallen = new Map<string, Set<string>>();
  for (const [lineId, holders] of places) {
    const place = placeOf(lineId, holders);
    for (const id of holders)
      if (id !== place) fallen.set(id, (fallen.get(id) ?? new Set()).add(lineId));
  }
  if (fallen.size === 0) return owners;
  return owners.map((owner) => {
    const gone = fallen.get(owner.id ?? "");
    return gone ? { ...owner, [field]: linesOf(owner).filter(({ id }) => !gone.has(id)) } : owner;
  });
}

/**
 * An account that came back lacks the lines of documents that another device brings, or made while it was away: they are
 * written anew, the same on every device.
 */
function withReturnedLines(
  { lists, tomb, set }: SyncSnapshot,
  accounts: readonly StoredRecord[],
  marks: [string, number][],
): readonly StoredRecord[] {
  const place = { cash: recordsOf<CashBox>(lists, "cash"), settings: set };
  const ofReturned = recordsOf<Document>(lists, "docs").filter(({ pid }) => (tomb[pid] ?? 0) < 0);
  const documents = groupBy(ofReturned, ({ pid }) => pid);
  const whole = accounts.map((account) => {
    const { id: pid, e } = account as unknown as Party;
    const lines = (documents.get(pid) ?? []).flatMap((document) => {
      if (document.eids.some((id) => findRecord(e, id))) return [];
      // What went with the document is back with it; a line that was deleted by itself stays away.
      const returnedAt = Math.max(-(tomb[document.id] ?? 0), 0);
      const missing = documentLines(place, document).filter(
        ({ id }) => (tomb[id] ?? 0) <= returnedAt,
      );
      for (const { id } of missing) if (isRemoved(tomb, id)) marks.push([id, -returnedAt]);
      return missing;
    });
    return lines.length > 0 ? { ...account, e: [...e, ...lines] } : account;
  });
  return sameList(whole, accounts);
}
