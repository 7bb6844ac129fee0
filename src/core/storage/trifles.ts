const keysOf = (names: string) => names.split(" ").map((name) => `acct.${name}.v1`);

const onlyLocal = new Set([
  ...keysOf("duehour dueint hc errs lasterr lastlogin clk usg zoom rel drugs"),
  ...keysOf("aiok gem bk.meta chat.seen chat.me pos.cfg doctpl"),
  // What local storage knows of the database.
  ...keysOf("kept run"),
]);
/** Written in one with the books, since the save of an invoice, a sale or a count changes them too. */
const besideBooks = new Set(keysOf("docs.begun pos.pay dp.log counts"));

/** A choice of the screen, a time of last use: it lies in local storage alone. */
export const isOnlyLocal = (key: string) => onlyLocal.has(key);

/** No part of the books: a damaged text begins anew in silence, since no backup could mend it. */
export const isTrifle = (key: string) => isOnlyLocal(key) || besideBooks.has(key);
