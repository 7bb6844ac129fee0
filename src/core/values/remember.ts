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
