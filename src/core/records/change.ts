/** What goes along with a change into the books. */
export interface Along {
  /** The good news: told once the change is stored, for so long or as good news stays. */
  done?: string | undefined;
  forMs?: number | undefined;
  /** It saves itself while one types. That is no event of the user's, and ends no message. */
  isTyping?: boolean;
}

/** What the deletion log is to hold: what went, and the reason that the user gave. */
export interface Deletion extends Along {
  what: string;
  why: string;
}

/**
 * Runs a change on the newest value of a store and answers whether it is stored: if not, the user has been told why,
 * and the form keeps its text. A change that finds nothing to do gives the same value. One that deletes says what and
 * why.
 */
export type Change<Value> = (change: (value: Value) => Value, along?: Along | Deletion) => boolean;

/** For the few forms that show a refusal beside their own button. */
export type Answer = { ok: true } | { ok: false; reason: string };
