import type { CashBox } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { findParty, slotNames } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { binned, type SavedMove } from "./binned.ts";
import { isMoveOf } from "./postedMoves.ts";

interface Comparison<Item> {
  removed: Item[];
  changed: { old: Item; now: Item }[];
}

/** Two states of the books side by side. Lists are compared once, when first asked for, and only records that differ. */
export interface Look {
  previous: Books;
  next: Books;
  documents: () => Comparison<Document>;
  parties: () => Comparison<Party>;
  items: () => Comparison<StockItem>;
  boxes: () => Comparison<CashBox>;
  /** Lines that are gone, and lie in no other entry of the bin. */
  vanished: <Line extends { id: string }>(old: readonly Line[], now: readonly Line[]) => Line[];
  /** Takes the movements of a document ("mv-doc-1-") or an entry ("mv-e-7"), wherever they lay. */
  movesOf: (idOrStart: string) => SavedMove[];
  /** Ids of the lines that went with another record. */
  taken: Set<string>;
}

export function lookAt(previous: Books, next: Books): Look {
  const taken = new Set<string>();
  const compare = <Item extends { id: string }>(
    old: readonly Item[],
    now: readonly Item[],
    find: (id: string) => Item | undefined,
  ) => compareLists(old, now, find);
  const items = once(() => compare(previous.items, next.items, (id) => findRecord(next.items, id)));
  return {
    previous,
    next,
    taken,
    items,
    documents: once(() =>
      compare(previous.documents, next.documents, (id) => findRecord(next.documents, id)),
    ),
    parties: once(() => {
      const slots = slotNames.map((name) =>
        compare(previous[name], next[name], (id) => findParty(next, id)),
      );
      return {
        removed: slots.flatMap(({ removed }) => removed),
        changed: slots.flatMap(({ changed }) => changed),
      };
    }),
    boxes: once(() => compare(previous.cash, next.cash, (id) => findRecord(next.cash, id))),
    vanished: (old, now) => {
      if (old === now) return [];
      const ids = new Set(now.map(({ id }) => id));
      return old.filter(({ id }) => !ids.has(id) && !taken.has(id));
    },
    movesOf: (idOrStart) => {
      const { removed, changed } = items();
      const inBin = binned(previous.bin, "item").map(({ it }) => it);
      const moves = [...removed, ...changed.map(({ old }) => old), ...inBin].flatMap(
        ({ id: i, m }) => m.map((move): SavedMove => ({ i, m: move })),
      );
      const alone = binned(previous.bin, "move").map(({ iid: i, m }): SavedMove => ({ i, m }));
      const found = [...moves, ...alone].filter(({ m }) => isMoveOf(idOrStart)(m.id));
      for (const { m } of found) taken.add(m.id);
      return found;
    },
  };
}

function once<Value>(compute: () => Value): () => Value {
  let known: { value: Value } | undefined;
  return () => (known ??= { value: compute() }).value;
}

function compareLists<Item extends { id: string }>(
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
