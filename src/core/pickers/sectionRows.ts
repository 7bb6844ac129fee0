import type { DrugIndex } from "../itemSections/drugIndex.ts";
import type { ItemSection } from "../records/catalogue.ts";
import { remember } from "../values/remember.ts";
import { arabicCollator, normalizeForSearch } from "../values/textKeys.ts";

/** One name of a section, as it is searched and shown. */
export interface SectionRow {
  n: string;
  /** Second name and active ingredient of a medicine, else "". */
  s: string;
  g: string;
  /** Search key. */
  k: string;
}

export const catalogueRows = remember<ItemSection, SectionRow[]>(({ items }) =>
  items.map((n) => ({ n, s: "", g: "", k: normalizeForSearch(n) })),
);

/** All medicines by trade name; sorted once a page. */
export const drugIndexSorted = remember<DrugIndex, SectionRow[]>(({ r, k = [] }) =>
  r
    .map(([n, s, g], place) => ({ n, s, g, k: k[place] ?? "" }))
    .sort((a, b) => (a.n < b.n ? -1 : Number(a.n > b.n))),
);

export const firstLetter = ({ n }: SectionRow) =>
  ([...n.trim()][0] ?? "").replace(/[أإآٱ]/, "ا").toUpperCase();

/** The letters to jump to; trade names are Latin. */
export function letterBar(rows: readonly SectionRow[], isDrugs: boolean): string[] {
  const letters = [...new Set(rows.map(firstLetter))].filter(Boolean);
  return isDrugs
    ? letters.filter((letter) => /^[A-Z]$/.test(letter)).sort()
    : letters.sort(arabicCollator.compare);
}

export function findRows(rows: readonly SectionRow[], search: string, letter: string) {
  const words = normalizeForSearch(search).split(" ").filter(Boolean);
  return rows.filter(
    (row) =>
      (!letter || firstLetter(row) === letter) && words.every((word) => row.k.includes(word)),
  );
}
