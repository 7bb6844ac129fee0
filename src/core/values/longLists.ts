/** The list begins with all records of the one before: comparing them costs next to nothing, reading them does not. */
export const hasGrown = <Item>(before: readonly Item[], list: readonly Item[]): boolean =>
  before.length <= list.length && before.every((record, i) => record === list[i]);

/** The records that fit a limit. Of a list that has grown only the new ones are looked at. */
export function keptFilter<Item, Limit>(fits: (record: Item, limit: Limit) => boolean) {
  let known: { list: readonly Item[]; limit?: Limit; found: readonly Item[] } = {
    list: [],
    found: [],
  };
  return (list: readonly Item[], limit: Limit): readonly Item[] => {
    const before = limit === known.limit && hasGrown(known.list, list) ? known : undefined;
    const rest = before ? list.slice(before.list.length) : list;
    const more = rest.filter((record) => fits(record, limit));
    known = { list, limit, found: before ? [...before.found, ...more] : more };
    return known.found;
  };
}

/** The first few of a sorted list. Sorting all of it takes longer than a frame. */
export function firstSorted<Item>(
  list: readonly Item[],
  compare: (a: Item, b: Item) => number,
  most: number,
): Item[] {
  if (most >= list.length) return [...list].sort(compare);
  const first: Item[] = [];
  for (const item of list) {
    if (first.length === most && compare(item, first[most - 1]!) >= 0) continue;
    let place = first.length;
    while (place > 0 && compare(item, first[place - 1]!) < 0) place--;
    first.splice(place, 0, item);
    if (first.length > most) first.pop();
  }
  return first;
}
