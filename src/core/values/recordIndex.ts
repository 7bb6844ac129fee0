import { hasGrown } from "./longLists.ts";

/** One map serves all versions of a list; the longest says how far it reaches. */
interface Places<Item> {
  of: Map<string, number>;
  longest: readonly Item[];
}

/**
 * Finds records of a list by a key, without walking it. The places are worked out once; a list in which only some
 * records were replaced, or that has grown, takes them over, so a posting does not pay for the length of the books.
 */
export class RecordIndex<Item extends object> {
  private readonly keyOf: (record: Item) => string;
  private readonly known = new WeakMap<readonly Item[], Places<Item>>();
  /** By the first record of a list: its next version begins with the same one. */
  private readonly latest = new WeakMap<Item, Places<Item>>();

  constructor(keyOf: (record: Item) => string) {
    this.keyOf = keyOf;
  }

  /** Of two records with the same key the first; -1 for none. */
  placeOf(list: readonly Item[], key: string | undefined): number {
    const place = key === undefined ? undefined : this.places(list).of.get(key);
    return place !== undefined && place < list.length ? place : -1;
  }

  find(list: readonly Item[], key: string | undefined): Item | undefined {
    return list[this.placeOf(list, key)];
  }

  /** `next` holds the same keys in the same places as `list`. */
  carry(list: readonly Item[], next: readonly Item[]): void {
    const places = this.known.get(list);
    if (!places) return;
    if (places.longest === list) this.keep(next, places);
    else this.known.set(next, places);
  }

  private places(list: readonly Item[]): Places<Item> {
    const known = this.known.get(list);
    if (known) return known;
    const before = list[0] && this.latest.get(list[0]);
    const isGrown = before !== undefined && hasGrown(before.longest, list);
    const places = isGrown ? before : { of: new Map<string, number>(), longest: [] };
    for (let place = places.longest.length; place < list.length; place++) {
      const key = this.keyOf(list[place]!);
      if (!places.of.has(key)) places.of.set(key, place);
    }
    this.keep(list, places);
    return places;
  }

  private keep(list: readonly Item[], places: Places<Item>): void {
    places.longest = list;
    this.known.set(list, places);
    if (list[0]) this.latest.set(list[0], places);
  }
}

const byId = new RecordIndex<{ id: string }>(({ id }) => id);

/** Nothing for an empty id: many screens ask before anything was chosen. */
export const findRecord = <Item extends { id: string }>(
  list: readonly Item[],
  id: string | undefined,
): Item | undefined => (id ? (byId.find(list, id) as Item | undefined) : undefined);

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
