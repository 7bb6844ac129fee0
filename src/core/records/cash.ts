/** A cash box, bank account or wallet. */
export interface CashBox {
  id: string;
  name: string;
  cur: string;
  /** Absent on boxes made by an import. */
  ty?: "cash" | "bank" | "wallet";
  e: CashEntry[];
  /** Branch id; absent for the main branch. */
  br?: string;
}

export interface CashEntry {
  id: string;
  d: string;
  t: string;
  inn: number;
  out: number;
  /** Expense category. */
  cat?: string;
  /** Marked by hand on the cash statement. */
  hl?: boolean;
}
