import { loadScript } from "../host/loadScript.ts";
import { localStore } from "../storage/localStore.ts";
import { normalizeForSearch } from "../values/textKeys.ts";

/** The medicines by trade name, as the data file beside the page sets them. */
export interface DrugIndex {
  /** Month of the list, and where it comes from. */
  v: string;
  src: string;
  /** Categories. */
  c: readonly string[];
  /** Trade name, second name, active ingredient, place of the category in `c`. */
  r: readonly DrugRow[];
  /** Search key of each row; added when the file has loaded. */
  k?: readonly string[];
}

export type DrugRow = readonly [name: string, second: string, ingredient: string, category: number];

export interface DrugSuggestion {
  /** Trade name. */
  n: string;
  /** Active ingredient and category. */
  info: string;
}

declare global {
  interface Window {
    __TX_DRUGS?: DrugIndex;
  }
}

const switchKey = "acct.drugs.v1";

/** Whether medicines are suggested while an item name is typed. */
export const isDrugIndexEnabled = () => localStore.get(switchKey) === "1";

/** A refused write is no loss: the list is offered or not, nothing else hangs on it. */
export const setDrugIndexEnabled = (on: boolean) => void localStore.set(switchKey, on ? "1" : "0");

let loading: Promise<DrugIndex | null> | undefined;

/** Loads the list once a page. Null when it is not there; after a failed load the next call tries again. */
export function loadDrugIndex(): Promise<DrugIndex | null> {
  return (loading ??= loadScript("drugs.js").then(
    () => withKeys(window.__TX_DRUGS),
    () => {
      loading = undefined;
      return null;
    },
  ));
}

function withKeys(index: DrugIndex | undefined): DrugIndex | null {
  if (!index) return null;
  index.k = index.r.map((row) => normalizeForSearch(row.slice(0, 3).join(" ")));
  return index;
}

const mostMatches = 400;

/** Medicines whose names or ingredient hold every word; those that begin with the first word come first. */
export function searchDrugIndex(
  index: DrugIndex | null,
  query: string,
  limit = 8,
): DrugSuggestion[] {
  const words = normalizeForSearch(query).split(" ").filter(Boolean);
  const [first] = words;
  if (!index?.k || !first) return [];
  const beginning: DrugRow[] = [];
  const holding: DrugRow[] = [];
  for (let i = 0; i < index.k.length && beginning.length + holding.length < mostMatches; i++) {
    const key = index.k[i]!;
    if (words.every((word) => key.includes(word)))
      (key.startsWith(first) ? beginning : holding).push(index.r[i]!);
  }
  return [...beginning, ...holding].slice(0, limit).map((row) => suggestion(index, row));
}

function suggestion({ c }: DrugIndex, [n, , ingredient, category]: DrugRow): DrugSuggestion {
  const info = [ingredient, c[category] ?? ""].filter(Boolean).join(" · ");
  return { n, info: info.toLowerCase().slice(0, 70) };
}
