import { expect, test } from "vitest";

import { books, entry, item, party } from "../../../test/builders.ts";
import { applyNext, sharedValue } from "../../core/storage/sharedValue.ts";
import type { StoreState } from "../../core/storage/store.ts";
import { storageFullText, storageLimit } from "../../core/storage/storedSize.ts";
import { type Books, storeList, type StoreName } from "../storeList.ts";
import { type Stores, writeChanges } from "./writePosting.ts";

/** Stores in memory that note each write. */
function openStores(values: Books, states: Partial<Record<StoreName, StoreState>> = {}) {
  const written: string[] = [];
  const stores = Object.fromEntries(
    Object.entries(storeList).map(([name, { key }]) => {
      const shared = sharedValue<unknown>(
        values[name as StoreName],
        states[name as StoreName] ?? "loaded",
      );
      const set = (next: unknown) => {
        written.push(name);
        shared.put(applyNext(next, shared.get()));
      };
      return [name, { ...shared, key, set, replace: set, whenReady: Promise.resolve() }];
    }),
  ) as unknown as Stores;
  return { stores, written };
}

// Lists above 200 records are weighed by their entries: one such record outweighs the device.
const heavy = (count: number) =>
  Array.from({ length: 201 }, (_, i) =>
    party({ id: `c-${i}`, e: i ? [] : Array.from({ length: count }, () => oneEntry) }),
  );
const oneEntry = entry();
const tooMany = Math.ceil(storageLimit / 110) + 1;

test("each changed store is written once, parties first, the others not at all", () => {
  const before = books({ items: [item()] });
  const { stores, written } = openStores(before);
  const changes = { items: [], cash: before.cash, slot2: [party()], dues: before.dues };
  expect(writeChanges(stores, changes)).toBeUndefined();
  expect(written).toEqual(["slot2", "items"]);
  expect([stores.items.get(), stores.slot2.get()]).toEqual([changes.items, changes.slot2]);
});

test("nothing is written when one list grew over the limit", () => {
  const { stores, written } = openStores(books());
  const changes = { items: [item()], slot1: heavy(tooMany) };
  expect(writeChanges(stores, changes)).toEqual({ ok: false, reason: storageFullText });
  expect(written).toEqual([]);
});

test("a store that could not be read still takes what is new: it joins the records later", () => {
  const { stores, written } = openStores(books(), { items: "failed" });
  expect(writeChanges(stores, { items: [item()] })).toBeUndefined();
  expect(written).toEqual(["items"]);
});

test("a list over the limit may still shrink, and what went lies in the bin", () => {
  const { stores, written } = openStores(books({ slot1: heavy(tooMany + 1) }));
  const row = { id: "bn", at: 0, kind: "party", label: "", why: "" };
  const bin = heavy(tooMany).map((c) => ({ ...row, p: { c } }));
  expect(writeChanges(stores, { slot1: heavy(tooMany), bin })).toBeUndefined();
  expect(written).toEqual(["slot1", "bin"]);
});
