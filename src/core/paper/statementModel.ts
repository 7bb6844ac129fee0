import type { LedgerEntry } from "../records/party.ts";

/** The account of one party over a period, as its screen has worked it out. */
export interface StatementModel {
  name: string;
  /** Currency code. */
  cur: string;
  /** The period and branch in words. */
  per: string;
  /** Balance before the period; null when the statement begins with the account. */
  opening: number | null;
  rows: StatementRow[];
  /** Totals of debit and credit, and the final balance with its side in words. */
  tdb: number;
  tcr: number;
  last: number;
  state: string;
  /** "r" when goods given out were valued as credit, else "o". */
  gdir: "o" | "r";
}

export interface StatementRow extends LedgerEntry {
  /** Balance after this entry. */
  bal: number;
  /** The amount was worked out from the goods. */
  gv?: boolean | undefined;
}
