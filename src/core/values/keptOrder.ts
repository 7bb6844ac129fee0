import { remember } from "./remember.ts";
import { arabicCollator } from "./textKeys.ts";

/**
 * Sorts a list by a text of its records, in Arabic order. Sorting 20,000 names takes longer than a sale:
 * the order stands until one of the texts changes.
 */
export function keptOrder<Item extends object>(textOf: (record: Item) => string) {
  let known: { list: readonly Item[]; places: number[] } = { list: [], places: [] };
  return remember<readonly Item[], readonly Item[]>((list) => {
    const before = known.list;
    const isSame =
      before.length === list.length &&
      list.every((record, i) => record === before[i] || textOf(record) === textOf(before[i]!));
    const places = isSame ? known.places : sortedPlaces(list.map(textOf));
    known = { list, places };
    return places.map((place) => list[place]!);
  });
}

const sortedPlaces = (texts: readonly string[]) =>
  texts.map((_, place) => place).sort((a, b) => arabicCollator.compare(texts[a]!, texts[b]!));
