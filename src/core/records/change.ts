/** What the deletion log is to hold: what went, and the reason that the user gave. */
export interface Deletion {
  what: string;
  why: string;
}

/**
 * Runs a change on the newest value of a store. Answers "" when it is stored, else the sentence why not: the form then
 * keeps its text. A change that finds nothing to do gives the same value. One that deletes says what and why.
 */
export type Change<Value> = (change: (value: Value) => Value, deletion?: Deletion) => string;
