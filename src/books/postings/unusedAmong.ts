/**
 * Tells which accounts, boxes and items go with the event that made them, once they are empty: not those on which the user
 * typed anything since, nor those that the `others` name.
 */
export function unusedAmong(made: ReadonlySet<string>, others: readonly unknown[]) {
  const named = namedIn(others, made);
  return (record: { id: string }) =>
    made.has(record.id) && !named.has(record.id) && !wasFilledIn(record);
}

/** What a posting itself gives to an account, a box or an item that it makes. */
const givenFields = ["id", "name", "cur", "k", "e", "unit", "sp", "m"];

const wasFilledIn = (record: object) =>
  Object.entries(record).some(
    ([field, value]) =>
      !givenFields.includes(field) && (Array.isArray(value) ? value.length > 0 : value),
  );

/** Which of the ids the value holds at any depth, also as names of fields. */
function namedIn(value: unknown, ids: ReadonlySet<string>, named = new Set<string>()) {
  if (typeof value === "string" && ids.has(value)) named.add(value);
  if (typeof value === "object" && value !== null && ids.size > 0)
    for (const field in value) {
      if (ids.has(field)) named.add(field);
      namedIn(value[field as keyof typeof value], ids, named);
    }
  return named;
}
