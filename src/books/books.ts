import type { Store } from "../core/storage/store.ts";
import { openStore } from "../core/storage/storedState.ts";
import { type Books, storeList, type StoreName, type StoreValue } from "./storeList.ts";

/** The open stores by name. Opening one starts its load. */
export const stores = Object.fromEntries(
  Object.entries(storeList).map(([name, { key, fallback }]) => [
    name,
    openStore<unknown>(key, fallback),
  ]),
) as unknown as { readonly [Name in StoreName]: Store<StoreValue<Name>> };

/** The newest value of every store: what a posting works on. */
export const currentBooks = () =>
  Object.fromEntries(
    Object.entries(stores).map(([name, store]) => [name, store.get()]),
  ) as unknown as Books;
