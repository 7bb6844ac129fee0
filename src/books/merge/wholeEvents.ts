import type { CashBox } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { Due } from "../../core/records/due.ts";
import type { Cheque, WeighTicket } from "../../core/records/money.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import type { Assignment } from "../../core/records/trade.ts";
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
  const rules = lineRules(lists);
  const marks: [string, number][] = [];
  const kept = new Set<string>();
  const stands: LineRule = (lineId, placeId) => {
    const settled = settledThingOf(lineId);
    if (!settled) return true;
    const { kind, thingId } = settled;
    // The goods and the value of a weighing go with it, and what was paid on work goes with that.
    const isOrphan = /wgh/.test(kind) ? isRemoved(tomb, thingId) : unpaid.has(thingId);
    if (isOrphan) marks.push([lineId, Math.max(mod, 1)]);
    const isStanding = !isOrphan && (rules[kind]?.(thingId, lineId, placeId) ?? true);
    if (isStanding && kind === "due-e") kept.add(thingId);
    return isStanding;
  };
  const whole = {
    ...lists,
    ...(lists.cash && { cash: withLines(lists.cash, "e", stands) }),
    ...(lists.inv && { inv: withLines(lists.inv, "m", stands) }),
    ...(lists.customers && {
      customers: withReturnedLines(merged, withLines(lists.customers, "e", stands), marks),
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

type LineRule = (lineId: string, placeId: string) => boolean;

function withLines(
  owners: readonly StoredRecord[],
  field: "e" | "m",
  stands: LineRule,
): readonly StoredRecord[] {
  const kept = owners.map((owner) => {
    const lines = owner[field] as { id: string }[];
    const isWhole = lines.every(({ id }) => stands(id, owner.id ?? ""));
    return isWhole
      ? owner
      : { ...owner, [field]: lines.filter(({ id }) => stands(id, owner.id ?? "")) };
  });
  return sameList(kept, owners);
}

/** A line of a thing stands as long as the thing says so. */
function lineRules(
  lists: Lists,
): Partial<Record<string, (thingId: string, lineId: string, placeId: string) => boolean>> {
  const cheques = recordsOf<Cheque>(lists, "chq");
  const dues = recordsOf<Due>(lists, "due");
  const tickets = recordsOf<WeighTicket>(lists, "wgh");
  const boxes = recordsOf<CashBox>(lists, "cash");
  const itemOf = itemsOfMoves(recordsOf<StockItem>(lists, "inv"), tickets);
  return {
    "chq-e": (id) => findRecord(cheques, id)?.st !== "b",
    "chq-c": (id, _, boxId) => {
      const { st, box = boxId } = findRecord(cheques, id) ?? {};
      return st !== "b" && box === boxId;
    },
    "due-e": (id) => findRecord(dues, id)?.posted !== false,
    // Paid on two devices out of two boxes: the first by id keeps it.
    sal: (_, lineId, boxId) => !boxes.some(({ id, e }) => id < boxId && findRecord(e, lineId)),
    "wgh-e": (id, lineId) => (findRecord(tickets, id)?.eid ?? lineId) === lineId,
    "mv-wgh": (_, lineId, itemId) => itemOf.get(lineId) === itemId,
    "mv-deal-i": (_, lineId, itemId) => itemOf.get(lineId) === itemId,
    "mv-deal-o": (_, lineId, itemId) => itemOf.get(lineId) === itemId,
  };
}

/**
 * Of goods that had no item yet each device made one of its own. The movement stays in the one that the ticket names,
 * else in the first by id.
 */
function itemsOfMoves(
  items: readonly StockItem[],
  tickets: readonly WeighTicket[],
): ReadonlyMap<string, string> {
  const places = new Map<string, string>();
  for (const { id: itemId, m } of items)
    for (const { id } of m) {
      const settled = settledThingOf(id);
      if (!settled) continue;
      const known = places.get(id);
      const named = known && findRecord(tickets, settled.thingId)?.iid;
      if (!known || itemId === named || (known !== named && itemId < known)) places.set(id, itemId);
    }
  return places;
}

/**
 * An account that was deleted and came back by a restore lacks the lines of later documents, which another device
 * brings: they are written anew, the same on every device.
 */
function withReturnedLines(
  { lists, tomb, set }: SyncSnapshot,
  accounts: readonly StoredRecord[],
  marks: [string, number][],
): readonly StoredRecord[] {
  const parties = accounts as unknown as Party[];
  const returned = new Map<string, Party>();
  for (const document of recordsOf<Document>(lists, "docs")) {
    const { pid, eids } = document;
    const hasReturned = (tomb[pid] ?? 0) < 0;
    const party = hasReturned ? (returned.get(pid) ?? findRecord(parties, pid)) : undefined;
    // What went with the document is back with it.
    const returnedAt = Math.max(-(tomb[document.id] ?? 0), 0);
    const isMissing = (id: string) =>
      (tomb[id] ?? 0) <= returnedAt && !findRecord(party?.e ?? [], id);
    if (!party || eids.length === 0 || !eids.every(isMissing)) continue;
    marks.push(
      ...eids.filter((id) => isRemoved(tomb, id)).map((id): [string, number] => [id, -returnedAt]),
    );
    const place = { cash: recordsOf<CashBox>(lists, "cash"), settings: set };
    returned.set(pid, { ...party, e: [...party.e, ...documentLines(place, document)] });
  }
  return returned.size > 0
    ? (parties.map((party) => returned.get(party.id) ?? party) as unknown as StoredRecord[])
    : accounts;
}
