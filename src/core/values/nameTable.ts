/** A table that is asked for names from outside: "constructor" is none of its rows. */
export const nameTable = <Rows extends object>(rows: Rows): Rows =>
  Object.assign(Object.create(null) as object, rows);
