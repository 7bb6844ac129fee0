import type { Store } from "../core/storage/store.ts";
import { openStore } from "../core/storage/storedState.ts";
import { completeRecords } from "./merge/completeRecords.ts";
import {
  type Books,
  storeList,
  type StoreName,
  type StoreRow,
  type StoreValue,
} from "./storeList.ts";

/** The open stores by name. Opening one starts its load. */
export const stores = Object.fromEntries(
  Object.entries<StoreRow>(storeList).map(([name, { key, fallback, backup = "", completed }]) => [
    name,
    openStore<unknown>(
      key,
      fallback,
      completed ? (stored) => completeRecords(backup, stored as unknown[]) : undefined,
    ),
  ]),
) as unknown as { readonly [Name in StoreName]: Store<StoreValue<Name>> };

/** The newest value of every store: what a posting works on. */
export const currentBooks = () =>
  Object.fromEntries(
    Object.entries(stores).map(([name, store]) => [name, store.get()]),
  ) as unknown as Books;
