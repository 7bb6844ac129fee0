/**
 * A figure worked out once a record and kept beside it. Records are replaced, never changed in place,
 * so a changed record is a new key and an old one frees its figure.
 */
export function remember<Key extends object, Value>(
  work: (record: Key) => Value,
): (record: Key) => Value {
  const known = new WeakMap<Key, { value: Value }>();
  return (record) => {
    let found = known.get(record);
    if (!found) known.set(record, (found = { value: work(record) }));
    return found.value;
  };
}

/**
 * The same for a figure that also depends on other values, such as the settings or the day: the last answer is kept
 * beside the record until one of them changes.
 */
export function rememberLast<Key extends object, Others extends readonly unknown[], Value>(
  work: (record: Key, ...others: Others) => Value,
): (record: Key, ...others: Others) => Value {
  const known = new WeakMap<Key, { others: Others; value: Value }>();
  return (record, ...others) => {
    let found = known.get(record);
    if (!found || !isSame(found.others, others)) {
      found = { others, value: work(record, ...others) };
      known.set(record, found);
    }
    return found.value;
  };
}

function isSame(before: readonly unknown[], now: readonly unknown[]): boolean {
  if (before.length !== now.length) return false;
  for (let i = 0; i < now.length; i++) if (before[i] !== now[i]) return false;
  return true;
}
