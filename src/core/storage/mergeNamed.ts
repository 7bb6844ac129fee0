/** What tells one record of a list from the others: its id, or all it says. */
export const nameOf = (record: unknown): string =>
  isNamed(record) ? record.id : (JSON.stringify(record) ?? "null");

const isNamed = (value: unknown): value is { id: string } =>
  typeof value === "object" && value !== null && "id" in value && typeof value.id === "string";

const isNamedList = (value: unknown): value is { id: string }[] =>
  Array.isArray(value) && value.every(isNamed);

/** The records of a list that its base does not hold as the very same objects, by name. */
export function changedNames(base: unknown, list: unknown): string[] {
  if (!Array.isArray(list)) return [];
  const known = new Set<unknown>(Array.isArray(base) ? base : []);
  return list.filter((record) => !known.has(record)).map(nameOf);
}

/**
 * The stored list with the named records of a copy: new ones at the end, known ones joined, so that no line of either
 * side is lost. Records that only the stored list holds stay: it was not on screen when the copy was made.
 */
export function mergeNamed(stored: unknown, copy: unknown, names: readonly string[]): unknown {
  if (!Array.isArray(stored) || !Array.isArray(copy)) return copy;
  const wanted = new Set(names);
  return union(
    stored,
    copy.filter((record) => wanted.has(nameOf(record))),
  );
}

function union(stored: unknown[], added: unknown[]): unknown[] {
  const additions = new Map(added.map((record) => [nameOf(record), record]));
  const joined = stored.map((record) => {
    const name = nameOf(record);
    const addition = additions.get(name);
    if (!addition) return record;
    additions.delete(name);
    return join(record, addition);
  });
  return [...joined, ...additions.values()];
}

function join(stored: unknown, added: unknown): unknown {
  if (!isNamed(stored) || !isNamed(added)) return added;
  const joined: Record<string, unknown> = { ...stored, ...added };
  for (const [field, value] of Object.entries(stored) as [string, unknown][]) {
    const other = joined[field];
    if (isNamedList(value) && isNamedList(other)) joined[field] = union(value, other);
  }
  return joined;
}
