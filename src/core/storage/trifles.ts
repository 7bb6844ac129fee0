/**
 * Small texts that are no part of the books: a choice of the screen, a time of last use, a form half typed. They lie in
 * local storage alone, and a damaged one begins anew in silence, since no backup could mend it.
 */
const trifles = new Set(
  [
    ..."duehour dueint hc errs lasterr lastlogin clk usg zoom rel drugs".split(" "),
    ..."aiok gem dp.log bk.meta chat.seen chat.me pos.cfg doctpl".split(" "),
    // Forms half typed.
    ..."docs.new docs.pay".split(" "),
    // What local storage knows of the database.
    ..."kept run".split(" "),
  ].map((name) => `acct.${name}.v1`),
);

export const isTrifle = (key: string) => trifles.has(key);
