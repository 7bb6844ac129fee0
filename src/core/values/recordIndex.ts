/**
 * Finds records of a list by a key, without walking it. The places are worked out once a list value; a list in which
 * only some records were replaced takes them over, so a posting does not pay for the length of the books.
 */
export class RecordIndex<Item> {
  private readonly keyOf: (record: Item) => string;
  private readonly known = new WeakMap<readonly Item[], ReadonlyMap<string, number>>();

  constructor(keyOf: (record: Item) => string) {
    this.keyOf = keyOf;
  }

  /** Of two records with the same key the first; -1 for none. */
  placeOf(list: readonly Item[], key: string | undefined): number {
    return key === undefined ? -1 : (this.places(list).get(key) ?? -1);
  }

  find(list: readonly Item[], key: string | undefined): Item | undefined {
    return list[this.placeOf(list, key)];
  }

  /** `next` holds the same keys in the same places as `list`. */
  carry(list: readonly Item[], next: readonly Item[]): void {
    const places = this.known.get(list);
    if (places) this.known.set(next, places);
  }

  private places(list: readonly Item[]): ReadonlyMap<string, number> {
    const known = this.known.get(list);
    if (known) return known;
    const places = new Map<string, number>();
    list.forEach((record, place) => {
      const key = this.keyOf(record);
      if (!places.has(key)) places.set(key, place);
    });
    this.known.set(list, places);
    return places;
  }
}

const byId = new RecordIndex<{ id: string }>(({ id }) => id);

export const findRecord = <Item extends { id: string }>(
  list: readonly Item[],
  id: string | undefined,
): Item | undefined => byId.find(list, id) as Item | undefined;

/** The list with each given record in the place of the one with its id; the same list when it holds none of them. */
export function replaceRecords<Item extends { id: string }>(
  list: Item[],
  changed: readonly Item[],
): Item[] {
  const places = changed.map(({ id }) => byId.placeOf(list, id));
  if (changed.every((record, i) => places[i] === -1 || list[places[i]!] === record)) return list;
  const next = [...list];
  changed.forEach((record, i) => {
    if (places[i] !== -1) next[places[i]!] = record;
  });
  byId.carry(list, next);
  return next;
}

/** The list with a changed record; the same list when it holds none of this id. */
export function changeRecord<Item extends { id: string }>(
  list: Item[],
  id: string,
  change: (record: Item) => Item,
): Item[] {
  const record = findRecord(list, id);
  return record ? replaceRecords(list, [change(record)]) : list;
}

/** The list without a record; the same list when it holds none of this id. */
export const removeRecord = <Item extends { id: string }>(list: Item[], id: string): Item[] =>
  findRecord(list, id) ? list.filter((record) => record.id !== id) : list;
