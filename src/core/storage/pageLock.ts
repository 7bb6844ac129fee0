/** Settles when this window may read and write the books. */
export const booksAreOurs = (): Promise<void> => Promise.resolve();
