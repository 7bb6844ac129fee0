/** A table that is asked for names from outside: "constructor" is none of its rows. */
export const nameTable = <Rows extends object>(rows: Rows): Rows =>
  Object.assign(Object.create(null) as object, rows);

/** The entry of a key that comes from outside: "constructor" is nobody's. */
export const entryOf = <Entry>(
  entries: Readonly<Record<string, Entry>>,
  key: string,
): Entry | undefined => (Object.hasOwn(entries, key) ? entries[key] : undefined);
