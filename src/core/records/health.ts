import type { LedgerEntry } from "./party.ts";

/** What the health check found, in words that a shopkeeper understands. Never stored. */
export interface HealthFinding {
  id: string;
  title: string;
  /** "bad" must be looked at, "see" is worth a look. */
  sev: "bad" | "see";
  /** Cause and remedy. */
  why: string;
  how: string;
  items: HealthItem[];
  /** The repair that the program can do itself: removing empty entries. */
  fix?: "empty";
}

export interface HealthItem {
  /** A name, never translated, and what is wrong with it. */
  t: string;
  v?: string;
  /** The party whose ledger shows it. */
  pid?: string;
}

/** Entries that a repair removed, kept so that it can be undone. */
export interface HealthFixRecord {
  id: string;
  at: number;
  rows: RemovedEntry[];
}

export interface RemovedEntry {
  /** Party id. */
  pid: string;
  e: LedgerEntry;
}

/** An error that nobody caught: when, and its text. */
export interface ErrorRecord {
  t: number;
  m: string;
}
