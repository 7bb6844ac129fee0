import type { BinEntry } from "../../core/records/access.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import type { StockItem, StockMove } from "../../core/records/stock.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import { dayMs } from "../../core/values/dates.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { documentTitle } from "../../money/documents/documentKinds.ts";
import { findParty, slotNames } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { findAccount } from "./postedEntries.ts";

/** One look at what vanished: its time, the reason given for it and five random characters for the ids. */
export interface Capture {
  at: number;
  why: string;
  random: string;
}

type Found = Pick<BinEntry, "kind" | "label" | "p">;

/**
 * What the books held before and hold no more, as entries for the recycle bin. A record takes with it what hung on it,
 * and nothing is kept twice. Only records that differ are looked into.
 */
export function collectDeleted(
  previous: Books,
  next: Books,
  { at, why, random }: Capture,
): BinEntry[] {
  const taken = new Set<string>();
  const items = compare(previous.items, next.items, (id) => findRecord(next.items, id));
  const movesOf = (idStart: string) =>
    takeMoves([...items.removed, ...items.changed.map(({ old }) => old)], idStart, taken);
  const found = [
    ...deletedDocuments(previous, next, movesOf, taken),
    ...deletedLedger(previous, next, movesOf, taken),
    ...deletedGoods(items, taken),
    ...deletedCash(previous, next, taken),
    ...otherKinds.flatMap(({ kind, store, label }) => {
      const stored = previous[store] as StoredRecord[];
      const now = new Set((next[store] as StoredRecord[]).map(({ id }) => id));
      const removed = stored === next[store] ? [] : stored.filter(({ id }) => !now.has(id));
      return removed.map((x) => ({ kind, label: label(x), p: { x } }));
    }),
    ...deletedPriceLists(previous, next),
  ];
  return found.map(({ kind, label, p }, i) => ({
    id: `bn${at.toString(36)}${random}${i}`,
    at,
    kind,
    label: label.trim(),
    why,
    p,
  }));
}

/** The same list when nothing in it is older than the days that the bin keeps. */
export function purgeRecycleBin(bin: BinEntry[], now: number, keptDays: number): BinEntry[] {
  const kept = bin.filter(({ at }) => at >= now - keptDays * dayMs);
  return kept.length < bin.length ? kept : bin;
}

interface Comparison<Item> {
  removed: Item[];
  changed: { old: Item; now: Item }[];
}

function compare<Item extends { id: string }>(
  previous: readonly Item[],
  next: readonly Item[],
  find: (id: string) => Item | undefined,
): Comparison<Item> {
  const comparison: Comparison<Item> = { removed: [], changed: [] };
  if (previous === next) return comparison;
  const same = new Set(next);
  for (const old of previous) {
    if (same.has(old)) continue;
    const now = find(old.id);
    if (now) comparison.changed.push({ old, now });
    else comparison.removed.push(old);
  }
  return comparison;
}

type MovesOf = (idStart: string) => { i: string; m: StockMove }[];

function takeMoves(
  items: readonly StockItem[],
  idStart: string,
  taken: Set<string>,
): ReturnType<MovesOf> {
  const moves = items.flatMap(({ id: i, m }) =>
    m.filter(({ id }) => id.startsWith(idStart)).map((move) => ({ i, m: move })),
  );
  for (const { m } of moves) taken.add(m.id);
  return moves;
}

function deletedDocuments(
  previous: Books,
  next: Books,
  movesOf: MovesOf,
  taken: Set<string>,
): Found[] {
  const { removed } = compare(previous.documents, next.documents, (id) =>
    next.documents.find((document) => document.id === id),
  );
  return removed.map((document) => {
    const { id, no, pn, pid, eids, box, ceid } = document;
    // The account may lie in the bin itself: the document's lines were taken out of it there.
    const es = findAccount(previous, pid)?.e.filter((entry) => eids.includes(entry.id)) ?? [];
    const cashEntry = findRecord(findRecord(previous.cash, box)?.e ?? [], ceid);
    for (const entry of [...es, ...(cashEntry ? [cashEntry] : [])]) taken.add(entry.id);
    const ce = cashEntry ? { b: box, e: cashEntry } : null;
    const label = `${documentTitle(document)} رقم ${no} - ${pn}`;
    return { kind: "doc", label, p: { d: document, es, ce, mv: movesOf(`mv-${id}-`) } };
  });
}

function deletedLedger(
  previous: Books,
  next: Books,
  movesOf: MovesOf,
  taken: Set<string>,
): Found[] {
  const slots = slotNames.map((name) =>
    compare(previous[name], next[name], (id) => findParty(next, id)),
  );
  const accounts = slots.flatMap(({ removed }) => removed);
  for (const { e } of accounts) for (const { id } of e) taken.add(id);
  const entries = slots
    .flatMap(({ changed }) => changed)
    .flatMap(({ old, now }) =>
      vanished(old.e, now.e, taken).map((e) => ({
        kind: "ledger",
        label: `حركة على ${old.name}: ${e.t}${sides(e)}`,
        p: { pid: old.id, e, mv: movesOf(`mv-${e.id}`) },
      })),
    );
  return [
    ...accounts.map((c) => ({
      kind: "party",
      label: `حساب: ${c.name} (${c.e.length} حركة)`,
      p: { c },
    })),
    ...entries,
  ];
}

const sides = ({ db, cr }: LedgerEntry) => (db ? ` مدين ${db}` : cr ? ` دائن ${cr}` : "");

function deletedGoods({ removed, changed }: Comparison<StockItem>, taken: Set<string>): Found[] {
  const moves = changed.flatMap(({ old, now }) =>
    vanished(old.m, now.m, taken).map((m) => ({
      kind: "move",
      label: `حركة مخزون ${old.name}: ${m.t}`,
      p: { iid: old.id, m },
    })),
  );
  return [
    ...removed.map((it) => ({
      kind: "item",
      label: `صنف: ${it.name} (${it.m.length} حركة)`,
      p: { it },
    })),
    ...moves,
  ];
}

function deletedCash(previous: Books, next: Books, taken: Set<string>): Found[] {
  const { removed, changed } = compare(previous.cash, next.cash, (id) => findRecord(next.cash, id));
  const entries = changed.flatMap(({ old, now }) =>
    vanished(old.e, now.e, taken).map((e) => ({
      kind: "cashe",
      label: `${old.name}: ${e.t}${e.inn ? ` داخل ${e.inn}` : e.out ? ` خارج ${e.out}` : ""}`,
      p: { bid: old.id, e },
    })),
  );
  return [
    ...removed.map((b) => ({
      kind: "cash",
      label: `خزينة: ${b.name} (${b.e.length} حركة)`,
      p: { b },
    })),
    ...entries,
  ];
}

/** Lines that are gone and lie in no other entry of the bin. */
function vanished<Line extends { id: string }>(
  old: readonly Line[],
  now: readonly Line[],
  taken: ReadonlySet<string>,
): Line[] {
  if (old === now) return [];
  const ids = new Set(now.map(({ id }) => id));
  return old.filter(({ id }) => !ids.has(id) && !taken.has(id));
}

const text = (value: unknown) =>
  typeof value === "string" || typeof value === "number" ? String(value) : "";

const otherKinds: {
  kind: string;
  store: "deals" | "shipments" | "cheques" | "dues" | "orders" | "consignment";
  label: (record: StoredRecord) => string;
}[] = [
  {
    kind: "deal",
    store: "deals",
    label: ({ name, n, t, id }) => `صفقة / مشروع: ${text(name || n || t || id)}`,
  },
  { kind: "ship", store: "shipments", label: ({ no }) => `شحنة ${text(no)}` },
  {
    kind: "chq",
    store: "cheques",
    label: ({ no, party, amt }) => `شيك ${text(no)} - ${text(party)} ${text(amt)}`,
  },
  {
    kind: "due",
    store: "dues",
    label: ({ party, amt, cur }) => `ميعاد: ${text(party)} ${text(amt)} ${text(cur)}`,
  },
  { kind: "ord", store: "orders", label: ({ who, what }) => `طلب: ${text(who)} ${text(what)}` },
  {
    kind: "csg",
    store: "consignment",
    label: ({ who, item }) => `بضاعة أمانة: ${text(who)} ${text(item)}`,
  },
];

function deletedPriceLists({ priceLists: previous }: Books, { priceLists: next }: Books): Found[] {
  const ids = new Set(next.lists.map(({ id }) => id));
  const removed = previous.lists.filter(({ id }) => !ids.has(id));
  return removed.map((x) => ({
    kind: "pl",
    label: `قائمة أسعار: ${text(x.name)}`,
    p: { x, px: previous.px[x.id ?? ""] ?? {} },
  }));
}
